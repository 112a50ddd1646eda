#pragma once
#include <optional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/net/records/match.h"
#include "game/state/craft_entry.h"

// What the screens of the tournament share.

// The player's tournament as the server last told it (CachePvp::megaTournamentInfo). Every screen is drawn from it.
struct Tournament {
  static const MegaTournamentInfo* Info();  // nothing before the first reply
  static const std::vector<MegaTournamentReward>& Track();
  static const std::vector<Ticket>& Sales();
};

// What the player asks of the server. Its yes takes the gems and hands out the rewards, whatever is open by then.
// A second order waits until the first one is answered or the connection is lost.
struct TournamentOrders {
  static void Claim(int32_t win, bool bonus);
  // Without enough gems these offer some.
  static void Buy(const Ticket& pack);
  static void UnlockBonus();
};

// A reward of the track: that of a step, on its free or its bonus line.
struct TrackReward {
  enum class State { Unreached, Locked, Claimable, Claimed };

  int32_t win = 0;  // the wins that the step needs
  bool bonus = false;
  Item item;

  // Nothing if the step has no reward on this line.
  static std::optional<TrackReward> Of(const MegaTournamentReward& step, bool bonus);

  State state() const;
  bool IsPass() const { return Step(); }
  bool IsGotReward() const;
  // The bonus line has to be unlocked first.
  bool IsLocked() const;
  // Claims it, or tells the player why that can't be.
  void Tap() const;

 private:
  // The step as the player has reached it.
  const MegaTournamentReward* Step() const;
};

// Shows a reward of the track in its state. The template is "tournament/reward".
class TrackCell : public Behaviour {
 public:
  void Show(const std::optional<TrackReward>& reward, bool countsBoxes);
  void Tap() const;

 private:
  Ref<UISprite> sIcon;
  Ref<Label> lAmount;
  Ref<SceneObject> shine, lock, claimed;
  std::optional<TrackReward> reward_;

  FIELDS(sIcon, lAmount, shine, lock, claimed)
};

// A row of marks, red for each loss.
class LossMarks : public Behaviour {
 public:
  void Show();
};

// A place of the tournament's loadout. It is kept apart from the hangar's, and every craft is lent at the top rank.
struct TournamentPlace {
  CraftEntry::Kind kind;
  int32_t (*type)();
  void (*choose)(int32_t type);

  // What flies there. An empty place gives a craft that doesn't exist; there is always a ship.
  CraftEntry craft() const;

  static const TournamentPlace kShip, kLeftWingman, kRightWingman, kWing;
};
