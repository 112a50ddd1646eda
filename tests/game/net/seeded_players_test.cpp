// The players who live in the stand-in server, as another player sees them over the wire.

#include <set>

#include "game/net/dictionary_utils.h"
#include "game/net/pvp_util.h"
#include "game/net/records/player.h"
#include "game/state/player_data_util.h"
#include "tests/other_player.h"
#include "tests/play.h"
#include "tools/stand_in.h"

namespace {

using Mp::Pvp::Player;

Player ReadPlayer(const Json& json) {
  Player player;
  return DictionaryUtils::Decode(player, json);
}

class SeededPlayers : public Play {
 protected:
  Json Board(int type) { return other.Ask("leaderboard", R"({"type": )" + std::to_string(type) + "}"); }
  void Report(const std::string& fields) {
    other.Ask("update_player", R"({"player": {"code": ")" + other.code + "\", " + fields + "}}");
  }

  StandIn server;
  OtherPlayer other;
};

TEST_F(SeededPlayers, FillTwelveBoardsBestFirst) {
  Report(R"("name": "Newcomer", "levelValue": 50120001000001000, "data": "{}")");
  other.Ask("facebook_friends", R"({"facebookIds": "[\"9020000004\", \"9020000007\"]"})");
  auto value = [](int board, const Player& player) -> int64_t {
    if (board == 0) return player.playerLevel->elo;
    if (board == 1) return player.levelValue;
    if (board == 2) return player.megaPlayerLevel->elo;
    return player.pvP2vs2SeasonData ? player.pvP2vs2SeasonData->score : 0;
  };
  for (int type = 0; type < 12; ++type) {
    Json reply = Board(type);
    EXPECT_EQ(reply["leaderboard"]["type"].Int(), type);
    EXPECT_LT(reply.Dump(0).size(), 1'000'000u);
    std::vector<Player> players;
    for (const Json& each : reply["leaderboard"]["topRanking"].Items()) players.push_back(ReadPlayer(each));
    EXPECT_EQ(players.size(), (std::vector<size_t>{100, 35, 3}[size_t(type % 3)])) << type;
    for (size_t i = 0; i < players.size(); ++i) {
      EXPECT_EQ(players[i].ranking, int(i + 1));
      if (i > 0) EXPECT_GE(value(type / 3, players[i - 1]), value(type / 3, players[i])) << type << ": " << i;
    }
    Player own = ReadPlayer(reply["leaderboard"]["player"]);
    EXPECT_EQ(own.code, other.code);
    if (size_t(own.ranking) <= players.size()) EXPECT_EQ(players[size_t(own.ranking - 1)].code, other.code) << type;
    if (type == 4) EXPECT_GT(own.ranking, 10) << "where the progress puts them";
    if (type == 4) EXPECT_LT(own.ranking, 25);
  }
  EXPECT_EQ(Board(12)["status"].Int(), 1);
}

TEST_F(SeededPlayers, HaveASnapshotThatAgreesWithTheirProgress) {
  std::set<std::string> medals, chests;
  std::set<int32_t> vips;
  for (int number = 1; number <= 144; ++number) {
    Json reply = other.Ask("player_info", R"({"code": ")" + std::to_string(20000000 + number) + "\"}");
    Player player = ReadPlayer(reply["player"]);
    auto profile = PlayerDataUtil::StringToObject(player.data);
    PlayerDataUtil::Check(profile);
    auto groups = PvpUtil::LevelValueDecode(player.levelValue);
    const PlayerProfileData::List* stars[] = {&profile.starsNormal, &profile.starsHard, &profile.starsHell};
    for (size_t mode = 0; mode < 3; ++mode) {
      EXPECT_EQ(profile.currentLevel3Mode[mode], groups[2 * mode]) << player.code;
      EXPECT_EQ(std::count(stars[mode]->begin(), stars[mode]->end(), 1), groups[2 * mode + 1]) << player.code;
      EXPECT_EQ(stars[mode]->size(), size_t(3 * groups[2 * mode])) << player.code;
    }
    EXPECT_EQ(profile.listAirCraft.at(size_t(profile.selectedShip - 1)), 1) << player.code;
    medals.insert(player.playerLevel->code);
    vips.insert(CachePvp::GetVipFromVipPoint(player.vip));
    if (player.pvP2vs2SeasonData) chests.insert(*player.pvP2vs2SeasonData->chestName);
  }
  EXPECT_EQ(medals.size(), 8u);
  EXPECT_EQ(chests.size(), 5u);
  EXPECT_EQ(vips.size(), 16u);
}

TEST_F(SeededPlayers, AreLookedUpLikeAccounts) {
  Report(R"("name": "Newcomer", "data": "{}")");
  Json own = other.Ask("player_info", R"({"code": ")" + other.code + "\"}");
  EXPECT_EQ(own["player"]["name"].Text(), "Newcomer");
  EXPECT_EQ(own["player"]["offline"], Json(false));
  EXPECT_TRUE(own["player"]["playerClan"].IsNull()) << "an empty one would make a member";
  Json nobody = other.Ask("player_info", R"({"code": "1"})");
  EXPECT_EQ(nobody["status"].Int(), 0);
  EXPECT_TRUE(nobody["player"].IsNull());
}

TEST_F(SeededPlayers, HavePictures) {
  auto request = server.Get("http://localhost:9988/graph/9020000001/picture?type=small&width=135&height=135");
  EXPECT_EQ(request->Poll()->body.substr(1, 3), "PNG");
}

// A game handles its reply before the news that the request has caused.
TEST_F(SeededPlayers, NewsFollowTheReply) {
  other.Ask("stats_friendship", R"({"code": "20000001"})");
  other.TakeHeard();
  other.Ask("facebook_friends", R"({"facebookIds": "[\"9020000004\"]"})");
  std::string events;
  for (const auto& [event, fields] : other.TakeHeard()) events += event + ' ';
  EXPECT_EQ(events, "facebook_friends stats_friendship ");
}

}  // namespace
