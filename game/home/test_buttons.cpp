// A sheet of buttons on the home screen that cheat, and that fake the server's notices. Only a build with
// -DDEVELOPER=ON has it.
#ifdef DEVELOPER

#include <map>

#include "engine/data/store.h"
#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/object/template.h"
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "game/ads/zq_ads_manager.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/net/records/rewards.h"
#include "game/net/social_messages.h"
#include "game/popups/order.h"
#include "game/popups/popup_item_reward.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/craft_entry.h"
#include "game/state/tormek_mail.h"

namespace TestButtons {
namespace {

void Button_AddCard_Test() {
  for (Card::Craft kind : {Card::kAircraft, Card::kWingman, Card::kWing}) {
    for (CraftEntry craft : CraftEntry::All(kind)) craft.OwnCard().Add(kind == Card::kWing ? 80 : 10, "test");
    Card::Of(kind, 0)->Add(kind == Card::kWing ? 80 : 20, "test");
  }
}

void MaxAircraft() {
  for (Card::Craft kind : {Card::kAircraft, Card::kWingman}) {
    for (CraftEntry craft : CraftEntry::All(kind)) {
      craft.Unlock();
      craft.SetRank(Rank::SSS);
      craft.SetLevel(199);
    }
  }
}

void Get1000Gold() {
  Purse::Add(Purse::Gold, 100000, "test", "test");
  Purse::Add(Purse::Gem, 500, "test", "test");
  Purse::Add(Purse::Energy, 10000, "test", "test");
}

void ButtonAddCoin() { Purse::Add(Purse::Gold, 2000000 - Purse::Total(Purse::Gold), "test", "test"); }
void ButtonClearData() { Store::DeleteAll(); }

void ReachLevel(int32_t highest) {
  CacheGame::SetMaxLevel(GameContext::DIFFICULT_NOMAL, highest);
  for (int32_t level = 1; level <= highest; ++level)
    CacheGame::SetNumStarLevelJorVO(level, 1, 1, GameContext::DIFFICULT_NOMAL, GameContext::LevelCampaignMode::Normal);
  PvpUtil::SendUpdatePlayer("test");
}

void SetLevel() { ReachLevel(16); }
void ButtonUnlockTotalLevel() { ReachLevel(98); }

void ButtonTestInterAds() { ZqAdsManager::ShowInterstitialAds(); }

void ButtonTestVideoAds() {
  if (!ZqAdsManager::isRewardedVideoAvailable()) return;
  ZqAdsManager::AddRewardedListenner([] { Log::Info("CallBackFinishVideoAds"); });
  ZqAdsManager::AddClosedListenner([] { Log::Info("CallBackClosedVideoAds"); });
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_Top);
}

// Logs the average amount of each kind of video gift.
void TestGetRewardVideo() {
  std::map<std::string, std::pair<double, int>> sumAndCount;
  for (int i = 0; i < 100000; ++i) {
    auto [key, value] = CachePvp::GetRewardFromVideo();
    const char* kind = key == TormekMail::ITEM_GOLD       ? "Gold : "
                       : key == TormekMail::ITEM_GEM      ? "Gem : "
                       : Reward::OfKey(key, value).card() ? "Card : "
                                                          : "Item : ";
    sumAndCount[kind].first += value;
    ++sumAndCount[kind].second;
  }
  for (auto& [kind, drawn] : sumAndCount) Log::Info(kind + std::to_string(drawn.first / drawn.second));
}

void TestPopupShowItem() {
  PopupItemReward::Show(
      {Reward("Gold", 500), Reward("Gem", 20), Reward("Life", 1), Reward("PowerUp", 2), Reward("Aircraft2Card", 5)});
}

void Notify(const std::string& url) { PopupManager::Instance()->ShowNotifyPopup(0, url, "test mess", "", 1, {}); }

// Each press offers the next pack, or the next ship.
size_t offersMade = 0;
void OfferPack(const std::string& code) { Notify(code + std::to_string(offersMade++ % 6 + 1)); }
void OfferShip(const std::string& code) {
  std::vector<CraftEntry> ships = CraftEntry::All(Card::kAircraft);
  Notify(code + std::to_string(ships[offersMade++ % ships.size()].type()));
}

void SaleGem() { OfferPack("25,"); }
void SaleGold() { OfferPack("26,"); }
void SaleCard5() { OfferShip("29,5,"); }
void SaleCard10() {
  DelayedCall(3.6f, [] { OfferShip("29,20,"); }).RealTime();
}
void SaleAircraft25() { OfferShip("30,25,"); }
void SaleAircraft50() { OfferShip("30,50,"); }
void PushInfinity() {
  DelayedCall(2.6f, [] { Notify("28"); }).RealTime();
}

void ShowTextRunning() { PopupManager::Instance()->ShowTextRunningPopup("A test text", 360, 0, "https://example.com"); }
void InviteTest() { PopupManager::Instance()->ShowSelectCardTypePopup(); }

void AddFriend(const char* code) { Order(CSRequestFriend{.code = code}).Send(); }
void AddFriend1() { AddFriend("20000001"); }
void AddFriend2() { AddFriend("20000002"); }
void AddFriend3() { AddFriend("20000003"); }

const std::pair<const char*, void (*)()> kButtons[] = {
    {"Add money", Get1000Gold},
    {"Set gold", ButtonAddCoin},
    {"Add cards", Button_AddCard_Test},
    {"Max craft", MaxAircraft},
    {"Level 16", SetLevel},
    {"Level 98", ButtonUnlockTotalLevel},
    {"Clear data", ButtonClearData},
    {"Interstitial", ButtonTestInterAds},
    {"Video", ButtonTestVideoAds},
    {"Video odds", TestGetRewardVideo},
    {"Rewards", TestPopupShowItem},
    {"Gem sale", SaleGem},
    {"Gold sale", SaleGold},
    {"Cards 5", SaleCard5},
    {"Cards 20", SaleCard10},
    {"Ship 25", SaleAircraft25},
    {"Ship 50", SaleAircraft50},
    {"Offer 28", PushInfinity},
    {"Ticker", ShowTextRunning},
    {"Card request", InviteTest},
    {"Add friend 1", AddFriend1},
    {"Add friend 2", AddFriend2},
    {"Add friend 3", AddFriend3},
};

void AddSheet(const std::string& scene) {
  if (scene != "Home") return;
  Ref<SceneObject> root = Instantiate("home/test_buttons", Scenes::Find("UI Root")), sheet = root->FindBelow("sheet");
  root->FindPart<Button>("testToggle")->onClick.Add(root, [sheet] { sheet->SetActive(!sheet->active()); });
  for (auto [name, action] : kButtons) {
    Ref<SceneObject> button = Instantiate("home/test_button", root->FindBelow("grid"));
    button->SetName(name);
    button->FindPart<Label>("words")->SetText(name);
    button->Get<Button>()->onClick.Add(root, [action] {
      action();
      Messages::Send(EventName::OnSelectDeviceItemChange);
    });
  }
}

void WatchForHome() { Scenes::OnLoaded().Add(AddSheet); }
AT_START(WatchForHome)

}  // namespace
}  // namespace TestButtons

#endif
