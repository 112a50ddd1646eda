// Opens every screen in every language and compares its texts with the English ones: none may be cut off, much smaller,
// outside its frame or over another text, and none may lack letters or keep a placeholder. Parts that are hidden count
// too, as far as their texts are known.
//
// SCREEN_LANGUAGE=German build/bin/tests --gtest_filter='*ScreenTexts*' looks at one language only.

#include <cstdlib>
#include <map>
#include <set>

#include "engine/draw/camera.h"
#include "engine/locale/texts.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_boss_healbar.h"
#include "game/locale/change_language_manager.h"
#include "game/locale/sprite_name_const.h"
#include "game/net/clan_messages.h"
#include "game/net/net_manager.h"
#include "game/net/records/match.h"
#include "game/net/records/player.h"
#include "game/net/records/rewards.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/pvp/invitation.h"
#include "game/pvp/popup_find_pvp.h"
#include "game/results/level_flow.h"
#include "game/start/direct_start.h"
#include "game/state/cache_pvp.h"
#include "game/state/craft_entry.h"
#include "game/state/tormek_mail.h"
#include "tests/play.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

PopupManager& Run() { return *PopupManager::Instance(); }
PopupManagerPelar& Scene() { return *PopupManagerPelar::Instance(); }

using Open = void (*)();

// The popups that need more than a plain call.
const std::map<std::string, Open> kOpenings = {
    {"register", [] { Run().ShowRegisterPopup(""); }},
    {"profile", [] { Run().ShowProfilePopup(); }},
    {"profile_on_top", [] { Run().ShowProfilePopupOnTop(); }},
    {"follow", [] { Run().ShowFollowPopup(); }},
    {"sync", [] { Run().ShowSyncPopup(CachePvp::MyInfo(), "token"); }},
    {"chat_world", [] { Run().ShowChatWorldPopup(), Run().ShowChatWorld(); }},
    {"ranking", [] { Run().ShowRanking(); }},
    {"invite",
     [] {
       Run().ShowInvitePopup({Invitation::Teammate, "7", {.code = "7", .name = "Ace"}, 20000});
     }},
    {"invite_tournament", [] { Run().ShowInvitePopupTournament("7", {.code = "7"}, 0); }},
    {"leaderboard_clan_war", [] { Run().ShowLeaderboardClanWarPopup(); }},
    {"bonus_reward", [] { Run().ShowBonusRewardPopup(50); }},
    {"select_wingman", [] { Run().ShowSelectWingmanPopup(false); }},
    {"clan_congratulation", [] { Run().ShowClanCongratulationPopup(1, "Comets"); }},
    {"reset_shop_clan", [] { Run().ShowResetShopClanPopup(50); }},
    {"receive_request", [] { Run().ShowReceiveRequestPopup(TormekMail::ITEM_CARD_PLANE_GENERAL, 3); }},
    {"log_clan_war", [] { Run().ShowLogClanWarPopup(); }},
    {"vip", [] { Run().ShowVipPopup(true); }},
    {"congratulation_vip", [] { Run().ShowCongratulationVip(); }},
    {"claim",
     [] {
       Run().ShowClaimPopup({{TormekMail::ITEM_GOLD, 500}, {TormekMail::ITEM_GEM, 20}}, "test");
     }},
    {"notify", [] { Run().ShowNotifyPopup(1, "", "Hello", "", 0, {}); }},
    {"notify_feature", [] { Run().ShowNotifyFeaturePopup("", "Hello"); }},
    {"update", [] { Run().ShowForceUpdatePopup(false); }},
    {"text_running", [] { Run().ShowTextRunningPopup("Hello", 0, 0, ""); }},

    {"POPUP_QA", [] { Scene().ShowQAPopup(); }},
    {"POPUP_LOADING_PURCHASE", [] { Scene().ShowPopupLoadingPurchase(); }},
    {"POPUP_SALE_GOLD_GEM", [] { Scene().ShowPopupSaleGoldGem("gold", 1); }},
    {"POPUP_PUSH_SALE_AIRCRAFT", [] { Scene().ShowPopupSaleAircraft(30, 6); }},
    {"POPUP_QUEST_OPEN_IAP", [] { Scene().ShowQuestOpenIAPPopup(ResourceType::Gold); }},
    {"POPUP_SELECT_AIRCRAFT", [] { Scene().ShowSelectAircraftPopup(OpenSelectFromType::FromHome, false); }},
    {"POPUP_SELECT_WINGMAN",
     [] { Scene().ShowSelectWingmanPopup(WingmanPosType::LeftWingman, OpenSelectFromType::FromHome, false); }},
    {"POPUP_SELECT_WING", [] { Scene().ShowSelectWingPopup(OpenSelectFromType::FromHome, false); }},
    {"POPUP_NOTICE_IN_TRIAL", [] { Scene().ShowNoticeInTrialAircraftPopup(AircraftTypeEnum::StarBomb); }},
    {"POPUP_SETTING", [] { Scene().ShowSettingPopup(); }},
    {"POPUP_RATE", [] { Scene().ShowRatePopup(); }},
    {"POPUP_SELECT_LEVEL", [] { Scene().ShowSelectLevelPopup(); }},
    {"POPUP_ITEM_INFO", [] { Scene().ShowItemInfoPopup("Gold", 3); }},
    {"POPUP_STAR_CHEST",
     [] { Scene().ShowStarChestPopup(1, 1, 5, SpriteNameConst::NORMAL_STAR_SPRITE, "map_chest_1"); }},
    {"POPUP_HALLOWEEN", [] { Scene().ShowEventPopup(); }},
};

