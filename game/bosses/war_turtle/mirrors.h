#pragma once
#include <vector>

#include "engine/draw/animator.h"
#include "engine/draw/particles.h"
#include "game/enemies/patterns/zelb_shot.h"

class MirrorElementControll;

// A group of the War Turtle's mirrors.
class MirrorController : public Behaviour {
 public:
  float timeHideMirror = 0;  // seconds that a mirror stays, unless the boss is in its override
  bool inOverride = false;   // its mirrors stand still and stay until they are told to go

  // Shows the first so many in the next frame.
  void ShowMirror(int number) { Start(ShowInNextFrame(number)); }
  void HideAllMirror();

  FIELDS(mirrorElement, timeHideMirror)

 private:
  Routine ShowInNextFrame(int number);

  std::vector<Ref<MirrorElementControll>> mirrorElement;
};

// A mirror absorbs the player's shots, changes colour as they charge it, and above a charge of 100 fires back. Its
// animator calls the steps.
class MirrorElementControll : public Behaviour {
 public:
  void OnCreated() override { startPosition = object().localPosition(); }
  void OnEnabled() override;

  float Count() const { return count; }
  void SetCount(float value);
  void Flash();
  void StartHideMirrorOverride() { Start(HideMirror(0)); }

  void Mirror_Step1() { ChangeAnimToBlue(); }
  void ChangeAnimToBlue() { Get<Animator>()->SetTrigger("isBlue"); }
  void Shoot();
  void DeActiveShield();

  FIELDS(gun, effect)
  OPERATIONS(Mirror_Step1, ChangeAnimToBlue, Shoot, DeActiveShield)

 private:
  Routine Appear();
  Routine HideMirror(float time);

  Ref<ZelbShotCtrl> gun;
  Ref<Particles> effect;  // for each absorbed shot
  Vec2 startPosition;
  float count = 0;  // the charge
};
