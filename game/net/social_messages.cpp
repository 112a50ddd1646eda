#include "game/net/social_messages.h"

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"

using namespace EventName;

// The mailbox takes "tormek_mail", and game/social/friendship.cpp the answers about friends.
RELAY_MESSAGE(SCMyFriends, LoadProfile::LoadedListFriends)
RELAY_MESSAGE(SCMyRequests, LoadProfile::LoadFriendRequest)
RELAY_MESSAGE(SCMyFollow, LoadProfile::LoadFollow)
RELAY_MESSAGE(SCFriendshipStatus, LoadProfile::LoadFriendshipStatus)
RELAY_MESSAGE(SCPlayerInfo, EventName::Clan::PlayerInfo)
BIND_MESSAGE(SCFriendshipStats)
BIND_MESSAGE(SCFacebookFriends)
BIND_MESSAGE(SCLeaderboard)
BIND_MESSAGE(SCNewMailNotify)
BIND_MESSAGE(SCNewMailNumber)
BIND_MESSAGE(SCAppCenterFriends)
BIND_MESSAGE(SCTranslator)
BIND_MESSAGE(SCPong)
BIND_MESSAGE(SCRankMe)
BIND_MESSAGE(SCRankings)

void SCFriendshipStats::OnData() {
  if (status != SUCCESS || !friendshipStats || code != CachePvp::Code()) return;
  CachePvp::FriendshipStats = *friendshipStats;
  CachePvp::CountFriendsVuro(friendshipStats->numFriendFb);
  Messages::Send(LoadProfile::LoadFriendshipStats);
}

void SCFacebookFriends::OnData() { Messages::Send(LoginFacebook::CheckFriends); }

void SCLeaderboard::OnData() {
  using namespace LoadLeaderboard;
  Log::Info("SCLeaderboard");
  if (!leaderboard) return;
  constexpr MessageType<Mp::Pvp::Leaderboard> kBoards[] = {LoadedWorldRank, LoadedLocalRank, LoadedFacebookRank},
                                              kMegaBoards[] = {LoadedWorldMegaRank, LoadedLocalMegaRank,
                                                               LoadedFacebookMegaRank};
  int32_t type = leaderboard->type;
  if (type < 0 || type > 11) return;
  Messages::Send((type / 3 == 2 ? kMegaBoards : kBoards)[type % 3], *leaderboard);
}

void SCNewMailNotify::OnData() {
  if (int32_t count = CachePvp::NewMailNumber(); count < INT32_MAX) CachePvp::NewMailNumber(count + 1);
}
void SCNewMailNumber::OnData() { CachePvp::NewMailNumber(numMail); }

void SCAppCenterFriends::OnData() { Log::Info("SCAppCenterFriends"); }
void SCTranslator::OnData() {}
void SCPong::OnData() { Log::Info("SCPong: " + message); }
void SCRankMe::OnData() { Log::Info("SCRankMe"); }
void SCRankings::OnData() { Log::Info("SCRankings"); }
