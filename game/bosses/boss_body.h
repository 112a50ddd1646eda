#pragma once
#include <vector>

#include "engine/data/random.h"
#include "engine/draw/sprite.h"
#include "engine/object/template.h"

// A hole in a boss's hull. It stays hidden until the boss has less than a share of its hit points, and may take a part
// of the body with it.
class BossWound : public Behaviour {
 public:
  float below = 50;       // percent
  Ref<SceneObject> lost;  // breaks off
  FIELDS(below, lost)
};

// All pictures of a boss as one: it flashes and fades as a whole, shows its wounds, burns, and flies apart. This is
// looks only and changes nothing in the fight. Pictures that have a tint of their own, such as glows, are left alone.
class BossBody : public Behaviour, public Tinted {
 public:
  float lean = 0;  // the degrees that it turns into its way for each unit a second that it flies sideways

  void OnCreated() override;
  void OnFrame() override;

  Colour colour() const override { return colour_; }
  void SetColour(Colour colour) override;

  // `share` of the hit points is left. The wounds of a boss that arrives hurt are simply there.
  void ShowDamage(float share, bool isArriving = false);
  void Repair();
  // Shakes, glows and is torn by explosions for so many seconds.
  void Burn(float seconds) { Start(Burning(seconds)); }
  // Copies of its pictures fly off in all directions; they outlive the boss.
  void BreakApart();

  FIELDS(lean, explosion, blast)

 private:
  Routine Burning(float seconds);
  void Explode(Vec2 at);
  void ThrowOff(SceneObject& part, float distance);
  float Between(float low, float high) { return Lerp(low, high, dice_.Share()); }

  Template explosion, blast;  // of a wound; of the whole boss
  float lastX_ = 0;
  std::vector<Ref<Sprite>> sprites_;
  std::vector<Ref<BossWound>> wounds_;
  Colour colour_;
  Dice dice_;
};
