#include "game/map/panel_ex_level_require.h"

#include "game/locale/script_localization.h"
#include "game/state/craft_entry.h"
#include "game/state/hangar_value.h"

COMPONENT(PanelExLevelRequire)

void PanelExLevelRequire::ShowPanel(int32_t aircraftType, Rank rank) {
  CraftEntry ship(Card::kAircraft, aircraftType);
  sAircraftIcon->SetPicture(ship.Picture(rank));
  sAircraftRank->SetPicture(HangarValue::RankSpriteName(rank));
  lAircraftName->SetText(ship.Name());
  lAdvice->SetTerm(ship.IsUnlocked() ? ScriptTerms::notifi_need_evolve_spaceship
                                     : ScriptTerms::notifi_unlock_aircraft_first);
  object().SetActive(true);
}
