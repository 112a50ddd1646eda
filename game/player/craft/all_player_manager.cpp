#include "game/player/craft/all_player_manager.h"

#include "game/frame/mode_rules.h"
#include "game/player/craft/player_init.h"

COMPONENT(AllPlayerManager)

Ref<PlayerInit> AllPlayerManager::LocalPlayer() {
  Ref<AllPlayerManager> players = Instance();
  return players ? players->playerCampaign : nullptr;
}

void AllPlayerManager::OnCreated() {
  Singleton::OnCreated();
  if (playerCoop) playerCoop->object().SetActive(ModeRules::Now().isPair);
}
