#pragma once
#include "game/chat/chat_line.h"

// A line in the clan's room: what a member says, a request for cards with a bar and a button to give one, or a note of
// the server. The state of a request is 1 once the player has given a card to it.
class InfiniteItemChatClan : public ChatLine {
 public:
  float HeightOf(const Chat& line, const Chat* before) override;
  void SetData(const Chat& line) override;

  void ClickDonate();
  void ClickDonateDeactive();  // tells why the player can't give a card

 private:
  void ShowRequest(const Chat& line);

  Ref<SceneObject> gRequest, gSystem, gButtonDonate, gButtonDonateDeactive;
  Ref<UISprite> sItemRequest, sBackgroundRequest, sBackgroundBar;
  Ref<Label> lTextRequest, lYouHaveValue, lBarValue, lTextSystem, lDateSystem;

  FIELDS_AND(ChatLine, gRequest, gSystem, gButtonDonate, gButtonDonateDeactive, sItemRequest, sBackgroundRequest,
             sBackgroundBar, lTextRequest, lYouHaveValue, lBarValue, lTextSystem, lDateSystem)
  OPERATIONS_AND(ChatLine, ClickDonate, ClickDonateDeactive)
};
