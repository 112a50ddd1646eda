#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace Mp::Pvp {
struct Player;
}

// "120(+20)", the bonus in green. Without one the score stands alone.
std::string ScoreText(int32_t score, int32_t bonus);

// A player in the strip above a match: who it is, the ship, the lives and the score. It belongs on the object of a
// PlayerCard.
class InGamePlayerInfoBar : public Behaviour {
 public:
  int64_t scoreInt = 0;  // the score with its bonus

  void ShowPlayer(const Mp::Pvp::Player& player);
  void ShowScore(int32_t score, int32_t scoreBonus, int32_t life);
  // The last life is gone; the score stands.
  void ShowOut() { ShowScore(score_, scoreBonus_, 0); }
  void ShowLives(int32_t life);
  // The player has left the match.
  void ShowLeft();

  FIELDS(score, ship, lifeIcon, quit)

 private:
  Ref<Label> score;       // missing where only teams have one
  Ref<SceneObject> quit;  // the mark of a player who has left
  Ref<UISprite> ship;
  std::vector<Ref<SceneObject>> lifeIcon;
  int32_t score_ = 0, scoreBonus_ = 0;
};
