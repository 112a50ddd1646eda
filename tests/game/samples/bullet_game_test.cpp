// The bullet-pattern game.
#include "engine/data/store.h"
#include "engine/device/log.h"
#include "game/samples/bullet_game/ships.h"
#include "tests/game/samples/pilot.h"
#include "tests/play.h"

namespace {

class BulletGame : public Play {
 protected:
  static ZelbGameManager& Manager() { return *Scenes::FindFirst<ZelbGameManager>(); }
  static ZelbScore& Score() { return *Scenes::FindFirst<ZelbScore>(); }
  static std::string Text(const char* label) { return Score().object().FindPart<Label>(label)->text(); }
  static Ref<SceneObject> Ship() { return Scenes::FindWithTag("Player"); }
  static std::string Wave() {
    auto wave = Scenes::FindFirst<ZelbEmitter>()->object().child(0);
    return wave ? wave->name().str() : "";
  }
};

TEST_F(BulletGame, GoesFromTheTitleThroughItsWavesToAHighScore) {
  Open("KitBulletGame");
  EXPECT_EQ(Scenes::FindFirst<ZelbTitle>()->m_startText->text(), "Tap To Start");
  hand.Wait(2);
  EXPECT_FALSE(Manager().IsPlaying());
  hand.Tap("360,640");
  EXPECT_TRUE(Manager().IsPlaying());

  std::vector<std::string> waves;
  auto next = [&] {
    if (waves.empty() || (Wave() != waves.back() && !Wave().empty())) waves.push_back(Wave());
    return waves.size() == 4;
  };
  Pilot pilot(hand, Ship());
  EXPECT_TRUE(pilot.PlayUntil(next, 180));
  EXPECT_EQ(waves, std::vector<std::string>({"wave1", "wave2", "wave3", "wave1"}));
  int score = Score().m_score;
  EXPECT_GE(score, 1700);
  EXPECT_EQ(Text("m_scoreText"), std::to_string(score));
  EXPECT_EQ(Text("m_highScoreText"), "HighScore : " + std::to_string(score));

  EXPECT_TRUE(hand.WaitUntil([] { return !Manager().IsPlaying(); }, 60)) << "an idle ship survives";
  const Rect view = Camera::MainView().Area().Widened(1);
  for (auto& bullet : Scenes::FindAll<ZelbBullet>())
    EXPECT_TRUE(!bullet->shooting() || view.Contains(bullet->position()));
  score = Score().m_highScore;
  hand.Wait(0.1);
  EXPECT_EQ(Text("m_scoreText"), "0");
  Restart(Crash, "KitBulletGame");
  EXPECT_EQ(Text("m_highScoreText"), "HighScore : " + std::to_string(score));
}

// However many contacts come in one step.
TEST_F(BulletGame, ShipsDieOnce) {
  Open("KitBulletGame");
  hand.Tap("360,640");
  hand.Wait(0.5);
  auto enemy = Scenes::FindFirst<ZelbEnemy>();
  enemy->m_hp = 2, enemy->m_point = 7;
  for (int i = 0; i < 5; ++i) ZelbObjectPool::Instance()->GetBullet("bullet_game/player_shot", enemy->position());
  hand.Wait(0.1);
  EXPECT_FALSE(enemy);
  EXPECT_EQ(Score().m_score, 7);

  int games = 0;
  Manager().m_goTitle = {};  // without a title each game over brings a new ship at once
  auto ship = Ship();
  for (int i = 0; i < 5; ++i) ZelbObjectPool::Instance()->GetBullet("bullet_game/orb", ship->position());
  hand.Wait(0.04);
  EXPECT_FALSE(ship);
  for (auto& each : Scenes::FindAll<ZelbPlayer>()) games += bool(each);
  EXPECT_EQ(games, 1);
}

}  // namespace
