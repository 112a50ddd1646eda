#include "game/levels/coin_bonus_wave_endless.h"

#include "engine/ui/tweens.h"
#include "game/frame/game_context.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/locale/script_localization.h"
#include "game/state/sheets.h"

COMPONENT(CoinBonusWaveEndless)

void CoinBonusWaveEndless::OnFirstFrame() {
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::EndLess) return object().SetActive(false);
  LevelManager::OnNextWave.Add(WhileEnabled(this), &CoinBonusWaveEndless::OnNextWave);
}

// A level's wave 0 is the empty one that waits for the ship, so the index of a wave is also its number. The count stops
// at the sheet's last row.
void CoinBonusWaveEndless::OnNextWave(int endedWave) {
  int numWave = std::min(endedWave, int(NextWaveCoinEnlessSheet::GetDictionary().size()) - 1);
  if (numWave < 1) return;
  int numcoinBonusWave = NextWaveCoinEnlessSheet::Get(numWave).NumResourcesGet;
  PanelUITop& totals = *PanelUITop::Instance();
  totals.numWaveEndlessPassed = numWave;
  totals.numCoinBonusEndless += numcoinBonusWave;
  totals.SetTextCoin(numcoinBonusWave);

  lnumWave->SetText(ScriptLocalization::wave() + " " + std::to_string(numWave));
  lcoinBonusWave->SetText("+ " + std::to_string(numcoinBonusWave));
  for (Ref<Label> label : {lnumWave, lcoinBonusWave}) {
    label->object().SetActive(true);
    label->Get<Tweener>()->Restart();
  }
  hideBonus_.Stop();
  hideBonus_ = ExtensionMethods::Delay(*this, 1, [this] { lcoinBonusWave->object().SetActive(false); });
}
