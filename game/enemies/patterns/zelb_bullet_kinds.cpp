#include "game/enemies/patterns/zelb_bullet_kinds.h"

#include "engine/device/log.h"

COMPONENT(ZelbBulletSimpleSprite2d)
COMPONENT(ZelbTentacleBullet)

// ---- bullets that switch only their components

void ZelbBulletSimpleSprite2d::OnCreated() {
  ZelbBullet::OnCreated();
  if (!m_rigidbody2d) m_rigidbody2d = Get<Body>();
  if (m_collider2ds.empty()) m_collider2ds = object().GetAll<Collider>();
  if (m_spriteRenderers.empty()) m_spriteRenderers = object().GetAll<Sprite>();
}

void ZelbBulletSimpleSprite2d::SetActive(bool active) {
  m_isActive = active;
  if (active) ZelbBullet::SetActive(true);  // in case someone switched off the whole object
  if (m_rigidbody2d) m_rigidbody2d->SetEnabled(active);
  for (auto& each : m_collider2ds) each->SetEnabled(active);
  for (auto& each : m_spriteRenderers) each->SetEnabled(active);
}

// ---- rotating bullet arms

void ZelbTentacleBullet::OnCreated() {
  m_rootTransform = SceneObject::Make("Root", &object());
  if (m_numOfTentacles < 2) return Log::Error("NumOfTentacles need 2 or more.");
  Template arm = Template::CopyOf(*m_centerBullet);
  for (int tentacle = 0; tentacle < m_numOfTentacles; ++tentacle) {
    Vec2 way = UpAt(360.f / float(m_numOfTentacles) * float(tentacle));
    for (int i = 1; i <= m_numOfBulletsForOneTentacle; ++i) {
      Ref<SceneObject> bullet = Instantiate(arm, m_rootTransform);
      bullet->SetLocalPosition(m_centerBullet->localPosition() + way * (m_distanceBetweenBullets * float(i)));
    }
  }
  m_centerBullet->SetActive(m_enableCenterBullet);
}

void ZelbTentacleBullet::UpdateRotate(float deltaTime) {
  m_rootTransform->SetAngle(m_rootTransform->angle() + m_rotationSpeed * deltaTime);
}
