#pragma once
#include "engine/ui/label.h"
#include "game/frame/extension_methods.h"

// Pays gold for each wave cleared in the endless mode, shows it below the score, and keeps the run's totals on the top
// panel. In other modes it switches itself off.
class CoinBonusWaveEndless : public Behaviour {
 public:
  void OnFirstFrame() override;

 private:
  void OnNextWave(int endedWave);

  Ref<Label> lnumWave, lcoinBonusWave;
  DisposableCoroutine hideBonus_;

  FIELDS(lnumWave, lcoinBonusWave)
};
