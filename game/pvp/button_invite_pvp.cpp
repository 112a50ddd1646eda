#include "game/pvp/button_invite_pvp.h"

#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/popups/popup_manager.h"

COMPONENT(ButtonInvitePVP)

void ButtonInvitePVP::Show(const Invitation& offer) {
  constexpr double kSeconds = 30;
  for (Ref<ButtonInvitePVP>& each : Scenes::FindAll<ButtonInvitePVP>(true)) {
    if (each->kind != offer.kind) continue;
    each->invitation_ = offer;
    each->until_ = Time::Real() + kSeconds;
    if (each->lGold) each->lGold->SetText(GameContext::FormatNumber(offer.gold));
    each->object().SetActive(true);
    SoundManager::PlayEffect("foe_alarm");
  }
}

void ButtonInvitePVP::ButtonInvite() {
  PopupManager::Instance()->ShowInvitePopup(invitation_);
  object().SetActive(false);
}

void ButtonInvitePVP::OnFrame() {
  if (Time::Real() >= until_) object().SetActive(false);
}

void ButtonInvitePVP::OnDisabled() {
  if (Scenes::TearingDown()) return;
  for (Ref<ButtonInvitePVP>& each : Scenes::FindAll<ButtonInvitePVP>()) {
    if (each->kind != Invitation::RoomOffer) each->object().SetActive(false);
  }
}
