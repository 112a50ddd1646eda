#include "game/clans/clan_chat_list.h"

#include "engine/object/messages.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"
#include "game/state/state_change.h"

COMPONENT(InfiniteListChatClanPopulator)

InfiniteListChatClanPopulator::InfiniteListChatClanPopulator() : ChatList(CSClanChat::CHAT_CLAN) {}

std::optional<ClanDonateData> InfiniteListChatClanPopulator::DonationOf(const Chat& line) {
  try {
    ClanDonateData donation;
    return DictionaryUtils::Decode(donation, Json::Parse(line.content));
  } catch (const DataError&) {
    return {};
  }
}

void InfiniteListChatClanPopulator::OnEnabled() {
  ChatList::OnEnabled();
  Messages::Listen(EventName::Clan::DonateNotify, WhileEnabled(this), &InfiniteListChatClanPopulator::OnDonateNotify);
  Messages::Listen(EventName::Clan::SCDonate, WhileEnabled(this), &InfiniteListChatClanPopulator::OnDonate);
  // Requests show how many cards the player has.
  StateChange::Told.Add(WhileEnabled(this), [this](const StateChange& change) { isStale_ |= !change.card.empty(); });
}

bool InfiniteListChatClanPopulator::Takes(const Chat& line) const {
  return line.contentType != Chat::CONTENT_TYPE_DONATE || DonationOf(line);
}

// A request that has got all its cards leaves the history.
bool InfiniteListChatClanPopulator::TakesFromHistory(const Chat& line) const {
  if (line.contentType != Chat::CONTENT_TYPE_DONATE) return true;
  auto donation = DonationOf(line);
  return donation && donation->received != donation->maxCanReceive;
}

void InfiniteListChatClanPopulator::OnLoadedChat(const SCClanJoinChat& history) {
  if (history.type != CSClanChat::CHAT_CLAN) return;
  // The player may ask for cards again at once, unless their last request says otherwise.
  Messages::Send(EventName::Clan::ShowButtonRequestChat, 0);
  for (const Chat& line : history.histories) AnnouncePause(line);
  ChatList::OnLoadedChat(history);
  counted_ = {-1};  // the screen has forgotten the counts
}

// Tells the clan's screen how long the player has to wait after a request of their own.
void InfiniteListChatClanPopulator::AnnouncePause(const Chat& line) {
  if (line.contentType != Chat::CONTENT_TYPE_DONATE || !ChatLine::IsOwn(line)) return;
  auto donation = DonationOf(line);
  if (!donation) return;
  int64_t seconds = std::clamp<int64_t>(donation->remainTime, 0, INT32_MAX);
  Messages::Send(EventName::Clan::ShowButtonRequestChat, int32_t(seconds));
}

void InfiniteListChatClanPopulator::OnDonateNotify(const SCDonateNotify& message) {
  if (!message.data || !Takes(*message.data)) return;
  AnnouncePause(*message.data);
  if (message.action == SCDonateNotify::ACTION_INSERT) return Add(*message.data);
  if (message.action != SCDonateNotify::ACTION_UPDATE && message.action != SCDonateNotify::ACTION_DELETE) return;
  Chat line = *message.data;
  line.isDeleted = message.action == SCDonateNotify::ACTION_DELETE;
  Replace(line);
}

// The state of a request says that the player has given a card, which the line itself tells only with its next update.
void InfiniteListChatClanPopulator::OnDonate(const SCDonate& reply) {
  if (reply.status != reply.SUCCESS) return;
  dictionaryType[reply.chatId] = 1;
  isStale_ = true;
}

void InfiniteListChatClanPopulator::OnLateFrame() {
  if (std::exchange(isStale_, false)) Refill();
  ChatList::OnLateFrame();
  if (!draggablePanel) return;  // no history has arrived yet
  std::array<int, 3> view{scrollCursor(), LastInView(), int(originalData.size())};
  if (std::exchange(counted_, view) != view) CountHiddenRequests();
}

void InfiniteListChatClanPopulator::CountHiddenRequests() {
  auto [first, last, count] = counted_;
  auto requests = [this](int from, int to) {
    return int32_t(std::count_if(originalData.begin() + from, originalData.begin() + to,
                                 [](const Chat& line) { return line.contentType == Chat::CONTENT_TYPE_DONATE; }));
  };
  CachePvp::topChat = requests(0, first);
  CachePvp::bottomChat = requests(std::min(last + 1, count), count);
  Messages::Send(EventName::Clan::ChangeTopChat);
  Messages::Send(EventName::Clan::ChangeBottomChat);
}
