#include "game/pvp/in_game_2v2.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/net/connect_manager.h"
#include "game/net/coop_messages.h"
#include "game/net/event_name.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/pvp/team_match.h"
#include "game/state/cache_pvp.h"

COMPONENT(InGame2v2)

static constexpr size_t kSelf = 0, kTeammate = 1;  // places in `players`

void InGame2v2::OnCreated() {
  InGamePvP::OnCreated();
  TeamMatch::OnRoom.Add(this, &InGame2v2::OnCoopRoomInfo);
  Messages::Listen(EventName::PVP::SCCoopPvPDied, this, &InGame2v2::OnSCCoopPvPDied);
  Messages::Listen(EventName::PVP::SCCoopPvPOut, this, &InGame2v2::OnSCCoopPvPOut);
  Messages::Listen(EventName::PVP::CoopPvPEnemyDie, this, CoopEnemies::TakeDeath);
  ConnectManager::OnScore.Add(this, &InGame2v2::UpdateScore);
  ConnectManager::OnPlayerDied.Add(this, &InGame2v2::PlayerDie);
  ConnectManager::OnPartnerSkill.Add(this,
                                     [](int32_t skill) { Messages::Send(EventName::UDP::ActiveSkill2v2, skill); });
  ConnectManager::OnPartnerPowerUp.Add(this,
                                       [](int32_t amount) { Messages::Send(EventName::UDP::AddPowerUp, amount); });
}

void InGame2v2::OnFirstFrame() {
  InGamePvP::OnFirstFrame();
  const auto& all = CachePvp::listPlayers2v2;
  for (size_t i = 0; i < std::min(players.size(), all.size()); ++i) players[i]->ShowPlayer(all[i]);
}

// ---- the room

void InGame2v2::OnCoopRoomInfo(const CoopPvPRoomData& room) {
  switch (room.state) {
    case CoopPvPRoomData::START: return OnStarted();
    case CoopPvPRoomData::DESTROY: return DestroyRoom();
    case CoopPvPRoomData::END:
      switch (TeamMatch::MyTeam(room).result) {
        case CoopPvPTeamData::WIN: return OnWin();
        case CoopPvPTeamData::LOSE: return OnLose(0);
        case CoopPvPTeamData::DRAWN: return OnDrawn();
      }
  }
}

void InGame2v2::OnStarted() {
  Messages::Send(EventName::PVP::StartGamePVP2v2);
  StartPlaying();
}

// ---- lives

size_t InGame2v2::PlaceOf(const std::string& code) {
  return size_t(std::ranges::find(CachePvp::listPlayers2v2, code, &Mp::Pvp::Player::code) -
                CachePvp::listPlayers2v2.begin());
}

void InGame2v2::OnMyLifeChange(int32_t life) {
  listLifeValue[kSelf] = std::clamp(life, 0, 3);
  players[kSelf]->ShowLives(listLifeValue[kSelf]);
  InGamePvP::OnMyLifeChange(life);
}

void InGame2v2::SendDeath() { CSCoopPvPPlayerDied{}.Send(); }
void InGame2v2::SendOut() { CSCoopPvPPlayerOut{}.Send(); }

// A report may come twice, or after a later one.
void InGame2v2::PlayerDie(int32_t playerCode, int32_t currentHP) {
  const size_t place = PlaceOf(std::to_string(playerCode));
  const int32_t lives = std::max(currentHP, 0);
  if (place == kSelf || place >= listLifeValue.size() || lives >= listLifeValue[place]) return;
  listLifeValue[place] = lives;
  players[place]->ShowLives(lives);
  if (place != kTeammate) return;
  if (Ref<PlayerInit> partner = AllPlayerManager::Instance()->playerCoop)
    partner->Get<PlayerController>()->PlayerDie(true);
}

void InGame2v2::HideShip(size_t place) {
  const AllPlayerManager& craft = *AllPlayerManager::Instance();
  Ref<PlayerInit> player = place == kSelf ? craft.playerCampaign : place == kTeammate ? craft.playerCoop : nullptr;
  if (!player || !player->Aircraft()) return;
  player->Aircraft()->StopTimeScaleSkill();
  player->Aircraft()->object().SetActive(false);
  player->HideWingmen();
}

void InGame2v2::OnSCCoopPvPDied(const SCCoopPvPPlayerDied& message) {
  if (message.status == SCMessage::SUCCESS) HideShip(PlaceOf(message.code));
}

void InGame2v2::OnSCCoopPvPOut(const SCCoopPvPPlayerOut& message) {
  if (message.status != SCMessage::SUCCESS || !message.player) return;
  const size_t place = PlaceOf(message.player->code);
  if (place == kSelf || place >= players.size()) return;
  players[place]->ShowLeft();
  HideShip(place);
}

// ---- scores

// In the room's order of teams.
void InGame2v2::UpdateScore(int32_t scoreTeam1, int32_t scoreTeam2) {
  if (stage() == Stage::Ended) return;
  if (CachePvp::myTeamIndex == 1) std::swap(scoreTeam1, scoreTeam2);
  listScore[0]->SetText(std::to_string(scoreTeam1));
  listScore[1]->SetText(std::to_string(scoreTeam2));
  ShowScores(scoreTeam1, scoreTeam2);
}
