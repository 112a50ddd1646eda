// A monkey plays the whole game against the stand-in server: random taps, drags and back keys, with pauses, restarts,
// new days, notices and a server that goes down in between. No exception may result, no currency may go below zero, and
// every screen must have a way out.
//
// For a long run: MONKEY_MINUTES=120 MONKEY_SEED=7 build/bin/tests --gtest_filter='*Monkey*'

#include <cstdlib>
#include <map>
#include <random>
#include <set>

#include "engine/data/random.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawing.h"
#include "engine/draw/pages.h"
#include "engine/object/counts.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "engine/ui/pointer.h"
#include "engine/world/pool.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/net_manager.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/pvp/match.h"
#include "game/state/purse.h"
#include "tests/play.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

int NumberFromEnvironment(const char* name, int fallback) {
  const char* text = std::getenv(name);
  return text ? std::atoi(text) : fallback;
}

class MonkeyTest : public Play, public testing::WithParamInterface<const char*> {
 protected:
  // One thing that a player, or the world around the game, can do.
  void Act() {
    const struct {
      int weight;
      void (MonkeyTest::*act)();
    } acts[] = {{700, &MonkeyTest::TapAButton},     {60, &MonkeyTest::TapAnywhere}, {100, &MonkeyTest::Drag},
                {100, &MonkeyTest::PressBack},      {10, &MonkeyTest::Suspend},     {15, &MonkeyTest::EndLevel},
                {4, &MonkeyTest::StartAgainSeldom}, {3, &MonkeyTest::SkipHours},    {4, &MonkeyTest::SendNotice},
                {8, &MonkeyTest::ToggleServer},     {4, &MonkeyTest::CutLine},      {20, &MonkeyTest::Write}};
    if (FliesOnline() && Below(20)) return Drag();
    int drawn = Below(1000);
    for (const auto& each : acts) {
      if ((drawn -= each.weight) < 0) return (this->*each.act)();
    }
  }

  // Taps and presses the back key until the scene changes or the home screen is free. Returns whether that happened.
  bool FindsAWayOut() {
    std::string scene = Scenes::ActiveName();
    for (int tries = 0; tries < 600; ++tries) {
      if (Engine::Quitting() || Scenes::ActiveName() != scene || IsHomeFree()) return true;
      tries % 3 == 0 ? PressBack() : tries % 6 == 1 ? Drag() : TapAButton();
      Wait(0.5);
    }
    return false;
  }

  void Wait(double seconds) {
    Hand(engine, 0.1).Wait(seconds);  // few frames, since each waits for the server
    played += seconds;
    scenes[Scenes::ActiveName()] += seconds;
  }
  int Below(int end) { return int(dice() % unsigned(end)); }

  void StartAgainSeldom() {
    if (GetParam() != std::string("online") || !Below(8)) StartAgain();
  }
  static bool LeadsToAFight(const std::string& name) {
    const std::set<std::string> names = {"fight", "start", "join", "gJoin", "buttonFightActive", "buttonStart"};
    return names.contains(name);
  }
  static bool FliesOnline() { return Match::IsOn() || Scenes::Find("popupFindPvP") || Scenes::Find("popupFind2v2"); }
  template <class Manager>
  static void DestroyClosed() {
    Manager& manager = *Manager::Instance();
    for (const PopupRow& row : Manager::Listed::Rows()) {
      Ref<SceneObject> popup = manager.FindPopup(row.key);
      if (popup && !popup->activeInTree()) popup->Destroy();
    }
  }
  void StartAgain() {
    Restart(Engine::Quitting() || Below(2) ? Quit : Crash);
    GameContext::showPopupDailyLogin = true;
    PopupThirtyDaysLogin::isShowed = false;
  }

