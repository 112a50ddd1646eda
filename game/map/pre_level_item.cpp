#include "game/map/pre_level_item.h"

#include "engine/locale/texts.h"
#include "engine/ui/tweens.h"
#include "game/locale/script_localization.h"
#include "game/state/cache_game.h"

COMPONENT(PreLevelItemButton)

const std::array<PreLevelItem, 3>& PreLevelItem::All() {
  static const std::array<PreLevelItem, 3> items{{
      {CacheGame::GetTotalItemPowerUp, CacheGame::SetTotalItemPowerUp, &CacheGame::numItemPowerUpUse, "+1  ",
       ScriptTerms::power_up},
      {CacheGame::GetTotalItemActiveSkill, CacheGame::SetTotalItemActiveSkill, &CacheGame::numUsingSkill, "+1 ",
       ScriptTerms::ActiveSkill},
      {CacheGame::GetTotalItemLife, CacheGame::SetTotalItemLife, &CacheGame::numLifeUpUse, "+1 ", ScriptTerms::life},
  }};
  return items;
}

void PreLevelItem::SpendChosen() {
  for (const PreLevelItem& item : All()) {
    item.DropIfMissing();
    if (item.IsChosen()) item.setTotal(item.total() - 1);
  }
}

void PreLevelItem::DropIfMissing() const {
  if (!IsOwned()) *flag = 0;
}

std::string PreLevelItem::Hint() const { return hintStart + Texts::Get(term); }

void PreLevelItemButton::Show(const PreLevelItem& item) {
  bool owned = item.IsOwned(), chosen = item.IsChosen();
  Get<UISprite>()->SetPicture(chosen ? "Btn_powerup_Used" : owned ? "ui_cell_owned" : "Btn_powerup_Use_0");
  count->SetText(std::to_string(item.total() - chosen));
  content->SetAlpha(owned ? 1 : 0.5f);
  if (chosen && !tick->active()) tick->Get<Tweener>()->Restart();
  tick->SetActive(chosen);
  // An item that could be chosen pulses.
  icon->Get<Tweener>()->ResetToBeginning();
  icon->Get<Tweener>()->SetEnabled(owned && !chosen);
}
