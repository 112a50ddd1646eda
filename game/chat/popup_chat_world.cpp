#include "game/chat/popup_chat_world.h"

#include <cmath>

#include "engine/device/log.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/frame/trimmed.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(PopupChatWorld)
COMPONENT(ChatDots)

namespace {

constexpr Vec2 kParked{671, 0};
constexpr float kSlide = 0.5f;
constexpr double kPause = 3;  // between two lines of the player

bool HasRoomForChat() {
  Ref<PopupManagerPelar> scene = PopupManagerPelar::Instance();
  return Scenes::ActiveName() == "Home" && !(scene && scene->IsActiveSelectLevelPopup());
}

}  // namespace

// ---- the popup manager's operations

void PopupManager::ShowChatWorldPopup() {
  if (HasRoomForChat()) Open<PopupChatWorld>("chat_world")->ShowButton();
}

void PopupManager::ShowChatWorld() {
  if (HasRoomForChat()) Open<PopupChatWorld>("chat_world")->bShow();
}

void PopupManager::HideChatWorldPopup() {
  Log::Info("HideChatWorldPopup");
  Hide("chat_world");
}

bool PopupManager::IsChatWorldPopupActive() const {
  Ref<PopupChatWorld> chat = FindPopup<PopupChatWorld>("chat_world");
  return chat && chat->IsShow();
}

// ---- opening and closing

void PopupChatWorld::bShow() {
  if (isShow_) return Hide();  // also once the server has closed the chat
  if (!Gates::Version(&SCVersionConfig::canChatWorld)) return;
  if (Gates::Online() && Gates::Named("chatworld")) Show();
}

void PopupChatWorld::Show() {
  isShow_ = true;
  panel->SetActive(true);
  ButtonHideEmoji();
  ButtonCloseNotify();
  slide_ = LocalMoveTo(panel, {}, kSlide).Ease(Ease::OutQuart).RealTime().OwnedBy(this).Then([this] {
    gFade->SetActive(true);
    gHeadbar->SetActive(true);
  });
  ButtonWorld();
}

void PopupChatWorld::Hide() {
  Leave();
  slide_ =
      LocalMoveTo(panel, kParked, kSlide).Ease(Ease::InQuart).RealTime().OwnedBy(this).Then([this] { ShowButton(); });
}

void PopupChatWorld::ShowButton() {
  Leave();
  slide_.End();
  panel->SetLocalPosition(kParked);
  panel->SetActive(false);
}

void PopupChatWorld::ButtonBack() {
  if (bgNotify->active()) return ButtonCloseNotify();
  if (gEmoji->active()) return ButtonHideEmoji();
  if (!gFriends->HideOptionChat() && !gClan->HideOptionChat()) Hide();
}

bool PopupChatWorld::OnBack() {
  if (!isShow_) return false;
  ButtonBack();
  return true;
}

// ---- rooms

void PopupChatWorld::ButtonWorld() { Enter(CSClanChat::CHAT_WORLD); }
void PopupChatWorld::ButtonLocal() { Enter(CSClanChat::CHAT_LOCAL); }

void PopupChatWorld::Enter(int32_t room) {
  if (room == Get<ChatRoom>()->type()) return;
  const struct {
    int32_t room;
    Ref<ChatList>& list;
    Ref<UISprite>& button;
    Ref<Label>& words;
  } tabs[] = {{CSClanChat::CHAT_WORLD, gFriends, sBtnWorld, lBtnWorld},
              {CSClanChat::CHAT_LOCAL, gClan, sBtnLocal, lBtnLocal}};
  for (const auto& tab : tabs) {
    bool isChosen = tab.room == room;
    tab.list->Clear();
    tab.list->object().SetActive(isChosen);
    tab.button->SetPicture(isChosen ? "2vs2_list_tab_2" : "2vs2_list_tab_0");
    tab.words->SetColour(Colour::Hex(isChosen ? 0xffffff : 0x93a7cf));
  }
  Get<ChatRoom>()->Enter(room);
}

// The lines end above the faces.
void PopupChatWorld::ShowFaces(bool shown) {
  constexpr float kGap = 20;
  gEmoji->SetActive(shown);
  for (const Ref<ChatList>& list : {gFriends, gClan})
    list->LeaveFree(0, shown ? gEmoji->Get<Widget>()->height() + kGap : 0);
}

void PopupChatWorld::Leave() {
  Get<ChatRoom>()->Leave();
  isShow_ = false;
  gFade->SetActive(false);
  gHeadbar->SetActive(false);
}

// ---- speaking

void PopupChatWorld::ButtonSubmitChat() {
  std::string text = inputButtonChat->value();
  if (!Trimmed(text).empty() && Say(text)) inputButtonChat->SetValue("");
}

void PopupChatWorld::ButtonChatEmoji(int32_t number) {
  if (Say("/Emo1_" + std::to_string(number))) ButtonHideEmoji();
}

bool PopupChatWorld::Say(const std::string& text) {
  if (Time::Real() < canChatFrom_) ShowPause();
  if (Time::Real() < canChatFrom_ || !Get<ChatRoom>()->Say(text)) return false;
  canChatFrom_ = Time::Real() + kPause;
  return true;
}

void PopupChatWorld::ShowPause() {
  int left = int(std::ceil(canChatFrom_ - Time::Real()));
  bgNotify->SetActive(left > 0);
  lTextNotify->SetText(Filled(ScriptLocalization::title_wait_3_seconds(), "value", std::to_string(left)));
}

void PopupChatWorld::OnFrame() {
  if (bgNotify->active()) ShowPause();
}

// ---- the button's sign

Routine ChatDots::Hop() {
  constexpr int kLast = 9;
  for (;;) {
    for (int frame = 0; frame <= kLast; ++frame) {
      Get<UISprite>()->SetPicture("worldchat_popdot_anim-animation_" + std::to_string(frame));
      co_await RealSeconds(frame == kLast ? 1 : 0.05);
    }
  }
}
