#include "game/home/change_plane_show.h"

#include "engine/object/messages.h"
#include "game/locale/language_change.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/state/hangar_value.h"

COMPONENT(ChangePlaneShow)

void ChangePlaneShow::OnEnabled() {
  Messages::Listen(EventName::OnSelectDeviceItemChange, WhileEnabled(this), &ChangePlaneShow::ChangePlaneShowInUI);
  Messages::Listen(EventName::OnLanguageChange, WhileEnabled(this), &ChangePlaneShow::ChangePlaneShowInUI);
  ChangePlaneShowInUI();
}

void ChangePlaneShow::ChangePlaneShowInUI() {
  CraftEntry ship = CraftEntry::Equipped(Card::kAircraft);
  if (craftView) craftView->object().SetActive(ship.Exists());
  if (!ship.Exists()) return;
  if (craftView) craftView->Show(ship, ship.rank());
  if (sShip) sShip->SetPicture(ship.Picture());
  if (sRank) sRank->SetPicture(HangarValue::RankSpriteName(ship.rank()));
  if (lName) lName->SetText(ship.Name());
  if (lLevel) lLevel->SetText(ScriptLocalization::level_upgrade() + " " + std::to_string(ship.level()));
}
