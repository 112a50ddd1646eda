#pragma once
#include "engine/device/ad_stand_in.h"
#include "engine/input/target.h"
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/levels/waves/level_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"
#include "tests/play.h"

// A play on and around the map.
class MapPlay : public Play {
 protected:
  using Kind = GameContext::LevelCampaignMode;

  MapPlay() {
    CacheGame::SetTutorialGame(1);
    CacheGame::SetFirtSessionGame(1);
  }

  // Opens the map with this highest open level on Normal, and waits until it takes taps.
  void OpenMap(int32_t highest) {
    CacheGame::SetMaxLevel("Normal", highest);
    Open("SelectLevel");
    hand.Wait(1.1);
  }
  // Taps, then waits until popups have settled and toasts are accepted again.
  void Press(const std::string& target) {
    hand.Tap(target);
    hand.Wait(0.6);
  }
  bool Reaches(const std::string& scene) {
    bool reached = hand.WaitUntil([&] { return Scenes::ActiveName() == scene; }, 10);
    if (AdStandIn::Instance()->showing()) AdStandIn::Instance()->Finish(true);
    hand.Wait(1.1);
    return reached;
  }
  bool EndsWith(GameStateType state, const std::string& popup) {
    LevelManagerCore::Instance()->OnGameStateChange(state);
    bool shown = hand.WaitUntil([&] { return Shows(popup); }, 10);
    hand.Wait(0.6);
    return shown;
  }
  // The toast that a tap brings, if any; it waits until that is gone.
  std::string ToastOf(const std::string& target) {
    Press(target);
    std::string text = Shows("toast") ? Text("toast/words") : "";
    hand.Wait(3);
    return text;
  }

  static Ref<SceneObject> Part(const std::string& path) { return FindTarget(path); }
  static bool Shows(const std::string& path) { return Part(path) && Part(path)->activeInTree(); }
  static std::string Text(const std::string& path) { return Part(path)->Get<Label>()->text(); }
  static std::string PictureOf(const std::string& path) { return Part(path)->Get<UISprite>()->spriteName(); }
  static std::string PreLevelTitle() { return Shows("popup_select_level") ? Text("popup_select_level/title") : ""; }
  static PopupManagerPelar& popups() { return *PopupManagerPelar::Instance(); }

  // Gives so many stars, three to each of these levels in turn.
  static void GiveStars(int32_t count, const std::vector<int32_t>& levels, Kind kind = Kind::Normal,
                        const std::string& difficulty = "Normal") {
    for (int32_t i = 0; i < count; ++i)
      CacheGame::SetNumStarLevel(levels.at(size_t(i / 3)), i % 3 + 1, 1, difficulty, kind);
  }
};
