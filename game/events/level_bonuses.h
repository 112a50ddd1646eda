#pragma once
#include "engine/ui/label.h"
#include "game/frame/extension_methods.h"

// Part of the top panel in an event level: shows how many waves have been cleared, and pays the bonus of each from
// NextWaveResourcesEventSheet. It hides itself in other modes.
class BonusNextWaveEvent : public Behaviour {
 public:
  // Wave 0 is the empty one that waits for the ship, so the index of a wave is also its number.
  void OnNextWave(int endedWave);

  void OnEnabled() override;

 private:
  Ref<Label> lnumWave, lResourcesBonusWave;
  DisposableCoroutine hideBonus_;

  FIELDS(lnumWave, lResourcesBonusWave)
};

// A random gift for a level, drawn from a list in its data: "Gold", "Power-Up", "Life" or "EMP".
class RandomGiftNoel : public Behaviour {
 public:
  struct ListGiftNoel {
    float rateGetGift = 0;  // in per cent
    std::string nameGift;
    int32_t numGift = 0;
    FIELDS(rateGetGift, nameGift, numGift)
  };

  void RandomTypeGiftNoel();
  // Chooses the gift for a roll from 0 to 99.9. A roll beyond the sum of the chances keeps the previous gift.
  void Choose(float valueRamdomDropGift);
  // Grants the chosen gift.
  void SetTypeGift();

 private:
  std::vector<ListGiftNoel> listGiftNoel;
  std::string nameGiftGet = "Gold";
  int32_t numGiftGet = 100;

  FIELDS(listGiftNoel)
  OPERATIONS(RandomTypeGiftNoel, SetTypeGift)
};
