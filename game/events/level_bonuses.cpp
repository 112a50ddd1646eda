#include "game/events/level_bonuses.h"

#include "engine/data/random.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/state/reward.h"
#include "game/state/sheets.h"

COMPONENT(BonusNextWaveEvent)
COMPONENT(RandomGiftNoel)

void BonusNextWaveEvent::OnEnabled() {
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::Events) return object().SetActive(false);
  LevelManager::OnNextWave.Add(WhileEnabled(this), &BonusNextWaveEvent::OnNextWave);
}

void BonusNextWaveEvent::OnNextWave(int endedWave) {
  // The sheet's last row holds for all later waves.
  int numWave = std::min(endedWave, int(NextWaveResourcesEventSheet::GetDictionary().size()) - 1);
  lnumWave->object().SetActive(numWave >= 1);
  lResourcesBonusWave->object().SetActive(numWave >= 1);
  if (numWave < 1) return;
  int32_t numResourcesBonusWave = NextWaveResourcesEventSheet::Get(numWave).NumResourcesGet;
  PanelUITop::Instance()->numWaveEventPassed = numWave;
  PanelUITop::Instance()->SetTextResourcesEvents(numResourcesBonusWave);
  lnumWave->SetText("wave " + std::to_string(numWave));
  lResourcesBonusWave->SetText("+ " + std::to_string(numResourcesBonusWave));
  hideBonus_.Stop();
  hideBonus_ = ExtensionMethods::Delay(*this, 1, [this] { lResourcesBonusWave->object().SetActive(false); });
}

void RandomGiftNoel::RandomTypeGiftNoel() {
  Choose(float(Random::Below(1000)) / 10);
  SetTypeGift();
}

void RandomGiftNoel::Choose(float valueRamdomDropGift) {
  float rateSock = 0;
  for (const ListGiftNoel& gift : listGiftNoel) {
    rateSock += gift.rateGetGift;
    if (valueRamdomDropGift > rateSock || gift.rateGetGift == 0) continue;
    nameGiftGet = gift.nameGift;
    numGiftGet = gift.numGift;
    return;
  }
}

void RandomGiftNoel::SetTypeGift() {
  static const std::map<std::string, const char*> items{
      {"Power-Up", "PowerUp"}, {"Life", "Life"}, {"EMP", "ActiveSkill"}};
  if (nameGiftGet == "Gold") return PanelUITop::Instance()->SetTextCoin(numGiftGet);
  if (auto item = items.find(nameGiftGet); item != items.end())
    Reward(item->second, numGiftGet).Grant(FirebaseLogVexnor::Event_why);
}
