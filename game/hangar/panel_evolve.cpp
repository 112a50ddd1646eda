/*
 * Offers an evolution and carries it out. ShowEvolvePanel looks up the next Evolution and fills in
 * both the ranks and the price; Refresh repeats the price alone, since cards and gems may change
 * while the panel is open. A click on the evolve button leaves the decision to Workshop, and
 * success leads to the congratulations and to a message on which the hangar redraws itself.
 */
#include "game/hangar/panel_evolve.h"

#include "engine/data/enums.h"
#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/refusal.h"
#include "game/hangar/skill_info_description.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/state/hangar_value.h"

COMPONENT(PanelEvolve)

void PanelEvolve::ShowEvolvePanel(CraftEntry shown) {
  std::optional<Evolution> next = Evolution::Of(shown);
  if (!next) return;
  craft = shown;
  object().SetActive(true);
  ShowRanks(craft.rank(), next->rank);
  ShowPrice(*next);
}

void PanelEvolve::Refresh() {
  // The hangar calls this on each of its own refreshes, so the panel is often closed and may not
  // have been given a craft yet.
  if (!object().active()) return;
  if (std::optional<Evolution> next = Evolution::Of(craft)) ShowPrice(*next);
}

void PanelEvolve::ShowRanks(Rank lower, Rank higher) {
  lowerRankView->Show(craft, lower);
  higherRankView->Show(craft, higher);
  sLowerRank->SetPicture(HangarValue::RankSpriteName(lower));
  sHigherRank->SetPicture(HangarValue::RankSpriteName(higher));
  // The lower rank may be C, which has no light. The higher one is at least B, so its glow needs
  // no such test.
  sLowerRankGlow->object().SetActive(lower > Rank::C);
  sLowerRankGlow->SetPicture(GlowOf(lower));
  sHigherRankGlow->SetPicture(GlowOf(higher));
  sSkillIcon->object().SetActive(craft.kind() == Card::kWing);
  sSkillIcon->SetPicture(HangarValue::SkillSpriteName(craft.SkillAt(Rank::C)));

  sPassiveTile->SetPicture("hangar_tile_" + EnumText(higher));
  sPassiveSkill->SetPicture(HangarValue::SkillSpriteName(craft.SkillAt(higher)));
  lPassiveName->SetText(HangarValue::SkillNames(craft.SkillAt(higher)));
  lPassiveDes->SetText(SkillInfoDescription::Of(craft, higher));

  auto cap = [](const char* colour, Rank rank) {
    // The inner brackets are needed: without them the first plus would join two char pointers,
    // which doesn't compile.
    return colour + ("[b]" + std::to_string(Workshop::CapOf(rank))) + "[/b][-]";
  };
  // The text has two gaps. The result of filling the first is the pattern for the second.
  std::string levels = Filled(ScriptLocalization::popup_evolve_max_level(), "low_level", cap("[cc2900]", lower));
  lMaxlevel->SetText(Filled(levels, "high_level", cap("[00b300]", higher)));
}

void PanelEvolve::ShowPrice(const Evolution& next) {
  specificCardInfo->Show(Reward(craft.OwnCard(), next.ownCards));
  generalCardInfo->Show(Reward(craft.GeneralCard(), next.generalCards));
  cardProgress->Show(next.ownCards, next.generalCards, next.cards);
  lEvolveCost->SetText(GameContext::FormatNumber(next.gems));

  // A locked craft changes just the look of the button here. A click still goes to Workshop, and
  // ExplainRefusal deals with the outcome.
  bool owned = craft.IsUnlocked();
  sBtnEvolveBG->SetPicture(owned ? BTN_EVOLVE_SPRITE_ENABLE : BTN_EVOLVE_SPRITE_DISABLE);
  sEvolvePrice->SetPicture(owned ? "ui_price" : "ui_price_cool");
  lEvolve->SetColour(Colour::Hex(owned ? 0x2a1500 : 0x7586b8));
  sRedDot->SetActive(owned && next.Affordable());
  ShowShortage(next.MissingCards(), next.MissingGems());
}

// One line stands in the middle, two share the room.
void PanelEvolve::ShowShortage(int32_t cards, int32_t gems) {
  // Missing 3 cards and 50 gems puts the lines at y 13 and -13; missing cards alone puts that line
  // at 0.
  float apart = cards > 0 && gems > 0 ? 13 : 0;
  auto show = [](Label& line, int32_t missing, float y, const std::string& text) {
    line.object().SetActive(missing > 0);
    line.object().SetLocalPosition({line.object().localPosition().x, y});
    line.SetText(text);
  };
  show(*lNeedMoreCard, cards, apart,
       Filled(ScriptLocalization::msg_need_more_card_number(), "card_number",
              "[85E0F8FF]" + std::to_string(cards) + "[-]"));
  show(*lNeedMoreGem, gems, -apart,
       Filled(ScriptLocalization::msg_need_more_gem_number(), "gem_number",
              "[DEFF83FF]" + std::to_string(gems) + "[-]"));
  exclamationMark->SetActive(cards > 0 || gems > 0);
}

void PanelEvolve::OnClickBtnEvolve() {
  SoundManager::PlayClickButton();
  if (ExplainRefusal(Workshop::Evolve(craft), craft)) return;
  // Closed before the message goes out, because the hangar's refresh calls Refresh here, which
  // must not go on to price the rank after this one.
  object().SetActive(false);
  // The rank is read after the evolution, so it is the new one, as Reveal expects when it
  // subtracts one for the former rank.
  panelCongratulations->ShowPanel(craft, craft.rank(), PanelCongratulations::CongraType::NewRank);
  Messages::Send(EventName::OnEvolveSuccessed);
}

void PanelEvolve::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  object().SetActive(false);
}