  // The buttons that a finger can reach now.
  static std::vector<Ref<TouchArea>> Reachable() {
    std::vector<Ref<TouchArea>> areas = Scenes::FindAll<TouchArea>();
    std::erase_if(areas, [](const Ref<TouchArea>& area) {
      Vec2 pixel = PixelOf(*area);
      bool isButton = !area->onClick.Empty() || area->Get<Button>();
      return !isButton || !Rect{{0, 0}, {720, 1280}}.Contains(pixel) || Pointer::At(pixel) != area;
    });
    return areas;
  }

  // For the report of a failure.
  static std::string Situation() {
    std::string text = " in " + Scenes::ActiveName() + ", with these buttons:";
    for (const Ref<TouchArea>& area : Reachable()) text += "\n  " + area->object().Path();
    return text;
  }

  static bool IsHomeFree() {
    return Scenes::ActiveName() == "Home" &&
           std::ranges::any_of(Reachable(), [](auto& area) { return area->object().Path().ends_with("deck/play"); });
  }

  void GoOnline() {
    PopupManager& popups = *PopupManager::Instance();
    switch (Below(8)) {
      case 0: return popups.ShowClanPopup();
      case 1: return popups.ShowWardayPopup();
      case 2: return popups.ShowChatWorld();
      case 3: return LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain");
      case 4: return popups.ShowPVP2V2Popup();
      case 5: return popups.ShowTournamentPopup();
      case 6: return PopupManagerPelar::Instance()->ShowExtraPopup();
      default: return;
    }
  }

  void Count() {
    if (played < lastCount_ + 20) return;
    lastCount_ = played;
    if (played > lastClean_ + 600 || Time::Real() < 60) {
      lastClean_ = played;
      Print("old");
      DestroyClosed<PopupManager>();
      DestroyClosed<PopupManagerPelar>();
      engine.Frame(0.02);
      Print("new");
      return;
    }
    Print("   ");
  }
  double lastClean_ = 0;
  void Print(const char* mark) {
    Canvas canvas;
    Drawing::Draw(canvas);
    Pages::ChooseFor(canvas);
    size_t bytes = 0, pools = 0, own = 0;
    for (int i = 0; i < Pages::Count(); ++i) {
      if (!Pages::At(i).needed) continue;
      bytes += Pages::At(i).Bytes();
      own += Pages::At(i).file.empty();
    }
    for (Ref<Pool>& pool : Scenes::FindAll<Pool>(true)) pools += size_t(pool->object().childCount());
    std::printf(
        "%s %6.0f s, clan %d, program %5.0f s: alive %zu listeners %zu routines %zu tweens %zu pooled %zu pictures %zu "
        "MB, %zu "
        "own, server %.2f MB\n",
        mark, played, CachePvp::TypeMemberClan, Time::Real(), LivingObjects(), MessageListeners(), RunningRoutines(),
        RunningTweens(), pools, bytes >> 20, own, isServerDown_ ? 0. : double(server.Memory()) / (1 << 20));
    std::fflush(stdout);
  }
  double lastCount_ = 0;

  StandIn server;
  std::mt19937 dice{unsigned(NumberFromEnvironment("MONKEY_SEED", 1))};
  double played = 0;                     // seconds
  std::map<std::string, double> scenes;  // with the seconds spent there
  std::set<std::string> tapped;

 private:
  static Vec2 PixelOf(const TouchArea& area) {
    return ViewOf(area.object()).ToPixels(area.object().world().Point(area.Area().Middle()));
  }
  static std::string TargetOf(Vec2 pixel) { return std::to_string(pixel.x) + ',' + std::to_string(pixel.y); }
  std::string Anywhere() { return TargetOf({float(Below(720)), float(Below(1280))}); }