class ScreenTexts;

// A scene, a popup of one of the managers, or a moment that has to be played.
struct Screen {
  std::string key;
  Open open = nullptr;
  PopupCache* (*manager)() = nullptr;
  void (*play)(ScreenTexts&) = nullptr;

  friend void PrintTo(const Screen& screen, std::ostream* out) { *out << screen.key; }
};

std::vector<Screen> Moments();

std::vector<Screen> Screens() {
  std::vector<Screen> all = Moments();
  for (const char* scene : {"Home", "SelectLevel", "PVPMain", "Level20"}) all.push_back({scene});
  auto add = [&](const char* key, Open open, PopupCache* (*manager)()) {
    if (auto own = kOpenings.find(key); own != kOpenings.end()) open = own->second;
    all.push_back({key, open, manager});
  };
#define POPUP(key, ShowIt, HideIt, IsActiveIt, ...) \
  add(                                              \
      key, [] { MANAGER().ShowIt(); }, manager);
#define OPENED(key, HideIt, IsActiveIt, ...) add(key, nullptr, manager);
#define OWN(key, HideIt, ...) add(key, nullptr, manager);
  {
#define MANAGER Run
    auto manager = []() -> PopupCache* { return &Run(); };
#include "game/popups/popups.inc"
#undef MANAGER
  }
  {
#define MANAGER Scene
    auto manager = []() -> PopupCache* { return &Scene(); };
#include "game/popups/scene_popups.inc"
#undef MANAGER
  }
#undef POPUP
#undef OPENED
#undef OWN
  return all;
}

// What one label shows.
struct Shown {
  std::string text;
  float size;
  bool isCut;
  bool isHidden;
  Rect area;
  std::string frame;  // the smallest picture around it
};

class ScreenTexts : public Play, public testing::WithParamInterface<Screen> {
 public:
  using Mode = GameContext::ModeGamePlay;

  // Begins a level.
  void Fly(const char* scene, Mode mode = Mode::Campaign) {
    Play::Open("Empty");
    Time::SetScale(1);
    GameContext::modeGamePlay = mode;
    SelectLevelOfScene(scene);
    Play::Open(scene);
    slow.Wait(3);  // a level can't be paused before the ship has flown in
  }
  // The same, and ends its fight.
  void End(GameStateType state, double wait, const char* scene = "Level20", Mode mode = Mode::Campaign) {
    Fly(scene, mode);
    MainScene::Instance()->SetupStateFinishGame(state);
    slow.Wait(wait);
  }
  void ShowResult(int32_t result) {
    CachePvp::MyResult = Mp::Pvp::PlayerResult{.exp = 1020, .score = 12340, .scoreBonus = 500, .result = result};
    CachePvp::MyResult->goldBet = 300;
    CachePvp::OpponentResult = CachePvp::MyResult;
    CachePvp::Opponent = Mp::Pvp::Player{.code = "7", .name = "Ace"};
    Play::Open("Empty");
    Play::Open("PVPEndGame");
    slow.Wait(2);
  }

