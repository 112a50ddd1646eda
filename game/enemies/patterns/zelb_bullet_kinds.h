#pragma once
#include <vector>

#include "engine/draw/sprite.h"
#include "engine/world/body.h"
#include "engine/world/collider.h"
#include "game/enemies/patterns/zelb_bullet.h"

// A bullet that is shown and hidden by switching its components, which is cheaper than switching its whole object.
// Components that data doesn't name are found on the object and its descendants.
class ZelbBulletSimpleSprite2d : public ZelbBullet {
 public:
  void OnCreated() override;
  bool isActive() const override { return m_isActive; }
  void SetActive(bool active) override;

  Ref<Body> m_rigidbody2d;
  std::vector<Ref<Collider>> m_collider2ds;
  std::vector<Ref<Sprite>> m_spriteRenderers;
  FIELDS(m_rigidbody2d, m_collider2ds, m_spriteRenderers)

 private:
  bool m_isActive = true;
};

// Makes one bullet a turning star: arms of further bullets about its middle.
class ZelbTentacleBullet : public Behaviour, public ZelbFollower {
 public:
  void OnCreated() override;
  void UpdateRotate(float deltaTime) override;

  Ref<SceneObject> m_centerBullet;  // what the arms are made of
  int m_numOfTentacles = 3, m_numOfBulletsForOneTentacle = 3;
  float m_distanceBetweenBullets = 0.5f;
  bool m_enableCenterBullet = true;
  float m_rotationSpeed = 90;  // degrees a second
  FIELDS(m_centerBullet, m_numOfTentacles, m_numOfBulletsForOneTentacle, m_distanceBetweenBullets, m_enableCenterBullet,
         m_rotationSpeed)

 private:
  Ref<SceneObject> m_rootTransform;
};
