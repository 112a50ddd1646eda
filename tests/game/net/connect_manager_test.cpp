// The datagrams of a match of two against two: their bytes, who may send them, and what they do in the fight.
#include "game/net/connect_manager.h"

#include "engine/device/log.h"
#include "engine/world/pool.h"
#include "game/frame/const.h"
#include "game/frame/game_context.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/coop_messages.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/state/cache_pvp.h"
#include "tests/game/net/datagrams.h"
#include "tests/scripted_server.h"

namespace {

constexpr int32_t kMe = 100001, kPartner = 100002, kRival = 100003;

class ConnectManagerTest : public OnlinePlay {
 protected:
  void Receive(std::initializer_list<int32_t> numbers) {
    server.PushDatagram(Datagram(numbers));
    hand.Wait(0.05);
  }

  // Level 1 with a partner, and its first enemy.
  Ref<BaseEnemy> MeetEnemy() {
    Log::SetOutput(false);
    GameContext::modeGamePlay = GameContext::ModeGamePlay::PVP2vs2;
    CachePvp::Code(std::to_string(kMe));
    CachePvp::MyTeammateCode = kPartner;
    CachePvp::MyTeamate.data = R"({"selectedShip": 1, "listRankPlane": [1], "listLevelPlane": [1]})";
    Open("Level1");
    ConnectManager::HandShake();
    hand.Wait(3);
    LevelManagerCore::Instance()->NextWave();  // as the match screen does at the start
    Ref<BaseEnemy> enemy;
    hand.WaitUntil(
        [&] {
          for (BaseEnemy& each : LevelManager::aliveEnemy) enemy = &each;
          return bool(enemy);
        },
        10);
    return enemy;
  }
  static bool IsAlive(BaseEnemy& enemy) { return Pool::Named(Const::enemyPoolName)->IsOut(&enemy.object()); }
};

TEST_F(ConnectManagerTest, SendsEachTypeInItsForm) {
  GoOnline();
  EXPECT_EQ(server.TakeDatagrams(), std::vector{std::string("\0\0\0\0\0\1\x86\xa1", 8)}) << "the log-in's handshake";
  const struct {
    int32_t type;
    std::vector<std::string> sent;
  } cases[] = {
      {CachePvp::HANDSHAKE, {}},
      {CachePvp::PLAYER_MOVE, {std::string("\0\0\0\1\0\1\x86\xa1\x3f\xc0\0\0\xc0\0\0\0", 16)}},
      {CachePvp::ENEMY_DIE, {std::string("\0\0\0\2\0\1\x86\xa1\0\x1e\x88\x6b\xff\xff\xff\xfe\0\0\0\0\0\0\0\5", 24)}},
      {CachePvp::ENEMY_HP, {std::string("\0\0\0\3\0\1\x86\xa1\0\x1e\x88\x6b\xff\xff\xff\xfe\0\0\0\5", 20)}},
      {CachePvp::ACTIVE_SKILL, {std::string("\0\0\0\4\0\1\x86\xa1\0\x1e\x88\x6b", 12)}},
      {CachePvp::SCORE, {}},
      {CachePvp::PLAYER_HP, {std::string("\0\0\0\6\0\1\x86\xa1\0\x1e\x88\x6b", 12)}},
      {CachePvp::PLAYER_BULLET, {std::string("\0\0\0\7\0\1\x86\xa1\0\x1e\x88\x6b", 12)}},
      {8, {}},
  };
  for (const auto& [type, sent] : cases) {
    ConnectManager::SendData(type, 1.5f, -2, 9, 2001003, -2, 5);
    EXPECT_EQ(server.TakeDatagrams(), sent) << type;
  }
}

TEST_F(ConnectManagerTest, AppliesOnlyWhatItsSenderMaySend) {
  std::string heard;
  auto note = [&heard](const char* what) {
    return [&heard, what](auto... values) { heard = (what + ... + (' ' + std::to_string(values))); };
  };
  ConnectManager::OnPartnerMoved.Add([&](Vec2 to) { note("moved")(int(to.x), int(to.y)); });
  ConnectManager::OnEnemyDied.Add(note("died"));
  ConnectManager::OnEnemyHit.Add(note("hit"));
  ConnectManager::OnPartnerSkill.Add(note("skill"));
  ConnectManager::OnPartnerPowerUp.Add(note("power"));
  ConnectManager::OnScore.Add(note("score"));
  ConnectManager::OnPlayerDied.Add(note("lost a life"));
  ConnectManager::HandShake();

  const struct {
    int32_t type;
    std::vector<int32_t> fields;
    std::string fromPartner, fromRival;
  } cases[] = {
      {0, {}, "", ""},
      {1, {Bits(2), Bits(-3)}, "moved 2 -3", ""},
      {2, {7, 30, 0, 5}, "died 7", ""},
      {3, {7, 20, 10}, "hit 7 20 10", ""},
      {4, {1}, "skill 1", ""},
      {5, {300, 400}, "score 300 400", "score 300 400"},
      {6, {2}, "lost a life 100002 2", "lost a life 100003 2"},
      {7, {3}, "power 3", ""},
      {8, {1, 1, 1, 1}, "", ""},
      {-1, {1, 1, 1, 1}, "", ""},
  };
  auto hear = [&](const std::string& datagram) {
    heard.clear();
    server.PushDatagram(datagram);
    hand.Wait(0.05);
    return heard;
  };
  for (const auto& [type, fields, fromPartner, fromRival] : cases) {
    CachePvp::MyTeammateCode = kPartner;
    std::string payload;
    for (int32_t field : fields) payload += Datagram({field});
    const std::string whole = Datagram({type, kPartner}) + payload;
    EXPECT_EQ(hear(whole), fromPartner);
    EXPECT_EQ(hear(Datagram({type, kRival}) + payload), fromRival);
    for (size_t size = 0; size < whole.size(); ++size) EXPECT_EQ(hear(whole.substr(0, size)), "") << type;
    CachePvp::MyTeammateCode = 0;
    if (type < 5) EXPECT_EQ(hear(Datagram({type, 0}) + payload), "") << "there is no partner";
  }
}

TEST_F(ConnectManagerTest, AHitOfThePartnerCountsOnceAndTheLastOneKills) {
  Ref<BaseEnemy> enemy = MeetEnemy();
  ASSERT_TRUE(enemy);
  const int32_t uid = enemy->uid;
  enemy->currentHP = 20;
  Receive({CachePvp::ENEMY_HP, kPartner, uid, 30, -5});
  Receive({CachePvp::ENEMY_HP, kPartner, uid, 500, 0});
  EXPECT_EQ(enemy->currentHP, 20) << "reports never heal";
  Receive({CachePvp::ENEMY_HP, kPartner, uid, 10, 10});
  EXPECT_EQ(enemy->currentHP, 10);
  EXPECT_TRUE(IsAlive(*enemy));
  server.TakeDatagrams();
  Receive({CachePvp::ENEMY_HP, kPartner, uid, 0, 10});
  EXPECT_FALSE(IsAlive(*enemy));
  int reports = 0;
  for (const std::string& sent : server.TakeDatagrams())
    reports += sent.starts_with(Datagram({CachePvp::ENEMY_DIE, kMe, uid, enemy->score}));
  EXPECT_EQ(reports, 1);
}

TEST_F(ConnectManagerTest, ReportsReachOnlyTheEnemiesOfThisMatch) {
  Ref<BaseEnemy> enemy = MeetEnemy();
  ASSERT_TRUE(enemy);
  const int32_t uid = std::exchange(enemy->uid, 1);  // as if its pool had lent it out again
  Receive({CachePvp::ENEMY_DIE, kPartner, uid, 10, 0, 0});
  EXPECT_TRUE(IsAlive(*enemy));
  EXPECT_TRUE(CoopEnemies::hashSetIdDieEnemey.contains(uid));

  Receive({CachePvp::PLAYER_MOVE, kPartner, Bits(-1), Bits(1)});
  EXPECT_EQ(AllPlayerManager::Instance()->playerCoop->Aircraft()->position(), (Vec2{-1, 1}));
  server.TakeDatagrams();
  hand.Drag("300,300", "320,300");
  const std::vector<std::string> sent = server.TakeDatagrams();
  EXPECT_TRUE(std::ranges::any_of(sent, [](auto& each) {
    return each.starts_with(Datagram({CachePvp::PLAYER_MOVE, kMe}));
  }));

  Open("Popups");
  Receive({CachePvp::ENEMY_DIE, kPartner, uid, 10, 0, 0});
  Receive({CachePvp::ENEMY_HP, kPartner, uid, 10, 10});
  EXPECT_TRUE(CoopEnemies::hashSetIdDieEnemey.empty() && CoopEnemies::dictionaryCurrentHPEnemy.empty())
      << "a late report must not wait for the next match";
}

TEST_F(ConnectManagerTest, CountsTheMatchesOfADayThatDoNotStartWithinAMinute) {
  const struct {
    int day;  // 0: the match was given up, so there is no room
    double stopAfter;
    int count;
  } cases[] = {{1, 0, 1}, {1, 0, 2}, {1, 59, 2}, {0, 0, 2}, {2, 0, 1}, {2, 0, 2}};
  for (const auto& [day, stopAfter, count] : cases) {
    auto room = std::make_shared<SCCoopPvPRoomInfo>();
    room->timeServer = day * Interval::Days(1).milliseconds;
    CachePvp::coopPvPRoomInfo = day ? room : nullptr;
    ConnectManager::StartCountDown();
    hand.Wait(stopAfter);
    if (stopAfter > 0) ConnectManager::StopCountDown();
    hand.Wait(61 - stopAfter);
    EXPECT_EQ(CachePvp::numberCantConnect(), count) << day;
  }
}

}  // namespace
