#pragma once
#include "engine/time/tween.h"
#include "engine/ui/sprite.h"
#include "engine/ui/text_input.h"
#include "game/chat/chat_list.h"
#include "game/chat/chat_room.h"
#include "game/popups/back_key.h"

// The world chat: a panel at the right side of the home screen with the rooms of the world and of the player's country.
// While it is open it is in one of them. Closed, it waits beyond the edge of the screen; the home screen's chat button
// opens it.
class PopupChatWorld : public Behaviour, public AnswersBack {
 public:
  void bShow();       // opens or closes it
  void ShowButton();  // closes it at once
  bool IsShow() const { return isShow_; }

  void ButtonWorld();
  void ButtonLocal();
  void ButtonSubmitChat();
  void ButtonShowEmoji() { ShowFaces(!gEmoji->active()); }
  void ButtonHideEmoji() { ShowFaces(false); }
  void ButtonChatEmoji(int32_t number);  // from 1 to 8
  void ButtonCloseNotify() { bgNotify->SetActive(false); }
  // Closes the innermost of what is open.
  void ButtonBack();

  void OnFrame() override;
  void OnDisabled() override { ShowButton(); }
  bool OnBack() override;

 private:
  void Show();
  void Hide();
  void Enter(int32_t room);
  void ShowFaces(bool shown);
  void Leave();
  // Returns false if the line can't be sent now; the player has been told why.
  bool Say(const std::string& text);
  void ShowPause();

  Ref<SceneObject> panel;  // what slides
  Ref<SceneObject> gFade, gHeadbar;
  Ref<ChatList> gFriends, gClan;  // the lists of the world and of the country
  Ref<UISprite> sBtnWorld, sBtnLocal;
  Ref<Label> lBtnWorld, lBtnLocal;
  Ref<SceneObject> gEmoji, bgNotify;
  Ref<Label> lTextNotify;
  Ref<TextInput> inputButtonChat;

  bool isShow_ = false;
  Tween slide_;
  double canChatFrom_ = 0;  // in real time

  FIELDS(panel, gFade, gHeadbar, gFriends, gClan, sBtnWorld, sBtnLocal, lBtnWorld, lBtnLocal, gEmoji, bgNotify,
         lTextNotify, inputButtonChat)
  OPERATIONS(bShow, ButtonWorld, ButtonLocal, ButtonSubmitChat, ButtonShowEmoji, ButtonHideEmoji, ButtonChatEmoji,
             ButtonCloseNotify, ButtonBack)
};

// The sign on the chat's button: a bubble whose dots hop now and then.
class ChatDots : public Behaviour {
 public:
  void OnEnabled() override { Start(Hop()); }

 private:
  Routine Hop();
};
