/*
 * Handles the buttons of the name panel; a name typed into the field is sent on closing, and an
 * empty one sends nothing.
 */
#include "game/pvp/player_info_pvp.h"

#include "engine/object/scene.h"
#include "game/net/report_messages.h"

COMPONENT(PlayerInfoPvP)

void PlayerInfoPvP::B_ChangeName_Click() { InputChangeNameSprite->SetEnabled(true); }
void PlayerInfoPvP::B_GoToPvP_Click() { Scenes::Load("PVPMain"); }

void PlayerInfoPvP::B_Close_Click() {
  if (std::string name = InputChangeName->value(); !name.empty()) CSChangeProfile{.name = name}.Send();
  object().SetActive(false);
}
