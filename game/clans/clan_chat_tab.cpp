/*
 * Runs the chat tab of the clan screen: it switches between the clan's room and the world's, shows
 * the wait between two requests for cards, and gives cards to others. Entering a room resets the
 * view and hides both request buttons until a message announces the wait. Medals and the numbers
 * of requests out of view are read from CachePvp when a message says that they changed. Giving a
 * card is an order to the server, and its callback takes the card away and starts the animation.
 */
#include "game/clans/clan_chat_tab.h"

#include "engine/object/messages.h"
#include "engine/time/tween.h"
#include "game/clans/card_requests.h"
#include "game/frame/countdown.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/tormek_mail.h"

COMPONENT(ClanChatTab)

void ClanChatTab::OnEnabled() {
  using namespace EventName::Clan;
  Messages::Listen(ShowButtonRequestChat, WhileEnabled(this), &ClanChatTab::OnShowButtonRequestChat);
  Messages::Listen(ChangeMedal, WhileEnabled(this), &ClanChatTab::ShowMedals);
  // The message carries no number; the chat list writes it to CachePvp before sending.
  Messages::Listen(ChangeTopChat, WhileEnabled(this), [this] { ShowCount(gTopChat, CachePvp::topChat); });
  Messages::Listen(ChangeBottomChat, WhileEnabled(this), [this] { ShowCount(gBottomChat, CachePvp::bottomChat); });
  // Clears what the last visit may have left: a gift in mid-flight and a line that was not sent.
  gift->SetActive(false);
  inputButtonChat->SetValue("");
  // Read once here, since changes of the medals go unheard while the tab is disabled.
  ShowMedals();
}

void ClanChatTab::ShowMedals() { lNumMedal->SetText(GameContext::FormatNumber(CachePvp::Medal())); }

void ClanChatTab::ShowCount(const Ref<SceneObject>& badge, int32_t count) {
  badge->SetActive(count > 0);
  badge->FindPart<Label>("words")->SetText(std::to_string(count));
}

// ---- rooms

void ClanChatTab::EnterRoom() { Enter(CSClanChat::CHAT_CLAN); }

void ClanChatTab::bChatClan() { ChooseRoom(CSClanChat::CHAT_CLAN); }
void ClanChatTab::bChatWorld() { ChooseRoom(CSClanChat::CHAT_WORLD); }

void ClanChatTab::ChooseRoom(int32_t room) {
  // A click on the room that is already open does nothing, whereas EnterRoom enters the clan's
  // room afresh in any case.
  if (room != Get<ChatRoom>()->type()) Enter(room);
}

void ClanChatTab::Enter(int32_t room) {
  // The old room is left before the lists are cleared and the new one is entered.
  LeaveChat();
  // Only the clan's room needs a clan. Without one, the player sees a note in place of the list
  // and the input, and no room is entered.
  bool inClan = room == CSClanChat::CHAT_CLAN, hasRoom = !inClan || CachePvp::TypeMemberClan != CachePvp::HAS_NO_CLAN;
  sBtnChatClan->SetPicture(inClan ? PopupClan::SELECTED_SPRITE_NAME : PopupClan::UNSELECTED_SPRITE_NAME);
  sBtnChatWorld->SetPicture(inClan ? PopupClan::UNSELECTED_SPRITE_NAME : PopupClan::SELECTED_SPRITE_NAME);
  for (const Ref<ChatList>& list : {scrollViewChatClan, scrollViewChatWorld}) list->Clear();
  scrollViewChatClan->object().SetActive(inClan && hasRoom);
  scrollViewChatWorld->object().SetActive(!inClan);
  gClanChat->SetActive(inClan && hasRoom);
  // The room's history tells whether the player may ask for cards now.
  countDown2MinutesDonate.Stop();
  gRequestChat->SetActive(false);
  gRequestChatOffTime->SetActive(false);
  inputButtonChat->object().SetActive(hasRoom);
  // The clan's room has the button that asks for cards beside it.
  inputButtonChat->object().SetLocalPosition({inClan ? 62.f : 0.f, inputButtonChat->object().localPosition().y});
  lDontHaveClan->SetActive(!hasRoom);
  ShowCount(gTopChat, 0);
  ShowCount(gBottomChat, 0);
  // Comes last, so the resets above can't wipe out what the new room brings.
  if (hasRoom) Get<ChatRoom>()->Enter(room);
}