 protected:
  void SetUp() override {
    Calendar::Set(DateTime(2030, 3, 1, 9));
    PreparedSave::Load("online");
    CachePvp::Name("Ace");
    TakeCraftWithLongNames();
    Restart();
    ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home" && NetManager::IsOnline(); }, 15));
    slow.Wait(1);
  }

  static void TakeCraftWithLongNames() {
    const std::pair<CraftEntry, CraftEntry::Place> taken[] = {{{Card::kAircraft, 9}, WingmanPosType::LeftWingman},
                                                              {{Card::kWingman, 4}, WingmanPosType::LeftWingman},
                                                              {{Card::kWingman, 7}, WingmanPosType::RightWingman},
                                                              {{Card::kWing, 3}, WingmanPosType::LeftWingman}};
    for (auto [craft, place] : taken) {
      craft.Unlock();
      craft.SetRank(Rank::B);
      craft.SetLevel(25);
      craft.Equip(place);
    }
  }

  static std::vector<Ref<Label>> Labels() {
    const Screen& screen = GetParam();
    if (!screen.manager) return Scenes::FindAll<Label>(true);
    Ref<SceneObject> popup = screen.manager()->FindPopup(screen.key);
    return popup ? popup->GetAll<Label>(true) : std::vector<Ref<Label>>();
  }

  // The tabs of the popup, as places to tap.
  static std::vector<std::string> Tabs() {
    std::vector<std::string> places{""};
    Ref<SceneObject> tabs = GetParam().manager ? GetParam().manager()->FindPopup(GetParam().key) : Ref<SceneObject>();
    if (tabs) tabs = tabs->FindBelow("tabs");
    if (!tabs) return places;
    for (Ref<TouchArea>& area : tabs->GetAll<TouchArea>()) {
      Vec2 pixel = ViewOf(area->object()).ToPixels(area->object().world().Point(area->Area().Middle()));
      places.push_back(std::to_string(pixel.x) + ',' + std::to_string(pixel.y));
    }
    return places;
  }

  void Open() {
    const Screen& screen = GetParam();
    if (screen.open) return screen.open();
    if (screen.play) return screen.play(*this);
    Play::Open("Empty");
    if (screen.key.starts_with("Level")) SelectLevelOfScene(screen.key);
    Play::Open(screen.key);
  }

  // By the path of the label.
  std::map<std::string, Shown> Look() {
    std::map<std::string, Shown> all;
    std::map<std::string, int> counts;
    frames.clear();
    for (Ref<UISprite>& sprite : Scenes::FindAll<UISprite>()) {
      std::string path = sprite->object().Path();
      frames[path + '#' + std::to_string(counts[path]++)] = sprite->WorldArea();
    }
    counts.clear();
    for (Ref<Label>& label : Labels()) {
      if (label->text().empty() || !label->object().world().up.SquaredLength()) continue;
      std::string path = label->object().Path();
      path += '#' + std::to_string(counts[path]++);
      Rect area = label->object().world().Around(label->TextArea());
      bool isHidden = !label->object().activeInTree();
      all[path] = {label->text(), label->fittedSize(), label->cut(), isHidden, area, isHidden ? "" : FrameOf(area)};
      if (label->lacksLetters()) Report(path, label->text(), "lacks letters");
    }
    return all;
  }

  std::string FrameOf(Rect area) const {
    const std::pair<const std::string, Rect>* best = nullptr;
    for (const auto& frame : frames) {
      auto [low, high] = frame.second;
      if (low.x > area.low.x || low.y > area.low.y || high.x < area.high.x || high.y < area.high.y) continue;
      if (!best || frame.second.Size().x * frame.second.Size().y < best->second.Size().x * best->second.Size().y)
        best = &frame;
    }
    return best ? best->first : "";
  }

  void Report(const std::string& path, const std::string& text, const std::string& problem) {
    ADD_FAILURE() << Texts::Language() << ": \"" << text << "\" " << problem << "\n  " << path;
  }