  void TapAButton() {
    if (Scenes::Find("popup_exit_game") && Below(20)) return PressBack();
    std::vector<Ref<TouchArea>> areas = Reachable(), fights = areas;
    std::erase_if(fights, [](auto& area) { return !LeadsToAFight(area->object().name()); });
    if (!fights.empty() && !Below(3)) areas = fights;
    if (areas.empty()) return;
    TouchArea& area = *areas[size_t(Below(int(areas.size())))];
    tapped.insert(area.object().Path());
    hand.Tap(TargetOf(PixelOf(area)));
  }
  void TapAnywhere() { hand.Tap(Anywhere()); }
  void Drag() { hand.Drag(Anywhere(), Anywhere()); }
  void PressBack() { hand.Back(); }

  void Suspend() {
    engine.Pause(true);
    engine.Pause(false);
  }

  // A monkey would hardly ever win by itself.
  void EndLevel() {
    if (MainScene::Instance() && Time::Scale() > 0 && !Match::IsOn())
      LevelManagerCore::Instance()->OnGameStateChange(GameStateType::Victory);
  }

  void Write() {
    const char* texts[] = {"Nova", "Hello everybody\n", "[ff0000]{0}%s[-]\n", "20000004", "\b\b",
                           "-1",   "999999999999\n"};
    hand.Type(texts[Below(7)]);
  }

  void CutLine() { server.CutLine(); }

  void SkipHours() { Calendar::Set(Calendar::Now() + Interval::Hours(Below(30))); }

  void SendNotice() {
    if (isServerDown_ || !NetManager::IsOnline()) return;
    const std::string urls[] = {std::to_string(Below(30)), "21", "26,2", "29,5,3", "30,50,7", "30,x,7", ""};
    server.Push("notify_message", R"({"message": "News", "promotionItems": [{"itemIndex": )" +
                                      std::to_string(Below(44)) + R"(, "volume": 3}], "type": )" +
                                      std::to_string(Below(2)) + R"(, "url": ")" + urls[Below(7)] + "\"}");
    server.Push("speaker", R"({"message": "Double gold all weekend"})");
  }

  void ToggleServer() {
    if (!isServerDown_ && Below(8) > 0) return;  // it is up most of the time
    isServerDown_ = !isServerDown_;
    isServerDown_ ? server.Kill() : server.Start();
  }

  bool isServerDown_ = false;
};

TEST_P(MonkeyTest, BreaksNothing) {
  if (GetParam() != std::string("fresh")) PreparedSave::Load(GetParam());
  StartAgain();
  for (int step = 1; played < NumberFromEnvironment("MONKEY_MINUTES", 5) * 60 && !HasFailure(); ++step) {
    if (Engine::Quitting()) StartAgain();
    if (GetParam() != std::string("fresh") && NetManager::IsOnline()) CachePvp::Name("Monkey");  // for online screens
    if (IsHomeFree()) {
      Count();
      if (GetParam() == std::string("online") && NetManager::IsOnline()) GoOnline();
    }
    Act();
    Wait(Below(60) / 100.);
    for (Purse::Currency currency : {Purse::Gold, Purse::Gem, Purse::Energy}) ASSERT_GE(Purse::Total(currency), 0);
    if (step % 80 == 0) ASSERT_TRUE(FindsAWayOut()) << "at step " << step << Situation();
  }
  for (auto [scene, seconds] : scenes) std::printf("%7.0f s in %s\n", seconds, scene.c_str());
  std::map<std::string, int> places;
  for (const std::string& path : tapped) ++places[path.substr(0, path.find('/', path.find('/') + 1))];
  for (auto& [place, count] : places) std::printf("%4d %s\n", count, place.c_str());
  std::printf("The monkey tapped %zu different buttons in %zu scenes.\n", tapped.size(), scenes.size());
  EXPECT_GT(tapped.size(), 15u);
  if (GetParam() == std::string("online"))
    EXPECT_GT(std::ranges::count_if(tapped, [](auto& path) { return path.find("/clan/") != path.npos; }), 20);
}

INSTANTIATE_TEST_SUITE_P(Saves, MonkeyTest, testing::Values("fresh", "regular", "veteran", "online"),
                         [](const auto& save) { return save.param; });

}  // namespace
