#pragma once
#include "engine/ui/label.h"
#include "game/frame/singleton.h"
#include "game/popups/shop_pages.h"
#include "game/state/purse.h"

// The bar at the top that shows the player's gold, gems and energy. It counts to the new total whenever the Purse
// changes.
class PanelCoinGem : public Singleton<PanelCoinGem> {
 public:
  using Text = const std::string&;

  // The same as Purse::Add, which needs no bar.
  void AddCoinTop(int32_t amount, Text why, Text where) { Purse::Add(Purse::Gold, amount, why, where); }
  void AddGemTop(int32_t amount, Text why, Text where) { Purse::Add(Purse::Gem, amount, why, where); }
  void AddEnergyTop(int32_t amount, Text why, Text where) { Purse::Add(Purse::Energy, amount, why, where); }

  // Moves it to the middle, for a scene in which no buttons stand beside it.
  void StandAlone() { alone_ = true; }
  // How far it moves to the right, to leave room for a button, except over a popup that hides that.
  float indent = 0;

  // Shows the badge for a server-wide double sale, or else the one for a doubled first purchase.
  void ShowGlowButtonIapGold();
  void ShowGlowButtonIapGem();

  // Energy is only shown in the wing hangar.
  void ShowEnergyButton();
  void HideEnergyButton();

  // The middle of a counter, in the world.
  Vec2 PlaceOf(Purse::Currency currency) const;

  void Btn_IapCoinTop();
  void Btn_IapGemTop();

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnLateFrame() override;

 private:
  void Count(Purse::Currency currency, int32_t before, int32_t now);
  void ShowTotal(Purse::Currency currency);
  void OpenShop(TypePanelShowInShop page, const char* button);

  Ref<Label> lNumCoinTop, lNumGemTop, lNumEnergyTop;
  Ref<SceneObject> glowPackX2Gold, glowPackSeverX2AllGold, glowPackX2Gem, glowPackSeverX2AllGem, energyButton;
  bool alone_ = false;
  float shift_ = 0;  // the indent that is applied now
  int lift_ = 0;     // added to its panel's depth, to stay in front of a BelowCurrencyBar

  FIELDS(lNumCoinTop, lNumGemTop, lNumEnergyTop, glowPackX2Gold, glowPackSeverX2AllGold, glowPackX2Gem,
         glowPackSeverX2AllGem, energyButton)
  OPERATIONS(Btn_IapCoinTop, Btn_IapGemTop)
};
