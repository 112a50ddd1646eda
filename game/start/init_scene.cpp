#include "game/start/init_scene.h"

#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/frame/game_context.h"
#include "game/levels/waves/recipe.h"
#include "game/net/event_name.h"
#include "game/net/login.h"
#include "game/net/zq_net_main.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"
#include "game/state/config_loader_init.h"
#include "game/state/vip_bonus_value.h"

COMPONENT(InitScene)

void InitScene::OnCreated() {
  using namespace EventName::SyncData;
  Messages::Listen(NoSync, this, &InitScene::OnNoSync);
  Messages::Listen(SyncFromServerToClient, this, &InitScene::OnSyncFromServerToClient);
  Messages::Listen(SyncFromClientToServer, this, &InitScene::OnSyncFromClientToServer);
  Messages::Listen(StopCoroutineWait, this, &InitScene::OnStopCoroutineWait);
  VipBonusValue::GetVipBonusValue();
  if (ZQNetMain::IsServerInReach())
    wait_ = Start(Wait5s());
  else
    LoadHome();
}

void InitScene::OnFirstFrame() { Time::SetScale(1); }

void InitScene::OnSyncFromServerToClient(const DataSync& offer) {
  Login::TakeAccount(offer);
  LoadHome();
}

void InitScene::OnSyncFromClientToServer() {
  Login::GetToken();
  LoadHome();
}

Routine InitScene::Wait5s() {
  co_await Seconds(10);
  LoadHome();
}

void InitScene::LoadHome() {
  if (CacheGame::KnowsHome())
    Enter("Home");
  else
    Start(EnterCampaign(CacheGame::GetTutorialGame() != 1 && CacheGame::GetMaxLevel3Difficult() < 2));
}

// Waits for the tables, which levels need, and for the remote settings, which choose the tutorial.
Routine InitScene::EnterCampaign(bool isNew) {
  co_await Until([isNew] {
    return ConfigLoaderInit::Instance()->loadDataExcelCompleted && (!isNew || CachePvp::isRemoteConfigFetched);
  });
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
  CacheGame::SetCurrentLevel(1);
  std::string tutorial = CacheRemoteConfig::GetTypeLevelTutorial();
  if (!Recipe::Exists(tutorial)) tutorial = GameContext::TYPE_TEST_LEVEL_TUTORIAL_DF;  // it may be a newer version's
  Enter(isNew ? tutorial : "SelectLevel");
}

void InitScene::Enter(const std::string& scene) {
  title->Open();
  Scenes::Load(scene);
}
