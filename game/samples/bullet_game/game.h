#pragma once
#include "engine/ui/label.h"
#include "engine/world/collider.h"
#include "game/enemies/patterns/zelb_bullet_kinds.h"

// A small game that shows the shot patterns at work: a title, waves of enemies one after the other, and a high score.

// Counts points, and keeps the highest score.
class ZelbScore : public Behaviour {
 public:
  static constexpr const char *HIGH_SCORE_KEY = "highScoreKey", *HIGH_SCORE_TITLE = "HighScore : ";

  bool m_deleteScore = false;  // forget the saved high score at each start
  Ref<Label> m_scoreText, m_highScoreText;
  int m_score = 0, m_highScore = 0;

  void Initialize();
  void Save();
  void AddPoint(int points) { m_score += points; }

  void OnFirstFrame() override { Initialize(); }
  void OnFrame() override;

  FIELDS(m_deleteScore, m_scoreText, m_highScoreText)
};

// Starts the game at a tap, and shows the title again when it is over. Without a title it never ends.
class ZelbGameManager : public Behaviour {
 public:
  bool m_scaleToFit = false;  // fill the screen, instead of letterboxing
  Template m_playerPrefab;
  Ref<SceneObject> m_goTitle, m_goLetterBox;
  Ref<ZelbScore> m_score;

  bool IsPlaying() const { return !m_goTitle || !m_goTitle->active(); }
  void GameStart();
  void GameOver();
  void CreatePlayer() { Instantiate(m_playerPrefab); }

  void OnFirstFrame() override;
  void OnFrame() override;

  FIELDS(m_scaleToFit, m_playerPrefab, m_goTitle, m_goLetterBox, m_score)
};

// Sends one wave after the other, as long as the game is played. A wave's template holds its enemies as children.
class ZelbEmitter : public Behaviour {
 public:
  std::vector<Template> m_waves;
  int m_currentWave = 0;  // the next one

  void OnFirstFrame() override { Start(SendWaves()); }

  FIELDS(m_waves)

 private:
  Routine SendWaves();
  Ref<ZelbGameManager> m_manager;
};

class ZelbTitle : public Behaviour {
 public:
  static constexpr const char *TITLE_PC = "Press X", *TITLE_MOBILE = "Tap To Start";

  Ref<Label> m_startText;
  void OnFirstFrame() override;
  FIELDS(m_startText)
};

class ZelbPlayerBullet : public ZelbBulletSimpleSprite2d {
 public:
  int m_power = 1;
  FIELDS_AND(ZelbBulletSimpleSprite2d, m_power)
};
