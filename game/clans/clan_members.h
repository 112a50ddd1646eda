#pragma once
#include "game/net/records/clan.h"

// The members of a clan and their roles, which are those of CachePvp::TypeMemberClan. The changes repeat in the game's
// record what the server has confirmed. Each returns false, and changes nothing, if this player can't be found.
struct ClanMembers {
  // The master first, then the vice masters, then all others.
  static std::vector<Mp::Pvp::Player> All(const ClanInfo& clan);
  static int32_t RoleOf(const ClanInfo& clan, const std::string& code);
  // Whether the player is the master or a vice master of the own clan.
  static bool IsLeader();

  static bool Promote(ClanInfo& clan, const std::string& code);   // a member becomes a vice master
  static bool Demote(ClanInfo& clan, const std::string& code);    // a vice master becomes a member
  static bool HandOver(ClanInfo& clan, const std::string& code);  // the new master's predecessor becomes a member
  static bool Kick(ClanInfo& clan, const std::string& code);
};
