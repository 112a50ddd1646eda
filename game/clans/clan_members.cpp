#include "game/clans/clan_members.h"

#include <algorithm>

#include "game/state/cache_pvp.h"

namespace {

using Mp::Pvp::Player;

// Takes the player with this code out of a group.
std::optional<Player> TakeMember(std::vector<Player>& group, const std::string& code) {
  auto found = std::ranges::find(group, code, &Player::code);
  if (found == group.end()) return {};
  Player member = std::move(*found);
  group.erase(found);
  return member;
}

Player WithRole(Player member, int32_t role) {
  if (!member.playerClan) member.playerClan.emplace();
  member.playerClan->type = role;
  return member;
}

bool MoveMember(std::vector<Player>& from, std::vector<Player>& to, const std::string& code, int32_t role) {
  std::optional<Player> member = TakeMember(from, code);
  if (member) to.push_back(WithRole(std::move(*member), role));
  return bool(member);
}

}  // namespace

std::vector<Player> ClanMembers::All(const ClanInfo& clan) {
  std::vector<Player> all;
  if (clan.master) all.push_back(*clan.master);
  for (const auto* group : {&clan.viceMaster, &clan.members}) all.insert(all.end(), group->begin(), group->end());
  return all;
}

int32_t ClanMembers::RoleOf(const ClanInfo& clan, const std::string& code) {
  if (clan.master && clan.master->code == code) return CachePvp::CLAN_MASTER;
  bool isVice = std::ranges::find(clan.viceMaster, code, &Player::code) != clan.viceMaster.end();
  return isVice ? CachePvp::CLAN_VICE_MASTER : CachePvp::CLAN_MEMBER;
}

bool ClanMembers::IsLeader() { return CachePvp::TypeMemberClan >= CachePvp::CLAN_VICE_MASTER; }

bool ClanMembers::Promote(ClanInfo& clan, const std::string& code) {
  return MoveMember(clan.members, clan.viceMaster, code, CachePvp::CLAN_VICE_MASTER);
}

bool ClanMembers::Demote(ClanInfo& clan, const std::string& code) {
  return MoveMember(clan.viceMaster, clan.members, code, CachePvp::CLAN_MEMBER);
}

bool ClanMembers::HandOver(ClanInfo& clan, const std::string& code) {
  std::optional<Player> heir = TakeMember(clan.members, code);
  if (!heir) heir = TakeMember(clan.viceMaster, code);
  if (!heir) return false;
  if (clan.master) clan.members.push_back(WithRole(std::move(*clan.master), CachePvp::CLAN_MEMBER));
  clan.master = WithRole(std::move(*heir), CachePvp::CLAN_MASTER);
  return true;
}

bool ClanMembers::Kick(ClanInfo& clan, const std::string& code) {
  bool kicked = TakeMember(clan.viceMaster, code) || TakeMember(clan.members, code);
  if (kicked) clan.totalMember = std::max(clan.totalMember, 1) - 1;
  return kicked;
}
