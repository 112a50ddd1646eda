/*
 * Turns chat events for one room into lines and decides when the view follows the newest. A
 * history replaces everything and scrolls to the end, while a new message is appended and followed
 * if the reader was near it. With the menu open, a line of another player only sets isBehind_, and
 * closing the menu catches up.
 */
#include "game/chat/chat_list.h"

#include "engine/object/messages.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"

COMPONENT(InfiniteListChatWorldPopulator)
COMPONENT(InfiniteListChatLocalPopulator)

InfiniteListChatWorldPopulator::InfiniteListChatWorldPopulator() : ChatList(CSClanChat::CHAT_WORLD) {}
InfiniteListChatLocalPopulator::InfiniteListChatLocalPopulator() : ChatList(CSClanChat::CHAT_LOCAL) {}

void ChatList::OnCreated() {
  ListOf::OnCreated();
  Ref<ScrollView> view = Get<ScrollView>();
  view->onDrag.Add(this, [this](Vec2) {
    // Dropped before the menu closes, otherwise HideOptionChat would jump to the end against the
    // drag.
    isBehind_ = false;
    HideOptionChat();
  });
  view->onClick.Add(this, [this] { HideOptionChat(); });
}

void ChatList::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadedChat, WhileEnabled(this), &ChatList::OnLoadedChat);
  Messages::Listen(EventName::Clan::InputChatSubmitClan, WhileEnabled(this), &ChatList::OnInputChatSubmit);
}

float ChatList::HeightOf(const Chat& line) const {
  return static_cast<ChatLine&>(ruler()).HeightOf(line, Before(line));
}

// ---- lines

void ChatList::OnLoadedChat(const SCClanJoinChat& history) {
  if (history.type != room_) return;
  std::vector<Chat> lines;
  std::ranges::copy_if(history.histories, std::back_inserter(lines),
                       [this](const Chat& line) { return TakesFromHistory(line); });
  ShowLines(std::move(lines));
  ScrollToEnd();
}

void ChatList::ShowLines(std::vector<Chat> lines) {
  optionsAt_ = -1;
  isBehind_ = false;
  InitTableView(std::move(lines));
}

void ChatList::OnInputChatSubmit(const SCClanChat& message) {
  if (message.chat && message.chat->type == room_ && Takes(*message.chat)) Add(*message.chat);
}

void ChatList::Add(const Chat& line) {
  // Measured before Append changes the extents. Own lines pull the reader along from 0.7 of the
  // way down, those of others only from 0.95.
  bool isNear = FitsWindow() || draggablePanel->dragAmount().y >= (ChatLine::IsOwn(line) ? 0.7f : 0.95f);
  Append({line});
  if (isNear && optionsAt_ >= 0 && !ChatLine::IsOwn(line))
    isBehind_ = true;
  else if (isNear)
    ScrollToEnd();
}

bool ChatList::FitsWindow() const {
  return !draggablePanel ||
         draggablePanel->Get<Panel>()->clipRegion.height >= 0.98f * draggablePanel->bounds().Size().y;
}

// ---- the menu

void ChatList::ShowOptionChat(int dataIndex) {
  int before = std::exchange(optionsAt_, dataIndex);
  if (before >= 0) RefillRecord(before);
  RefillRecord(dataIndex);
}

bool ChatList::HideOptionChat() {
  // The index is reset before the refill, because the row reads optionsAt() to decide whether its
  // menu shows.
  int before = std::exchange(optionsAt_, -1);
  if (before >= 0) RefillRecord(before);
  if (std::exchange(isBehind_, false)) ScrollToEnd();
  return before >= 0;
}
