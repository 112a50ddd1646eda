#include "game/pvp/match_result.h"

#include "engine/time/time.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/popups/back_key.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/pvp/match_kind.h"
#include "game/state/cache_pvp.h"

COMPONENT(ResultScreens)

void ResultScreens::OnCreated() { (CachePvp::typePVP == MatchKind::kPair ? result2v2 : result)->SetActive(true); }

void BeginMatchMenu(int32_t sceneIndex) {
  GameContext::isInGameCampaign = false;
  GameContext::typeShowBarFromScene = GameContext::TypeShowBarFromScene::Home;
  Time::SetScale(1);
  CSSceneLoaded{.sceneIndex = sceneIndex}.Send();
}

void MatchResult::OnCreated() {
  BeginMatchMenu(CSSceneLoaded::SCENE_PVP_END);
  object().Add<BackKey>()->otherwise = [this] { OnClickBtnBack(); };
}

void MatchResult::OnEnabled() {
  SoundManager::ReturnToHomeBG();
  RefreshUI();
  PvpUtil::SendUpdatePlayer("WinLosePVP");
}

void MatchResult::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  LoadingSceneManager::Instance()->LoadSceneHomeUI(MatchKind::Now().lobby);
}

void MatchResult::ShowShop() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowPanelInShop(TypePanelShowInShop::Upgrade);
}
