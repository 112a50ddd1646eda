// A monkey plays the whole game against the stand-in server: random taps, drags and back keys, with pauses, restarts,
// new days, notices, a line that breaks and a server that goes down in between. No exception may result, no currency
// may go below zero, every screen must have a way out, and nothing may pile up.
//
// For a long run: MONKEY_MINUTES=120 MONKEY_SEED=7 build/bin/tests --gtest_filter='*Monkey*'

#include <cstdlib>
#include <deque>
#include <functional>
#include <random>
#include <set>

#include "engine/data/random.h"
#include "engine/data/store.h"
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
    } acts[] = {{680, &MonkeyTest::TapAButton}, {60, &MonkeyTest::TapAnywhere}, {100, &MonkeyTest::Drag},
                {100, &MonkeyTest::PressBack},  {20, &MonkeyTest::Type},        {10, &MonkeyTest::Suspend},
                {15, &MonkeyTest::EndLevel},    {4, &MonkeyTest::StartAgain},   {3, &MonkeyTest::SkipHours},
                {4, &MonkeyTest::SendNotice},   {4, &MonkeyTest::CutLine},      {8, &MonkeyTest::ToggleServer}};
    if (IsInMatch() && Below(20)) return Drag();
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
    scenes.insert(Scenes::ActiveName());
  }
  int Below(int end) { return int(dice() % unsigned(end)); }

  void Start() {
    Restart(Engine::Quitting() || Below(2) ? Quit : Crash);
    GameContext::showPopupDailyLogin = true;
    PopupThirtyDaysLogin::isShowed = false;
  }

  // By itself the monkey would hardly find the way to a match.
  void GoOnline() {
    PopupManager& popups = *PopupManager::Instance();
    switch (Below(7)) {
      case 0: return popups.ShowClanPopup();
      case 1: return popups.ShowWardayPopup();
      case 2: return popups.ShowChatWorld();
      case 3: return popups.ShowPVP2V2Popup();
      case 4: return popups.ShowTournamentPopup();
      case 5: return LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain");
    }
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
  std::string Situation() const {
    std::string text = " in " + Scenes::ActiveName() + ", with these buttons:";
    for (const Ref<TouchArea>& area : Reachable()) text += "\n  " + area->object().Path();
    text += "\nafter taps on:";
    for (const std::string& path : lastTaps) text += "\n  " + path;
    return text;
  }

  static bool IsHomeFree() {
    return Scenes::ActiveName() == "Home" &&
           std::ranges::any_of(Reachable(), [](auto& area) { return area->object().Path().ends_with("deck/play"); });
  }

  // Whenever the home screen is free there is as much of everything as at the first time. Closed popups are destroyed
  // before, since they keep what they last showed. That happens seldom, so that they have time to grow.
  void CompareCounts() {
    EXPECT_LT(LivingObjects(), kMostObjects);
    EXPECT_LT(MessageListeners(), kMostListeners);
    if (played < nextCount_ || isServerDown_) return;
    Wait(1);  // a popup may be about to open
    if (!IsHomeFree()) return;
    nextCount_ = played + minutes * 60 * 0.3;
    std::printf("%5.0f s: %zu objects and %zu listeners; without closed popups", played, LivingObjects(),
                MessageListeners());
    PopupManager::Instance()->HideChatWorldPopup();
    DestroyClosedPopups<PopupManager>();
    DestroyClosedPopups<PopupManagerPelar>();
    Wait(0.1);
    const std::vector<Count> counts = CountAll();
    if (firstCounts_.empty()) firstCounts_ = counts;
    for (size_t i = 0; i < counts.size(); ++i) {
      std::printf(" %zu %s%s", counts[i].now, counts[i].what, i + 1 < counts.size() ? "," : "\n");
      EXPECT_LE(counts[i].now, firstCounts_[i].now + counts[i].slack) << counts[i].what;
    }
    std::fflush(stdout);
  }

  const int minutes = NumberFromEnvironment("MONKEY_MINUTES", 5);
  const bool isOnline = GetParam() == std::string("online");
  Hand hand{engine, 0.05};
  StandIn server;
  std::mt19937 dice{unsigned(NumberFromEnvironment("MONKEY_SEED", 1))};
  double played = 0;  // seconds
  std::set<std::string> scenes, tapped;
  std::deque<std::string> lastTaps;

 private:
  // With all popups that the monkey finds there are some 28,000 objects and 360 listeners.
  static constexpr size_t kMostObjects = 40'000, kMostListeners = 600;

  template <class Manager>
  static void DestroyClosedPopups() {
    for (const PopupRow& row : Manager::Listed::Rows()) {
      Ref<SceneObject> popup = Manager::Instance()->FindPopup(row.key);
      Ref<SceneObject> part = popup && row.inside ? popup->FindBelow(row.inside) : popup;
      if (part && !part->activeInTree()) popup->Destroy();
    }
  }

  struct Count {
    const char* what;
    size_t now, slack;
  };
  std::vector<Count> CountAll() {
    Canvas canvas;
    Drawing::Draw(canvas);
    Pages::ChooseFor(canvas);
    size_t pictures = 0, pooled = 0;
    for (int page = 0; page < Pages::Count(); ++page) pictures += Pages::At(page).needed ? Pages::At(page).Bytes() : 0;
    for (Ref<Pool>& pool : Scenes::FindAll<Pool>(true)) pooled += size_t(pool->object().childCount());
    return {{"objects", LivingObjects(), 1000},
            {"listeners", MessageListeners(), 3},
            {"routines", RunningRoutines(), 12},
            {"tweens", RunningTweens(), 12},
            {"pooled objects", pooled, 50},
            {"MB of pictures", pictures >> 20, 30},
            {"kB in the server", server.Memory() >> 10, 6000}};
  }

  static Vec2 PixelOf(const TouchArea& area) {
    return ViewOf(area.object()).ToPixels(area.object().world().Point(area.Area().Middle()));
  }
  static std::string TargetOf(Vec2 pixel) { return std::to_string(pixel.x) + ',' + std::to_string(pixel.y); }
  std::string Anywhere() { return TargetOf({float(Below(720)), float(Below(1280))}); }

  // Whether a match is being searched or flown, which takes some patience.
  static bool IsInMatch() { return Match::IsOn() || Scenes::Find("popupFindPvP") || Scenes::Find("popupFind2v2"); }
  static bool LeadsToAMatch(const Ref<TouchArea>& area) {
    static const std::set<std::string> names = {"fight", "start", "join", "gJoin", "buttonFightActive", "buttonStart"};
    return names.contains(area->object().name());
  }

  void TapAButton() {
    if (isOnline && Scenes::Find("popup_exit_game") && Below(50)) return PressBack();  // so that things can pile up
    std::vector<Ref<TouchArea>> areas = Reachable();
    if (Below(3) == 0 && std::ranges::any_of(areas, LeadsToAMatch)) std::erase_if(areas, std::not_fn(LeadsToAMatch));
    if (areas.empty()) return;
    TouchArea& area = *areas[size_t(Below(int(areas.size())))];
    tapped.insert(area.object().Path());
    lastTaps.push_back(area.object().Path());
    if (lastTaps.size() > 20) lastTaps.pop_front();
    hand.Tap(TargetOf(PixelOf(area)));
  }
  void TapAnywhere() { hand.Tap(Anywhere()); }
  void Drag() { hand.Drag(Anywhere(), Anywhere()); }
  void PressBack() { hand.Back(); }
  void Type() {
    const char* texts[] = {"Nova", "Hello everybody\n", "[ff0000]{0}%s[-]\n", "20000004\n", "\b\b",
                           "-1",   "99999999999\n"};
    hand.Type(texts[Below(int(std::size(texts)))]);
  }

  void Suspend() {
    engine.Pause(true);
    engine.Pause(false);
  }

  // A monkey would hardly ever win by itself.
  void EndLevel() {
    if (!MainScene::Instance() || Time::Scale() == 0 || Match::IsOn()) return;
    if (GameContext::modeGamePlay == GameContext::ModeGamePlay::ClanWarCollection)
      WaveManager::OnCollectionWaveEnded(12);  // the last one
    else
      LevelManagerCore::Instance()->OnGameStateChange(GameStateType::Victory);
  }

  void StartAgain() {
    if (!isOnline || Below(20) == 0) Start();
  }

  void SkipHours() { Calendar::Set(Calendar::Now() + Interval::Hours(Below(30))); }

  void SendNotice() {
    if (isServerDown_ || !NetManager::IsOnline()) return;
    const std::string urls[] = {std::to_string(Below(30)), "21", "26,2", "29,5,3", "30,50,7", "30,x,7", ""};
    server.Push("notify_message", R"({"message": "News", "promotionItems": [{"itemIndex": )" +
                                      std::to_string(Below(44)) + R"(, "volume": 3}], "type": )" +
                                      std::to_string(Below(2)) + R"(, "url": ")" + urls[Below(7)] + "\"}");
    server.Push("speaker", R"({"message": "Double gold all weekend"})");
  }

  void CutLine() { server.CutLine(); }

  void ToggleServer() {
    if (!isServerDown_ && Below(8) > 0) return;  // it is up most of the time
    isServerDown_ = !isServerDown_;
    isServerDown_ ? server.Kill() : server.Start();
  }

  bool isServerDown_ = false;
  double nextCount_ = 0;
  std::vector<Count> firstCounts_;
};

