#include "game/levels/panel_ui_top.h"

#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/state/cache_game.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PanelUITop)

static const std::string kWhy = "DropIngame", kWhere = "unknown";

void PanelUITop::SetTextCoin(int n) {
  if (n > 10 || n < 0) SoundManager::SoundGetCoinBig();
  else if (n) SoundManager::SoundGetCoinSmall();
  curCoin += std::max(n, 0);
  CacheGame::SetTotalCoin(CacheGame::GetTotalCoin() + n, kWhy, kWhere);
  onChange();
}

void PanelUITop::SetTextGem(int n) {
  SoundManager::SoundGetCoinSmall();
  curGem += std::max(n, 0);
  CacheGame::SetTotalGem(CacheGame::GetTotalGem() + n, kWhy, kWhere);
  onChange();
}

void PanelUITop::SetTextScore(int n) {
  curScore += n;
  onChange();
}

// Events count them all, the campaign and endless levels only up to 250 a day.
void PanelUITop::SetTextResourcesEvents(int n) {
  using Mode = GameContext::ModeGamePlay;
  Mode mode = GameContext::modeGamePlay;
  bool daily = (mode == Mode::Campaign || mode == Mode::EndLess) && CacheGame::GetNumItemEvent() <= 250;
  if (mode == Mode::Events || daily) {
    VuroCacheGame::AddRemoveEventResources(EnumText(EventItemType::Circuit_7_2019), n, true);
  }
  if (mode == Mode::Events) numResourcesBonusEvent += n;
  if (daily) CacheGame::SetNumItemEvent(CacheGame::GetNumItemEvent() + n);
  onChange();
}

void PanelUITop::SetUiAddAircraftCard(AircraftTypeEnum type) {
  VuroCacheGame::SetSpaceShipCards(type, VuroCacheGame::GetSpaceShipCards(type) + 1, "Mission", "", NameOf(type));
  onCard("card_A" + std::to_string(int(type)));
}

void PanelUITop::SetUiAddWingCard(WingTypeEnum type) {
  VuroCacheGame::SetWingCards(type, VuroCacheGame::GetWingCards(type) + 1, "Mission", "", NameOf(type));
  onCard("card_W" + std::to_string(int(type)));
}

void PanelUITop::SetUiAddEnergy() {
  CacheGame::SetTotalEnergy(CacheGame::GetTotalEnergy() + 1, kWhy, kWhere);
  onEnergy();
}
