#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/resource_type.h"

// Tells the player that gold or gems are lacking, and offers the way to that page of the shop.
class PopupQuestOpenIAP : public Behaviour {
 public:
  // Another kind than gold or gems keeps the last message.
  void ShowPopup(ResourceType type);

  void Btn_Yes_OpenIAP();
  void Btn_No_OpenIAP() { ClosePopup(); }
  void ClosePopup();

 private:
  Ref<Label> lMessage, lYes;
  Ref<UISprite> picture;
  ResourceType resourceType = ResourceType::None;

  FIELDS(lMessage, lYes, picture)
  OPERATIONS(Btn_Yes_OpenIAP, Btn_No_OpenIAP, ClosePopup)
};