  // Texts that lie on one another.
  using Pairs = std::set<std::pair<std::string, std::string>>;
  static Pairs Overlaps(const std::map<std::string, Shown>& all) {
    constexpr float kSlack = 4;
    Pairs pairs;
    for (auto one = all.begin(); one != all.end(); ++one) {
      for (auto two = std::next(one); two != all.end(); ++two) {
        if (one->second.isHidden || two->second.isHidden) continue;
        const Rect &first = one->second.area, &second = two->second.area;
        float across = std::min(first.high.x, second.high.x) - std::max(first.low.x, second.low.x);
        float along = std::min(first.high.y, second.high.y) - std::max(first.low.y, second.low.y);
        if (across > kSlack && along > kSlack) pairs.emplace(one->first, two->first);
      }
    }
    return pairs;
  }

  void Compare(const std::map<std::string, Shown>& english, const std::map<std::string, Shown>& now) {
    constexpr float kSmallest = 0.7f, kSlack = 3;
    for (const auto& [path, shown] : now) {
      if (shown.text.find("%{") != shown.text.npos) Report(path, shown.text, "keeps a placeholder");
      auto before = english.find(path);
      if (before == english.end()) continue;
      const Shown& was = before->second;
      if (shown.isCut && !was.isCut) Report(path, shown.text, "is cut off");
      if (shown.size < was.size * kSmallest)
        Report(path, shown.text, "is small: " + std::to_string(shown.size / was.size));
      if (auto frame = frames.find(was.frame); frame != frames.end()) {
        const Rect& around = frame->second;
        float out = std::max(std::max(around.low.x - shown.area.low.x, shown.area.high.x - around.high.x), 0.f);
        if (out > kSlack) Report(path, shown.text, "leaves its frame " + was.frame + " by " + std::to_string(out));
      }
    }
    const Pairs before = Overlaps(english);
    for (const auto& [one, two] : Overlaps(now)) {
      if (!before.contains({one, two}) && english.contains(one) && english.contains(two))
        Report(one, now.at(one).text, "lies over \"" + now.at(two).text + "\", " + two);
    }
  }

  std::map<std::string, Rect> frames;
  StandIn server;
  Hand slow{engine, 0.05};
};

// The screens around a level and a match, and a clan of one's own.
std::vector<Screen> Moments() {
  using Mode = ScreenTexts::Mode;
  using Mp::Pvp::PlayerResult;
  auto moment = [](const char* name, void (*play)(ScreenTexts&)) { return Screen{.key = name, .play = play}; };
  return {
      moment("Pause", [](ScreenTexts& play) { play.Fly("Level20"), LevelFlow::Instance()->Pause(); }),
      moment("TrialPause",
             [](ScreenTexts& play) { play.Fly("Level20", Mode::TryPlane), LevelFlow::Instance()->Pause(); }),
      moment("ExtraPause", [](ScreenTexts& play) { play.Fly("Level3Ex"), LevelFlow::Instance()->Pause(); }),
      moment("Boss",
             [](ScreenTexts& play) {
               play.Fly("Level20");
               PanelBossHealbar::Instance()->ShowBossHealbar(1000);
               PanelBossHealbar::Instance()->SetBossName("boss_name_hammerhead");
               PanelBossHealbar::Instance()->ShowTimer(59);
             }),
      moment("Revival", [](ScreenTexts& play) { play.End(GameStateType::GameOver, 1); }),
      moment("Victory", [](ScreenTexts& play) { play.End(GameStateType::Victory, 7); }),
      moment("Defeat",
             [](ScreenTexts& play) {
               play.Fly("Level20");
               LevelFlow::Instance()->ShowLose();
             }),
      moment("Endless", [](ScreenTexts& play) { play.End(GameStateType::GameOver, 3, "Endless", Mode::EndLess); }),
      moment("Event", [](ScreenTexts& play) { play.End(GameStateType::GameOver, 3, "LevelSummer", Mode::Events); }),
      moment("WarBoss", [](ScreenTexts& play) { play.Fly("LevelBoss4"), LevelFlow::Instance()->Pause(); }),
      moment("Tutorial", [](ScreenTexts& play) { play.Fly("LevelTutorial1"); }),
      moment("FirstVictory", [](ScreenTexts& play) { play.End(GameStateType::Victory, 3, "LevelTutorial1"); }),
      moment("MatchWon", [](ScreenTexts& play) { play.ShowResult(PlayerResult::WIN); }),
      moment("MatchLost", [](ScreenTexts& play) { play.ShowResult(PlayerResult::LOSE); }),
      moment("MatchDrawn", [](ScreenTexts& play) { play.ShowResult(PlayerResult::DRAWN); }),
      moment("Search",
             [](ScreenTexts& play) {
               if (Ref<PopupFindPvP> search = PopupFindPvP::Instance()) search->OnClickBtnBack();
               play.Play::Open("Empty");
               play.Play::Open("PVPMain");
               play.hand.Wait(0.5);
               play.hand.Tap("fight");
             }),
      Screen{.key = "clan",
             .open =
                 [] {
                   if (CachePvp::clanId == 0) Order(CSClanCreate{.name = "Dawn Wing"}).Send();
                   Run().ShowClanPopup();
                 },
             .manager = []() -> PopupCache* { return &Run(); }},
  };
}

