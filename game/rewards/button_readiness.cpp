#include "game/rewards/button_readiness.h"

COMPONENT(ButtonReadiness)

void ButtonReadiness::Set(bool ready) {
  Ref<UISprite> button = Get<UISprite>();
  if (!ready_) ready_ = {button->picture(), words->colour()};
  Look look = ready ? *ready_ : Look{offPicture, Colour::Hex(0x7a8bbc)};
  button->SetPicture(look.picture);
  words->SetColour(look.ink);
  sign->SetColour(look.ink);
}
