#pragma once
#include <array>

#include "game/chat/chat_list.h"

struct ClanDonateData;
struct SCDonate;
struct SCDonateNotify;

// The room of the own clan. Besides what its members say it has their requests for cards and the server's notes. Its
// row draws them: InfiniteItemChatClan, a ChatLine.
class InfiniteListChatClanPopulator : public ChatList {
 public:
  InfiniteListChatClanPopulator();

  // The request for cards in such a line; none if it can't be read.
  static std::optional<ClanDonateData> DonationOf(const Chat& line);

  void OnEnabled() override;
  void OnLateFrame() override;

 protected:
  void OnLoadedChat(const SCClanJoinChat& history) override;
  bool Takes(const Chat& line) const override;
  bool TakesFromHistory(const Chat& line) const override;

 private:
  void OnDonateNotify(const SCDonateNotify& message);
  void OnDonate(const SCDonate& reply);
  static void AnnouncePause(const Chat& line);
  // Counts the requests above and below the window in CachePvp::topChat and bottomChat, and tells the clan's screen.
  void CountHiddenRequests();

  bool isStale_ = false;  // all lines are filled again with the next frame
  // The first and the last line in view, and the number of lines, when it last counted.
  std::array<int, 3> counted_{-1};
};