TEST_P(ScreenTexts, FitInEveryLanguage) {
  const Screen& screen = GetParam();
  ASSERT_TRUE(screen.open || !screen.manager) << "add to kOpenings how this popup opens";
  const char* only = std::getenv("SCREEN_LANGUAGE");
  std::vector<std::map<std::string, Shown>> english;
  std::vector<std::string> languages = Texts::Languages();
  std::ranges::partition(languages, [](const std::string& each) { return each == "English"; });
  for (const std::string& language : languages) {
    if (language == "Arabic" || (only && language != only && language != "English")) continue;
    Texts::SetLanguage(language);
    Open();
    slow.Wait(1);
    size_t number = 0;
    for (const std::string& tab : Tabs()) {
      if (!tab.empty()) hand.Tap(tab), slow.Wait(0.5);
      if (language == "English")
        english.push_back(Look());
      else if (number < english.size())
        Compare(english[number++], Look());
    }
    if (!screen.manager) continue;
    screen.manager()->Close(screen.key);
    slow.Wait(0.6);
  }
  Texts::SetLanguage("English");
}

// What lies behind the settings changes at once, and a hidden popup when it next opens.
class SwitchedTexts : public ScreenTexts {
 protected:
  ~SwitchedTexts() override { Texts::SetLanguage("English"); }

  static PopupManager& manager() { return *PopupManager::Instance(); }
  static void Choose(const std::string& language) {
    for (Ref<ChangeLanguageManager>& chooser : Scenes::FindAll<ChangeLanguageManager>())
      chooser->OnClickChangeLanguage(language);
  }
};

TEST_P(SwitchedTexts, AreThoseOfAScreenMadeInThatLanguage) {
  for (const char* language : {"German", "Japanese", "Russian"}) {
    Texts::SetLanguage("English");
    Open();
    slow.Wait(1);
    manager().ShowLeaderboardClanWarPopup();
    slow.Wait(1);
    manager().HideLeaderboardClanWar();
    Scene().ShowSettingPopup();
    slow.Wait(1);
    Choose(language);
    Scene().HideSettingPopup();
    slow.Wait(0.5);
    const auto switched = Look();
    Open();
    slow.Wait(1);
    for (const auto& [path, shown] : Look()) {
      auto before = switched.find(path);
      if (before == switched.end() || before->second.isHidden || std::ranges::count(shown.text, ':') > 1) continue;
      if (before->second.text != shown.text) Report(path, before->second.text, "should be \"" + shown.text + '"');
    }
    manager().ShowLeaderboardClanWarPopup();
    slow.Wait(1);
    for (Ref<Label>& label : manager().FindPopup("leaderboard_clan_war")->GetAll<Label>())
      EXPECT_EQ(label->text().find("Glory"), std::string::npos) << label->text();
    manager().HideLeaderboardClanWar();
  }
}

INSTANTIATE_TEST_SUITE_P(Scenes, SwitchedTexts, testing::Values(Screen{"Home"}, Screen{"SelectLevel"}));

INSTANTIATE_TEST_SUITE_P(Popups, ScreenTexts, testing::ValuesIn(Screens()), [](const auto& info) {
  std::string name = info.param.key;
  std::erase(name, '_');
  return name + std::to_string(info.index);
});

}  // namespace
