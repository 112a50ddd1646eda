#include "game/results/popup_game_result.h"

#include "engine/time/tween.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/locale/script_localization.h"
#include "game/net/client_config.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/results/level_flow.h"
#include "game/results/popup_end_game_video.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/vuro_cache_game.h"

static const Colour kWords = Colour::Hex(0xf2f7ff);

static std::string More(int bonus) { return "+" + GameContext::FormatNumber(bonus); }

void PopupGameResult::CountUp(Ref<Label> label, Ref<Label> more, LevelResult::Earned earned, float delay,
                              float seconds) {
  label->SetText("0");
  more->SetText("");
  Change(label, 0, earned.amount, seconds, [label](int count) { label->SetText(GameContext::FormatNumber(count)); })
      .Delay(delay)
      .RealTime()
      .For(more)
      .Then([=] {
        if (earned.bonus > 0) more->SetText(More(earned.bonus));
      });
}

void PopupGameResult::ShowStar(int n, bool shine) {
  const std::array stars{sStar1, sStar2, sStar3};
  const std::array words{lGetStar1, lGetStar2, lGetStar3};
  std::string picture = PlayedLevel::Now().StarPicture();
  stars[n]->SetPicture(picture);
  if (auto light = stars[n]->object().FindPart<UISprite>("light")) light->SetPicture(picture + "_light");
  if (shine) words[n]->SetColour(kWords);
}

void PopupGameResult::LeaveOut(SceneObject& part) {
  constexpr float kGap = 14;
  part.SetActive(false);
  float room = part.Get<Widget>()->height() + kGap;
  for (SceneObject* each : frame->object().children()) {
    Vec2 at = each->localPosition();
    if (at.y < part.localPosition().y) each->SetLocalPosition({at.x, at.y + room});
  }
  frame->SetHeight(frame->height() - room);
}

// ---- the video that multiplies the gold

void PopupGameResult::OfferVideo(int multiplier) {
  valueNhanCoin = multiplier;
  int more = (multiplier - 1) * result_.gold.total();
  if (more <= 0) return LeaveOut(btnVideoAdsSpr->object());
  objIconVideoAds->SetActive(!VuroCacheGame::IsAlreadyPurchasePremiumPack());
  lNumGoldAddBtnVideoAds->SetText(More(more));
  std::string words = ScriptLocalization::x2Gold();
  if (size_t at = words.find("x2"); fourfold() && at != std::string::npos) words.replace(at, 2, "x4");
  lTextInBtnVideoAds->SetText(words);
  fxVideoAds->SetActive(fourfold());
}

void PopupGameResult::ButtonVideoAds() {
  SoundManager::PlayClickButton();
  if (VuroCacheGame::IsAlreadyPurchasePremiumPack()) return CallBackFinishVideoAds();
  FirebaseLogVexnor::LogOtherEvent("Ad_ClickAdmob");
  FirebaseLogVexnor::LogOtherEvent("Ad_ClickDoubleCoin");
  if (fourfold()) FirebaseLogVexnor::LogOtherEvent("Ad_ClickX4Coin");
  if (!ZqAdsManager::isRewardedVideoAvailable())
    return ShowRefusal(ScriptLocalization::notifi_ads_not_available(), 1.3f);
  Ref<PopupGameResult> self = this;
  ZqAdsManager::AddRewardedListenner([self] { self->CallBackFinishVideoAds(); });
  ZqAdsManager::AddClosedListenner([self] { self->CallBackClosedVideoAds(); });
  ZqAdsManager::ShowRewardedAds(places().video);
  FirebaseLogVexnor::LogOtherEvent("Ad_ShowAdmob");
  FirebaseLogVexnor::LogOtherEvent("Ad_ShowAdsDoubleCoin");
  if (fourfold()) FirebaseLogVexnor::LogOtherEvent("Ad_ShowAdsX4Coin");
}

void PopupGameResult::CallBackFinishVideoAds() {
  if (!btnVideoAdsBox->enabled()) return;
  btnVideoAdsBox->SetEnabled(false);
  btnVideoAdsSpr->SetPicture("btn_viewads_deactive");
  btnVideoAdsSpr->SetAlpha(0.56f);
  fxVideoAds->SetActive(false);
  GrantGold((valueNhanCoin - 1) * result_.gold.total(),
            fourfold() ? FirebaseLogVexnor::X4VideoMission_why : FirebaseLogVexnor::X2VideoMission_why);
  Ref<Label> gold = lNumCoin;
  Tweens::End(gold);  // the first count-up would end by showing the plain bonus
  Change(gold, result_.gold.amount, result_.gold.amount * valueNhanCoin, 2,
         [gold](int count) { gold->SetText(GameContext::FormatNumber(count)); })
      .Delay(0.2f)
      .RealTime();
  if (result_.gold.bonus > 0) lCoinBonus->SetText(More(result_.gold.bonus * valueNhanCoin));
  if (VuroCacheGame::IsAlreadyPurchasePremiumPack()) return;
  FirebaseLogVexnor::LogOtherEvent("Ad_CompAdsDoubleCoin");
  if (fourfold()) FirebaseLogVexnor::LogOtherEvent("Ad_CompAdsX4Coin");
}

bool PopupGameResult::MayOfferEndVideo(int afterSeconds, int aboveLevel) {
  SCClientConfig server = CachePvp::sCClientConfig();
  return MainScene::Instance()->timePlayLevel > afterSeconds && ZqAdsManager::isRewardedVideoAvailable() &&
         CacheGame::GetNumUseVideoEndGameOneDay() < server.videoTopMaxShownADay && server.turnOnVideoEndGame == 1 &&
         CacheGame::GetMaxLevel3Difficult() > aboveLevel && !PopupEndGameVideo::NextOffer().empty();
}

// ---- the buttons that leave

void PopupGameResult::ButtonRetry() {
  SoundManager::PlayClickButton();
  LevelFlow::Instance()->Retry();
  ZqAdsManager::ShowInterstitialAds(places().retry);
}

void PopupGameResult::BackListLevel() {
  SoundManager::PlayClickButton();
  LevelFlow::Instance()->Leave();
}

void PopupGameResult::ButtonShop() {
  SoundManager::PlayClickButton();
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  popups.ShowPanelInShop(TypePanelShowInShop::Upgrade);
  popups.ShowPanelCoinGem();
}
