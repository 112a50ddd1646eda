#pragma once
#include "engine/ui/label.h"
#include "game/frame/singleton.h"

// The bar at the top with the player's gold, gems and energy. Where there is one, all changes of the three go through
// it: it counts to the new total and saves that. A negative amount is spent; whoever spends has checked that it is
// there.
class PanelCoinGem : public Singleton<PanelCoinGem> {
 public:
  using Text = const std::string&;

  void AddCoinTop(int32_t numCoinAdd, Text whyLogFirebase, Text whereLogFirebase);
  void AddGemTop(int32_t numGemAdd, Text whyLogFirebase, Text whereLogFirebase);
  void AddEnergyTop(int32_t numEnergyAdd, Text whyLogFirebase, Text whereLogFirebase);

  // Whether the server doubles all purchases, or only the first one counts double.
  void ShowGlowButtonIapGold();
  void ShowGlowButtonIapGem();

  // The energy is of use in the wing hangar alone.
  void ShowEnergyButton();
  void HideEnergyButton();

  void Btn_IapCoinTop();
  void Btn_IapGemTop();

  void OnFirstFrame() override;

 private:
  struct Currency {
    Ref<Label> label;
    float& duration;  // of its last count
    int32_t (*total)();
    void (*save)(int32_t total, Text why, Text where);
  };
  void Add(int32_t more, Text why, Text where, const Currency& currency);
  void OpenShop(const char* button);

  Ref<Label> lNumCoinTop, lNumGemTop, lNumEnergyTop;
  Ref<SceneObject> glowPackX2Gold, glowPackSeverX2AllGold, glowPackX2Gem, glowPackSeverX2AllGem, energyButton;
  float timeDurationAddCoin = 0, timeDurationAddGem = 0, timeDurationAddEnergy = 0;

  FIELDS(lNumCoinTop, lNumGemTop, lNumEnergyTop, glowPackX2Gold, glowPackSeverX2AllGold, glowPackX2Gem,
         glowPackSeverX2AllGem, energyButton)
  OPERATIONS(Btn_IapCoinTop, Btn_IapGemTop)
};
