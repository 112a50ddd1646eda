#pragma once
#include "engine/ui/scroll_view.h"
#include "game/frame/countdown.h"
#include "game/hangar/craft_view.h"
#include "game/player/craft_animations.h"
#include "game/tournament/tournament.h"

struct SCMegaTournamentInfo;

// The tournament's poster: the chosen ship and its loadout, the time left, the track of rewards, and the way into a
// match.
class PopupTournament : public Behaviour {
 public:
  void bStart();
  void bSelectAircraft();
  void bSelectLeftWingman();
  void bSelectRightWingman();
  void bSelectWing();
  void bShowFreePopup();
  void bShowBonusPopup();
  void ShowLeaderboardTournament();
  void ShowLiveScoreTournament();
  void btnBack();

  void OnEnabled() override;

 private:
  // A wingman or a wing in its slot. An empty slot calls for attention.
  struct Slot {
    Ref<UISprite> icon;
    Ref<Label> words;
    Ref<SceneObject> empty;
    FIELDS(icon, words, empty)

    void Show(CraftEntry craft, const std::string& picture);
  };

  Routine Load();
  void OnMegaTournamentInfo(const SCMegaTournamentInfo& reply);
  Routine CountDown2Minutes();
  Routine CountDownGainTicket();
  // Shows the time left, and asks the server what has changed once it is over.
  Routine CountDownToNews(int64_t seconds, std::function<void(Interval left)> show);
  void OnRefreshSelected();
  void RefreshSelected();
  void RefreshInfo();
  void ShowTotalBonus();
  void ShowTrack();

  Ref<CraftView> craftView;
  Ref<Label> lShip;
  Slot leftWingman, rightWingman, wing;
  Ref<WingAnimations> wingAnimations;
  Ref<SceneObject> gNotify;  // until the player has chosen a craft once

  Ref<Label> lTime, lStart, lTotalBonus;
  Ref<SceneObject> gainTicket;  // shown while tickets return
  Ref<Label> lGainTicket;
  Ref<SceneObject> totalBonus, steps, loading;
  Ref<ScrollView> track;
  Ref<LossMarks> losses;
  RoutineHandle countDown_, countDownTicket_;
  std::optional<int32_t> ticket_;  // as of the last reply that this popup has heard
  bool placesTrack_ = false;       // the next reply scrolls the track to where the player stands

  FIELDS(craftView, lShip, leftWingman, rightWingman, wing, wingAnimations, gNotify, lTime, lStart, lTotalBonus,
         gainTicket, lGainTicket, totalBonus, steps, loading, track, losses)
  OPERATIONS(bStart, bSelectAircraft, bSelectLeftWingman, bSelectRightWingman, bSelectWing, bShowFreePopup,
             bShowBonusPopup, ShowLeaderboardTournament, ShowLiveScoreTournament, btnBack)
};

// A step of the track: its wins, the bonus reward above and the free one below.
class ItemGloryPoint : public Behaviour {
 public:
  void SetData(const MegaTournamentReward& step);
  void ButtonTop() { item_top->Tap(); }
  void ButtonBottom() { item_bottom->Tap(); }

 private:
  Ref<TrackCell> item_top, item_bottom;
  Ref<UISprite> line, point;
  Ref<Label> lWin;

  FIELDS(item_top, item_bottom, line, point, lWin)
  OPERATIONS(ButtonTop, ButtonBottom)
};