TEST_P(MonkeyTest, BreaksNothing) {
  if (GetParam() != std::string("fresh")) PreparedSave::Load(GetParam());
  Store::Save();  // the first start may follow a crash
  Start();
  for (int step = 1; played < minutes * 60 && !HasFailure(); ++step) {
    if (Engine::Quitting()) Start();
    if (GetParam() != std::string("fresh") && NetManager::IsOnline()) CachePvp::Name("Monkey");  // for online screens
    if (IsHomeFree()) {
      CompareCounts();
      if (isOnline && NetManager::IsOnline()) GoOnline();
    }
    Act();
    Wait(Below(60) / 100.);
    for (Purse::Currency currency : {Purse::Gold, Purse::Gem, Purse::Energy}) ASSERT_GE(Purse::Total(currency), 0);
    if (step % 80 == 0) ASSERT_TRUE(FindsAWayOut()) << "at step " << step << Situation();
  }
  std::printf("The monkey tapped %zu different buttons in %zu scenes:", tapped.size(), scenes.size());
  for (const std::string& scene : scenes) std::printf(" %s", scene.c_str());
  std::printf("\n");
  EXPECT_GT(tapped.size(), 15u);
  if (!isOnline) return;
  int popups = 0;
  for (const char* popup : {"/clan/", "/chat_world/", "/tournament/", "/pvp_2v2/", "/popupMainPvP/"})
    popups += std::ranges::any_of(tapped, [&](auto& path) { return path.find(popup) != path.npos; });
  EXPECT_GE(popups, minutes < 60 ? 3 : 5);
  if (minutes < 60) return;
  for (const char* scene : {"PVPLevel", "PVP2v2", "Tournament", "ClanWarEndGame"})
    EXPECT_TRUE(scenes.contains(scene)) << scene;
}

INSTANTIATE_TEST_SUITE_P(Saves, MonkeyTest, testing::Values("fresh", "regular", "veteran", "online"),
                         [](const auto& save) { return save.param; });

}  // namespace
