/*
 * Fills the row of skill icons for a craft and opens the bubble for a tapped one. LoadSkills has
 * to come first, since ShowInfo uses the craft and the icons it set.
 */
#include "game/hangar/panel_skill_ui_manager.h"

#include "game/frame/sound_manager.h"
#include "game/hangar/skill_info_description.h"
#include "game/locale/script_localization.h"
#include "game/state/hangar_value.h"

COMPONENT(PanelSkillUIManager)

void PanelSkillUIManager::LoadSkills(CraftEntry shown, Ref<UISprite> sUpgradeIcon) {
  craft = shown;
  for (size_t i = 0; i < skillSprites.size(); ++i) {
    auto rank = Rank(i + 1);
    skillSprites[i]->SetPicture(HangarValue::SkillSpriteName(craft.SkillAt(rank)));
    // Ranks count from 1 and the lists from 0. For a craft of rank A, entries 0 to 2 are open and
    // those from 3 on are masked.
    skillMasks.at(i)->SetActive(rank > craft.rank());
  }
  if (sUpgradeIcon) sUpgradeIcon->SetPicture(skillSprites.at(0)->picture());
}

void PanelSkillUIManager::ShowInfo(Rank rank) {
  constexpr const char* kRankTerms[] = {ScriptTerms::rank_c, ScriptTerms::rank_b,  ScriptTerms::rank_a,
                                        ScriptTerms::rank_s, ScriptTerms::rank_ss, ScriptTerms::rank_sss};
  if (!craft.Exists()) return;
  SoundManager::PlayClickButton();
  size_t index = size_t(rank) - 1;
  Ref<UISprite> icon = skillSprites.at(index);
  sActiveIcon->SetPicture(icon->picture());
  sActiveIcon->SetPosition(icon->position());
  // The ring follows the icon sideways and keeps its own height.
  circleAround->SetPosition({icon->position().x, circleAround->position().y});
  lRankInfo->SetTerm(kRankTerms[index]);
  lSkillName->SetText(HangarValue::SkillNames(craft.SkillAt(rank)));
  lDes->SetText(SkillInfoDescription::Of(craft, rank));
  panelSkillInfo->SetActive(true);
}
