#pragma once
#include "game/hangar/hangar_panels.h"
#include "game/hangar/panel_congratulations.h"
#include "game/popups/element_item_info.h"

// The offer to raise a craft by one rank: both ranks side by side, the skill and the levels that the new one brings,
// its price in cards and gems, and what the player lacks of it.
class PanelEvolve : public Behaviour {
 public:
  static constexpr const char *BTN_EVOLVE_SPRITE_ENABLE = "PVP_btn_fight",
                              *BTN_EVOLVE_SPRITE_DISABLE = "PVP_btn_fight_d";

  // These do nothing for a craft of the highest rank.
  void ShowAircraftEvolvePanel(AircraftTypeEnum type) { ShowEvolvePanel(type); }
  void ShowWingmanEvolvePanel(WingmanTypeEnum type) { ShowEvolvePanel(type); }
  void ShowWingEvolvePanel(WingTypeEnum type) { ShowEvolvePanel(type); }
  // Follows a change of the player's cards or gems.
  void Refresh();

  void OnClickBtnEvolve();
  void OnClickBtnBack();

 private:
  void ShowEvolvePanel(CraftEntry shown);
  void ShowRanks(Rank lower, Rank higher);
  void ShowPrice(const Evolution& next);
  void ShowShortage(int32_t cards, int32_t gems);

  CraftEntry craft;
  Ref<CraftView> lowerRankView, higherRankView;
  Ref<UISprite> sLowerRank, sHigherRank, sLowerRankGlow, sHigherRankGlow, sSkillIcon;
  Ref<UISprite> sPassiveSkill, sPassiveTile, sBtnEvolveBG, sEvolvePrice;
  Ref<Label> lPassiveName, lPassiveDes, lMaxlevel, lEvolve, lEvolveCost, lNeedMoreCard, lNeedMoreGem;
  Ref<CardProgress> cardProgress;
  Ref<ElementItemInfo> specificCardInfo, generalCardInfo;
  Ref<SceneObject> sRedDot, exclamationMark;
  Ref<PanelCongratulations> panelCongratulations;

  FIELDS(lowerRankView, higherRankView, sLowerRank, sHigherRank, sLowerRankGlow, sHigherRankGlow, sSkillIcon,
         sPassiveSkill, sPassiveTile, sBtnEvolveBG, sEvolvePrice, lPassiveName, lPassiveDes, lMaxlevel, lEvolve,
         lEvolveCost, lNeedMoreCard, lNeedMoreGem, cardProgress, specificCardInfo, generalCardInfo, sRedDot,
         exclamationMark, panelCongratulations)
  OPERATIONS(OnClickBtnEvolve, OnClickBtnBack)
};
