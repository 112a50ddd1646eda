#include "game/pvp/in_game_duel.h"

#include "game/levels/panel_ui_top.h"
#include "game/net/match_messages.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/state/cache_pvp.h"

COMPONENT(InGameDuel)

void InGameDuel::OnCreated() {
  InGamePvP::OnCreated();
  PanelUITop::Instance()->onScoreChange.Add(this, &InGameDuel::OnMyScoreChange);
}

void InGameDuel::OnFirstFrame() {
  InGamePvP::OnFirstFrame();
  player->ShowPlayer(CachePvp::MyInfo());
  if (CachePvp::Opponent) opponent->ShowPlayer(*CachePvp::Opponent);
}

void InGameDuel::OnMyScoreChange(int32_t score) {
  score_ = score;
  UpdateMyGameState();
}

void InGameDuel::OnMyLifeChange(int32_t life) {
  life_ = life;
  InGamePvP::OnMyLifeChange(life);
  if (stage() != Stage::Ended) player->ShowScore(score_, ScoreBonus(), life);
  UpdateMyGameState();
}

void InGameDuel::SendDeath() { CSPlayerDied{}.Send(); }
void InGameDuel::SendOut() { CSPlayerOut{}.Send(); }

int32_t InGameDuel::ScoreBonus() const {
  Ref<PlayerInit> ship = AllPlayerManager::LocalPlayer();
  return ship ? PlayerInit::BonusOn(score_, ship->ScorePercentBonus()) : 0;
}

// The server relays it to both players.
void InGameDuel::UpdateMyGameState() {
  if (stage() == Stage::Ended || !life_) return;
  CSScore{.score = score_, .scoreBonus = ScoreBonus(), .datas = std::to_string(*life_)}.Send();
}

InGamePlayerInfoBar& InGameDuel::BarOf(const std::string& code) {
  return code == CachePvp::Code() ? *player : *opponent;
}

void InGameDuel::ChangeOpponentScore(int32_t score, int32_t scoreBonus, int32_t life, const std::string& code) {
  if (stage() == Stage::Ended) return;
  BarOf(code).ShowScore(score, scoreBonus, life);
  ShowScores(player->scoreInt, opponent->scoreInt);
}

void InGameDuel::PlayerDied(const std::string& code) {
  if (stage() != Stage::Ended) BarOf(code).ShowOut();
}
