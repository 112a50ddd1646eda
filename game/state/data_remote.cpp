#include "game/state/data_remote.h"

#include "engine/device/remote_settings.h"
#include "game/frame/game_context.h"
#include "game/state/cache_game.h"

COMPONENT(DataRemote)
COMPONENT(DataRemoteEnemy)
COMPONENT(EngineRemoteValue)

void DataRemote::OnFirstFrame() {
  RemoteSettings::Updated().Add(this, &DataRemote::HandleRemoteUpdate);
  HandleRemoteUpdate();
}

void DataRemote::HandleRemoteUpdate() {
  SpawnRateFactor = RemoteSettings::Int("SpawnRateFactor", packnorm);
  EnemySpeedFactor = RemoteSettings::Int("EnemySpeedFactor", packsaleoff);
  EnemyStrengthFactor = RemoteSettings::Int("EnemyStrengthFactor", packbonous);
  PackRemote699 = RemoteSettings::Int("PackRemote699", packsale699);
  PackRemote1199 = RemoteSettings::Int("PackRemote1199", packsale1199);
  PackRemote2499 = RemoteSettings::Int("PackRemote2499", packsale2499);
  PackRemoteStarsLoadWave = RemoteSettings::Int("PackRemoteStarsLoadWave", starLoadWave);
  PackRemoteModeNormal = RemoteSettings::Float("PackRemoteModeNormal", modenormal);
  PackRemoteModeHard = RemoteSettings::Float("PackRemoteModeHard", modehard);
  PackRemoteModeCrazy = RemoteSettings::Float("PackRemoteModeCrazy", modecrazy);
}

std::optional<float> DataRemoteEnemy::FactorNow() {
  const DataRemoteEnemy defaults, &factors = Instance() ? *Instance() : defaults;
  if (GameContext::modeGamePlay == GameContext::ModeGamePlay::EndLess) return factors.HP_Noel;
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::Campaign) return {};
  std::string difficulty = CacheGame::GetDifficultCampaign();
  if (difficulty == GameContext::DIFFICULT_NOMAL) return factors.HP_Normal;
  if (difficulty == GameContext::DIFFICULT_HARD) return factors.HP_Hard;
  if (difficulty == GameContext::DIFFICULT_HELL) return factors.HP_Hell;
  return {};
}
