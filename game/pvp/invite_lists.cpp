#include "game/pvp/invite_lists.h"

#include "game/frame/sound_manager.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/social/player_card.h"
#include "game/state/cache_pvp.h"

COMPONENT(InfiniteListInviteFriends)
COMPONENT(InfiniteListInviteClan2v2)
COMPONENT(InfiniteItemInviteFriends)

void InviteList::OnClick(const Mp::Pvp::Player& player) {
  SoundManager::PlayClickButton();
  CachePvp::Opponent = player;
  Refill();
}

void InviteList::ClearChoice() {
  CachePvp::Opponent.reset();
  Refill();
}

void InfiniteListInviteFriends::OnEnabled() {
  Messages::Listen(EventName::LoadProfile::LoadedListFriends, WhileEnabled(this), [this](const SCMyFriends& reply) {
    if (reply.status == SCMessage::SUCCESS && !reply.players.empty()) InitTableView(reply.players);
  });
}

void InfiniteListInviteClan2v2::OnEnabled() {
  Messages::Listen(EventName::Clan::ClanMember, WhileEnabled(this),
                   [this](const SCClanMember& reply) { InitTableView(reply.members); });
}

void InfiniteItemInviteFriends::SetData(const Mp::Pvp::Player& player) {
  Get<PlayerCard>()->Show(player);
  sBigFrame->SetActive(CachePvp::Opponent && CachePvp::Opponent->code == player.code);
}
