#pragma once
#include "engine/ui/sprite.h"
#include "engine/ui/text_input.h"

// A small panel with the player's name, and a way to the matches.
class PlayerInfoPvP : public Behaviour {
 public:
  void B_ChangeName_Click();
  void B_GoToPvP_Click();
  void B_Close_Click();

 private:
  Ref<TextInput> InputChangeName;
  Ref<UISprite> InputChangeNameSprite;

  FIELDS(InputChangeName, InputChangeNameSprite)
  OPERATIONS(B_ChangeName_Click, B_GoToPvP_Click, B_Close_Click)
};
