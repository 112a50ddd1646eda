#include <algorithm>

#include "engine/time/time.h"
#include "engine/ui/panel.h"
#include "game/net/records/clan.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"
#include "tests/game/home/home_play.h"

namespace {

struct ByKey : PopupCache {
  using PopupCache::IsActive, PopupCache::Show;
};

// A popup of either manager.
struct AnyPopup {
  bool ofScene;
  PopupRow row;

  // Without the bars and tickers, which leave the key to others.
  static std::vector<AnyPopup> All() {
    std::vector<AnyPopup> all;
    for (const PopupRow& row : PopupManagerPelar::Listed::Rows()) all.push_back({true, row});
    for (const PopupRow& row : PopupManager::Listed::Rows()) all.push_back({false, row});
    std::erase_if(all, [](const AnyPopup& each) { return each.row.back == Back::Passes; });
    return all;
  }

  PopupCache& manager() const {
    if (ofScene) return *PopupManagerPelar::Instance();
    return *PopupManager::Instance();
  }
  void Show() const {
    (manager().*&ByKey::Show)(row.key);
    if (!IsOpen()) (manager().*&ByKey::Show)(row.key);  // the first call only creates some
  }
  void Close() const { manager().Close(row.key); }
  bool IsOpen() const { return (manager().*&ByKey::IsActive)(row.key); }
  int Depth() const { return IsOpen() ? manager().FindPopup(row.key)->GetInChildren<Panel>()->drawingOrder() : 0; }
};

// Runs in each of these scenes.
struct BackKeyTest : HomePlay, testing::WithParamInterface<const char*> {
  void SetUp() override {
    // Some popups only stay open during an event.
    CacheRemoteConfig::GetDayStartEvent("2/1/2027");
    CacheRemoteConfig::GetDayFinishEvent("4/1/2027");
    CacheRemoteConfig::GetDayFinishPromoteEvent("4/1/2027");
    CachePvp::clanInfo = std::make_shared<ClanInfo>();  // so does the team mail in a clan
    Open(GetParam());
    hand.Wait(1.1);
    Time::SetScale(0);  // no level goes on below the popups
  }

  void PressBack() {
    hand.Back();
    hand.Wait(0.4);
  }

  // Presses the key, which must act on the popup that is drawn in front, and on no other.
  void ExpectToActOnTheFront() {
    std::vector<AnyPopup> all = AnyPopup::All();
    std::string front = std::ranges::max_element(all, {}, &AnyPopup::Depth)->row.key;
    std::map<std::string, bool> expected;
    for (const AnyPopup& each : all)
      expected[each.row.key] = each.IsOpen() && (each.row.key != front || each.row.back != Back::Closes);
    PressBack();
    for (const AnyPopup& each : all) EXPECT_EQ(each.IsOpen(), expected[each.row.key]) << each.row.key;
  }
};

// New popups join this test by themselves.
TEST_P(BackKeyTest, ActsOnThePopupInFrontAndOnNoOther) {
  std::optional<AnyPopup> previous;
  for (const AnyPopup& popup : AnyPopup::All()) {
    if (popup.row.back == Back::Blocks) continue;
    SCOPED_TRACE(popup.row.key);
    popup.Show();
    EXPECT_TRUE(popup.IsOpen());
    ExpectToActOnTheFront();
    popup.Close();
    if (previous) {
      ExpectToActOnTheFront();  // the previous one is alone now
      previous->Close();
    }
    popup.Show();
    previous = popup;
  }
}

TEST_P(BackKeyTest, FollowsARaisedPopupAndRestsDuringAPurchase) {
  scene().ShowRatePopup();
  scene().ShowSettingPopup();
  scene().ShowPopupLoadingPurchase();
  scene().ChangeDepthRatePopup();
  scene().ShowGiftCodePopup();
  PressBack();
  EXPECT_EQ(OpenPopups(), "POPUP_LOADING_PURCHASE POPUP_SETTING POPUP_GIFTCODE POPUP_RATE");
  scene().HidePopupLoadingPurchase();
  for (const char* left : {"POPUP_SETTING POPUP_RATE", "POPUP_SETTING", ""}) {
    PressBack();
    EXPECT_EQ(OpenPopups(), left);
  }
  EXPECT_EQ(Scenes::ActiveName(), GetParam());
}

INSTANTIATE_TEST_SUITE_P(Scenes, BackKeyTest, testing::Values("Home", "SelectLevel", "Level1"),
                         [](const auto& scene) { return std::string(scene.param); });

}  // namespace
