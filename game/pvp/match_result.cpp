#include "game/pvp/match_result.h"

#include <cstdio>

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

void MatchResult::OnCreated() {
  GameContext::isInGameCampaign = false;
  GameContext::typeShowBarFromScene = GameContext::TypeShowBarFromScene::Home;
  Time::SetScale(1);
  CSSceneLoaded{.sceneIndex = CSSceneLoaded::SCENE_PVP_END}.Send();
  object().Add<BackKey>()->otherwise = [this] { OnClickBtnBack(); };
}

void MatchResult::OnEnabled() {
  SoundManager::StopMainBG();
  SoundManager::StopMain2BG();
  SoundManager::PlayHomeBG();
  RefreshUI();
  PvpUtil::SendUpdatePlayer("WinLosePVP");
}

std::string MatchResult::TimeText(int32_t seconds) {
  char text[32];
  std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
  return text;
}

void MatchResult::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  LoadingSceneManager::Instance()->LoadSceneHomeUI(MatchKind::Now().lobby);
}

void MatchResult::ShowShop() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowPanelInShop(TypePanelShowInShop::Upgrade);
}
