#pragma once
#include "engine/data/colour.h"
#include "engine/object/template.h"
#include "game/frame/singleton.h"

// The effects of a scene: short ones that come from a pool, and objects that are shown for a moment. What a scene
// leaves out is not shown.
class EffectList : public Singleton<EffectList> {
 public:
  // Plays one of them; nothing where the scene has none.
  static Ref<SceneObject> Play(Template EffectList::*effect, Vec2 position);
  // Shows one for some seconds of real time.
  static void Show(Ref<SceneObject> EffectList::*effect, float seconds);
  // The spark of a bullet that hits, at an object that is still there.
  static void Spark(const SceneObject& at, Template EffectList::*effect = &EffectList::enemyTriggerBullet);

  Colour colorEffect{1.5f, 1.5f, 1.5f};   // an enemy lights up when it is hit
  Colour colorHideButton{1, 1, 1, 0.4f};  // a video button that was used up

  Template enemyTriggerBullet, enemyTriggerBulletBurstShot, enemyTriggerBulletLightingBolt, enemyDie, bossDie,
      warningHazzard;
  Template playerTriggerItem, playerTriggerCoin, playerTriggerDiamond, playerTriggerGem, playerTriggerPowerUp,
      playerTriggerSock;
  Template playerDie, playerDieAllLife;  // a life lost; the last one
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
