#pragma once
#include "engine/data/colour.h"
#include "engine/object/template.h"
#include "game/frame/singleton.h"

// The effects of a scene: short pooled ones, and objects that are shown for a moment. An effect that the scene doesn't
// set is skipped.
class EffectList : public Singleton<EffectList> {
 public:
  // Plays one of them; nothing where the scene has none.
  static Ref<SceneObject> Play(Template EffectList::*effect, Vec2 position);
  // Shows one for some seconds of real time.
  static void Show(Ref<SceneObject> EffectList::*effect, float seconds);
  // Plays the spark of a bullet hit at an object's position.
  static void Spark(const SceneObject& at, Template EffectList::*effect = &EffectList::enemyTriggerBullet);

  Colour colorEffect{1.5f, 1.5f, 1.5f};   // the tint of an enemy's hit flash
  Colour colorHideButton{1, 1, 1, 0.4f};  // a video button that was used up

  Template enemyTriggerBullet, enemyTriggerBulletBurstShot, enemyTriggerBulletLightingBolt, enemyDie, bossDie,
      warningHazzard;
  Template playerTriggerItem, playerTriggerCoin, playerTriggerDiamond, playerTriggerGem, playerTriggerPowerUp,
      playerTriggerSock;
  Template playerDie, playerDieAllLife;  // played when a life is lost, and when the last one is
  Template fxBoss2MissileExplosion, fxBoss4SpiderSilk, fxEnemy305Nhangnangluong;
  Template effectSuperBoom;
  Template itemPowerUp;  // the gift that VIPs find at the start of a level
  Ref<SceneObject> fxStartLevel, fxVictory, activeSkillText, warningBoss;

  FIELDS(colorEffect, colorHideButton, enemyTriggerBullet, enemyTriggerBulletBurstShot, enemyTriggerBulletLightingBolt,
         enemyDie, bossDie, warningHazzard, playerTriggerItem, playerTriggerCoin, playerTriggerDiamond,
         playerTriggerGem, playerTriggerPowerUp, playerTriggerSock, playerDie, playerDieAllLife,
         fxBoss2MissileExplosion, fxBoss4SpiderSilk, fxEnemy305Nhangnangluong, effectSuperBoom, itemPowerUp,
         fxStartLevel, fxVictory, activeSkillText, warningBoss)
};
