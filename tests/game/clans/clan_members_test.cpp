#include "game/clans/clan_members.h"

#include "game/net/clan_messages.h"
#include "game/state/cache_pvp.h"
#include "tests/scripted_server.h"

namespace {

ClanInfo SampleClan() {
  auto member = [](const char* code, int32_t role) {
    return Mp::Pvp::Player{.code = code, .playerClan = PlayerClan{.type = role}};
  };
  return {.id = 5,
          .name = "Wings",
          .size = 30,
          .totalMember = 4,
          .master = member("m", 2),
          .viceMaster = {member("v", 1)},
          .members = {member("a", 0), member("b", 0)}};
}

// "m:2 v:1 a:0 b:0": everybody with the role in their own record.
std::string Roster(const ClanInfo& clan) {
  std::string roster;
  for (const Mp::Pvp::Player& each : ClanMembers::All(clan)) {
    EXPECT_EQ(ClanMembers::RoleOf(clan, each.code), each.playerClan->type) << each.code;
    roster += (roster.empty() ? "" : " ") + each.code + ':' + std::to_string(each.playerClan->type);
  }
  return roster;
}

TEST(ClanMembersTest, ChangesMoveOnePlayerOrNobody) {
  const struct {
    bool (*change)(ClanInfo&, const std::string&);
    const char *code, *roster;  // none if nothing may change
    int32_t total;
  } cases[] = {{ClanMembers::Promote, "a", "m:2 v:1 a:1 b:0", 4},
               {ClanMembers::Promote, "v", nullptr, 4},
               {ClanMembers::Demote, "v", "m:2 a:0 b:0 v:0", 4},
               {ClanMembers::Demote, "a", nullptr, 4},
               {ClanMembers::HandOver, "b", "b:2 v:1 a:0 m:0", 4},
               {ClanMembers::HandOver, "v", "v:2 a:0 b:0 m:0", 4},
               {ClanMembers::HandOver, "m", nullptr, 4},
               {ClanMembers::HandOver, "x", nullptr, 4},
               {ClanMembers::Kick, "v", "m:2 a:0 b:0", 3},
               {ClanMembers::Kick, "a", "m:2 v:1 b:0", 3},
               {ClanMembers::Kick, "x", nullptr, 4}};
  for (const auto& each : cases) {
    ClanInfo clan = SampleClan();
    EXPECT_EQ(each.change(clan, each.code), each.roster != nullptr) << each.code;
    EXPECT_EQ(Roster(clan), each.roster ? each.roster : Roster(SampleClan()));
    EXPECT_EQ(clan.totalMember, each.total);
  }
}

using MyClanTest = OnlinePlay;

TEST_F(MyClanTest, TellsThePlayersRole) {
  Open("Popups");
  GoOnline();
  const std::pair<const char*, int32_t> roles[] = {
      {"m", CachePvp::CLAN_MASTER}, {"v", CachePvp::CLAN_VICE_MASTER}, {"b", CachePvp::CLAN_MEMBER}};
  for (auto [code, role] : roles) {
    CachePvp::Code(code);
    server.Push(SCMyClan{.info = SampleClan()});
    hand.Wait(0.1);
    EXPECT_EQ(CachePvp::TypeMemberClan, role) << code;
    EXPECT_EQ(CachePvp::clanId, 5);
  }
  server.Push("my_clan", R"({"status": 1})");
  hand.Wait(0.1);
  EXPECT_TRUE(CachePvp::clanInfo) << "a refusal tells nothing";
  server.Push(SCMyClan{});
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::TypeMemberClan, CachePvp::HAS_NO_CLAN);
  EXPECT_FALSE(CachePvp::clanInfo);
}

}  // namespace