void ClanChatTab::bSubmitChat() {
  // The input is emptied only if Say has taken the line; otherwise the player keeps the words.
  if (Get<ChatRoom>()->Say(inputButtonChat->value())) inputButtonChat->SetValue("");
}

// ---- asking for cards

void ClanChatTab::OnShowButtonRequestChat(int32_t seconds) {
  // Each announcement replaces the running countdown, or an older one could end first and show the
  // request button too early.
  countDown2MinutesDonate.Stop();
  // gRequestChat is the part with the clock, shown during the wait, and gRequestChatOffTime the
  // one shown once it is over. 90 seconds start the clock, while 0 goes straight to the other
  // part.
  gRequestChat->SetActive(seconds >= 1);
  gRequestChatOffTime->SetActive(seconds < 1);
  if (seconds >= 1) countDown2MinutesDonate = Start(CountDownRequest(seconds));
}

Routine ClanChatTab::CountDownRequest(int32_t seconds) {
  // The end of the countdown leaves the same state as an announcement of 0 seconds.
  co_await CountDownFor(seconds, [this](Interval left) { lStatusTimeDonate->SetText(ClockText(left)); });
  gRequestChat->SetActive(false);
  gRequestChatOffTime->SetActive(true);
}

void ClanChatTab::RequestItem() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->ShowSelectCardTypePopup();
}

void ClanChatTab::RequestItemDeactive() { ShowRefusal(ScriptLocalization::msg_request_cooldown_not_over_yet()); }

void ClanChatTab::bShowDonateInfo() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->ShowDonateInfoPopup();
}

void ClanChatTab::bShopClan() {
  SoundManager::PlayClickButton();
  // The shop opens only if the online check passes.
  if (Gates::Online()) PopupManager::Instance()->ShowShopClanPopup();
}

// ---- giving cards

Routine ClanChatTab::Give(std::string chatId, Vec2 from) {
  using Reply = SCDonate;
  constexpr double kLongestWait = 5;
  constexpr Refusal kRefusals[] = {{Reply::NOT_EXIST, ScriptTerms::msg_request_no_longer_available},
                                   {Reply::EXPIRED, ScriptTerms::msg_request_no_longer_available},
                                   {Reply::FULLY, ScriptTerms::msg_request_fully},
                                   {Reply::NOT_ENOUNGH_QUOTA, ScriptTerms::msg_request_not_enough_quota},
                                   {Reply::DUPLICATE, ScriptTerms::msg_request_duplicate}};
  // The tab may be closed or gone when the reply comes, so the callback holds a Ref and checks it.
  // The card is taken off in any case; only the animation needs the tab.
  auto give = [tab = Ref(this), from](const Reply& reply) {
    AddCards(reply.planeId, -1);
    if (tab && tab->isActive()) tab->ShowGiven(reply, from);
  };
  // Held to the end of the routine, so the loading sign stays up during the wait for the order,
  // which has a limit.
  auto loading = ShowLoading();
  co_await Order(CSDonate{.chatId = chatId}, give, kRefusals).Within(kLongestWait);
}

void ClanChatTab::ShowGiven(const SCDonate& reply, Vec2 from) {
  SoundManager::SoundGetCoinBig();
  sGivenCard->SetPicture(TormekMail::GetSpriteName(reply.planeId, 1));
  lIncreaseMedal->SetText('+' + std::to_string(reply.incrementMedal));
  gift->SetActive(true);
  gift->SetPosition(from);
  // The last animation left the gift faded out, so it has to become opaque again.
  gift->Get<Widget>()->SetAlpha(1);
  // Read after SetPosition, which has just changed it: the move below works in local coordinates
  // and ends 130 units higher.
  Vec2 place = gift->localPosition();
  LocalMoveTo(gift, {place.x, place.y + 130}, 1.3f).Ease(Ease::OutQuart).RealTime().OwnedBy(this);
  // The fade begins at 0.9 and takes 0.4, so it ends with the move at 1.3. The gift is hidden only
  // then, ready for the next one.
  FadeTo(gift->Get<Widget>(), 0, 0.4f).Delay(0.9f).RealTime().OwnedBy(this).Then([this] { gift->SetActive(false); });
}
