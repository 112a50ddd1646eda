#include "game/samples/bullet_game/game.h"

#include "engine/data/store.h"
#include "engine/input/input.h"
#include "game/enemies/clean_up_zones.h"
#include "game/enemies/patterns/zelb_util.h"

COMPONENT(ZelbScore)
COMPONENT(ZelbGameManager)
COMPONENT(ZelbEmitter)
COMPONENT(ZelbTitle)
COMPONENT(ZelbPlayerBullet)

// ---- the score

void ZelbScore::Initialize() {
  if (m_deleteScore) Store::Delete(HIGH_SCORE_KEY);
  m_score = 0;
  m_highScore = Store::Int(HIGH_SCORE_KEY);
}

void ZelbScore::OnFrame() {
  m_highScore = std::max(m_highScore, m_score);
  m_scoreText->SetText(std::to_string(m_score));
  m_highScoreText->SetText(HIGH_SCORE_TITLE + std::to_string(m_highScore));
}

void ZelbScore::Save() {
  m_highScore = std::max(m_highScore, m_score);  // the last points may have come in this frame
  Store::SetInt(HIGH_SCORE_KEY, m_highScore);
  Store::Save();
  Initialize();
}

// ---- the game

void ZelbGameManager::OnFirstFrame() {
  if (m_goLetterBox) m_goLetterBox->SetActive(!m_scaleToFit);
  if (!m_scaleToFit) return;
  for (auto& border : Scenes::FindAll<DestroyArea>()) border->FitToCamera();
}

void ZelbGameManager::OnFrame() {
  const Touch* finger = Input::Pointer();
  bool tapped = finger && finger->phase == Touch::kBegan;
  if (!IsPlaying() && (ZelbUtil::IsMobilePlatform() ? tapped : Input::KeyPressed("X"))) GameStart();
}

void ZelbGameManager::GameStart() {
  if (m_score) m_score->Initialize();
  if (m_goTitle) m_goTitle->SetActive(false);
  CreatePlayer();
}

void ZelbGameManager::GameOver() {
  if (m_score) m_score->Save();
  m_goTitle ? m_goTitle->SetActive(true) : CreatePlayer();
}

Routine ZelbEmitter::SendWaves() {
  if (m_waves.empty()) co_return;
  m_manager = Scenes::FindFirst<ZelbGameManager>();
  if (!m_manager) co_return;
  for (;; m_currentWave = (m_currentWave + 1) % int(m_waves.size())) {
    while (!m_manager->IsPlaying()) co_await NextFrame();
    Ref<SceneObject> wave = Instantiate(m_waves[size_t(m_currentWave)], {position()}, &object());
    do co_await NextFrame();
    while (wave->childCount() > 0);
    wave->Destroy();
  }
}

void ZelbTitle::OnFirstFrame() { m_startText->SetText(ZelbUtil::IsMobilePlatform() ? TITLE_MOBILE : TITLE_PC); }
