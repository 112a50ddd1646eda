#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/hangar/craft_view.h"
#include "game/state/player_data_util.h"

namespace Mp::Pvp {
struct Player;
}

// A craft on a player's profile, dim and locked if they don't own it.
class CraftCell : public Behaviour {
 public:
  void ShowOwned(CraftEntry craft, Rank rank, int32_t level);
  void ShowLocked(CraftEntry craft);

 private:
  Ref<UISprite> sIcon, sRank;
  Ref<Label> lLevel;
  Ref<SceneObject> sLocked;

  FIELDS(sIcon, sRank, lLevel, sLocked)
};

// What a player flies and owns; who they are shows the PlayerCard on the same object. A layout has those of the parts
// below that it wants, each under its name.
class ProfileCard : public Behaviour {
 public:
  // The snapshot in a player's record. It comes from another device, so it may hold anything; an unreadable one is
  // empty.
  static PlayerProfileData SnapshotOf(const Mp::Pvp::Player& player);
  // The picture of somebody's ship at the rank that the list has for it, or else at its first one. An unknown ship
  // shows as the first.
  static std::string PictureOfShip(int32_t type, const PlayerProfileData::List& ranks);

  void Show(const Mp::Pvp::Player& player, const PlayerProfileData& data);

  void OnCreated() override;

 private:
  void ShowShip(const PlayerProfileData& data);
  void ShowCraft(const PlayerProfileData& data, Card::Craft kind);
  const Ref<SceneObject>& GroupOf(Card::Craft kind) const;

  Ref<CraftView> aa;  // the ship
  Ref<Label> lGold, lGem, lEnergy;
  bool plainGold = false, plainGem = false;            // without dots between the thousands
  Ref<SceneObject> groupPlane, groupDrone, groupWing;  // parents of the cells
  Ref<Label> lPlaneValue, lDroneValue, lWingValue;     // "3/8"
  int32_t wings = PlayerProfileData::kWings;           // how many of them show

  FIELDS(aa, lGold, lGem, lEnergy, plainGold, plainGem, groupPlane, groupDrone, groupWing, lPlaneValue, lDroneValue,
         lWingValue, wings)
};
