/*
 * Keeps the player in one chat room and acts on the server's replies. Enter starts a routine that
 * joins the room and joins again after each login until Leave stops it. Replies are held against
 * type_: a history of another room is dropped, and player data is ignored while in no room.
 */
#include "game/chat/chat_room.h"

#include "game/frame/trimmed.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(ChatRoom)

void ChatRoom::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadChat, WhileEnabled(this), &ChatRoom::OnLoadChat);
  Messages::Listen(EventName::Clan::PlayerInfo, WhileEnabled(this), &ChatRoom::OnPlayerInfo);
}

void ChatRoom::Enter(int32_t type) {
  Leave();
  type_ = type;
  stay_ = Start(Stay());
}

void ChatRoom::Leave() {
  // Stopped first, so that no login can join the room again after the message that leaves it.
  stay_.Stop();
  if (type_ != kNone) CSClanLeaveChat{.type = type_}.Send();
  type_ = kNone;
}

// After a reconnect the server has forgotten who is in the room.
Routine ChatRoom::Stay() {
  // A refusal ends the wait whatever room it names; a success must name this one.
  auto isMine = [room = type_](const SCClanJoinChat& reply) {
    return reply.type == room || reply.status != reply.SUCCESS;
  };
  for (;; co_await NextLogin()) {
    auto mark = ShowLoading(loading);
    auto reply = co_await Ask<SCClanJoinChat>(CSClanJoinChat{.type = type_}, isMine);
    if (reply && reply->status != reply->SUCCESS) ShowRefusal(ScriptLocalization::msg_load_chat_history_error());
  }
}

void ChatRoom::OnLoadChat(const SCClanJoinChat& history) {
  if (history.type == type_) Messages::Send(EventName::Clan::LoadedChat, history);
}

bool ChatRoom::Say(const std::string& text) {
  const std::string words(Trimmed(text));
  if (type_ == kNone || words.empty() || !Gates::Online()) return false;
  CSClanChat(type_, words).Send();
  return true;
}

void ChatRoom::OnPlayerInfo(const SCPlayerInfo& reply) {
  if (type_ == kNone || reply.status != reply.SUCCESS || !reply.player) return;
  PopupManager& popups = *PopupManager::Instance();
  // Set by ChatLine before its request, so the latest tap decides how an answer is used.
  if (!CachePvp::isInvite) {
    if (!popups.IsProfilePopupActive()) popups.ShowProfilePopup(*reply.player);
  } else if (reply.player->playerClan) {
    ShowRefusal(ScriptLocalization::title_player_already_in_a_team(), kShortToast);
  } else {
    // The routine takes its own copy of the code, since it can outlive the reply.
    Start(Invite(reply.player->code));
  }
}

Routine ChatRoom::Invite(std::string code) {
  constexpr Refusal kRefusals[] = {{SCClanInvitation::UNAUTHORITY, ScriptTerms::msg_permission_error}};
  auto invited = [](const SCClanInvitation&) {
    ShowSuccess(ScriptLocalization::msg_you_have_invited_to_friend(), kShortToast);
  };
  co_await Order(CSClanInvitation{.member = code}, invited, kRefusals, kShortToast);
}
