#include "game/enemies/clean_up_zones.h"

#include "game/enemies/contact_table.h"

COMPONENT(DeadZoneBullet)
COMPONENT(DestroyArea)

namespace {

using enum Outcome;

const ContactTable& ContactsWithZones() {
  // clang-format off
  static const ContactTable table({
      // tag                       left or right  top
      {"PlayerBullet",             {GiveBack},    {GiveBack}},
      {"PlayerBulletHoming",       {GiveBack},    {GiveBack}},
      {"PlayerBulletWindSlash",    {},            {GiveBack}},
      {"PlayerBulletIceShard",     {},            {GiveBack}},
      {"PlayerBulletBurstShot",    {},            {GiveBack}},
      {"PlayerBulletStarbomb",     {},            {GiveBack}},
      {"PlayerBulletChainsaw",     {},            {GiveBack}},
      {"BulletItem",               {GiveBack},    {GiveBack}},
      {"EnemyBullet",              {GiveBack},    {GiveBack}},
      {"BulletBoss7_Stone",        {GiveBack},    {GiveBack}},
  });
  // clang-format on
  return table;
}

// The tags of the bullets that a DestroyArea releases, whatever their object's name.
bool LeavesWithArea(Name tag) {
  static const Name tags[] = {"PlayerBullet",        "EnemyBullet",           "PlayerBulletWindSlash",
                              "PlayerBulletHoming",  "PlayerBulletBurstShot", "PlayerBulletStarbomb",
                              "PlayerBulletChainsaw"};
  return std::find(std::begin(tags), std::end(tags), tag) != std::end(tags);
}

}  // namespace

void DeadZoneBullet::OnContact(Collider& other) {
  if (!ContactsWithZones().Of(other.tag(), typeZone == TypeZone::LeftRight).empty()) GiveBackBullet(other);
}

void DestroyArea::OnFirstFrame() {
  auto boxes = object().GetAll<BoxCollider>();
  if (boxes.size() != 5) return;
  for (auto& box : boxes) box->SetEnabled(m_useCenterCollider == (box == boxes.front()));
}

void DestroyArea::OnContact(Collider& other) {
  if (!m_useCenterCollider) HitCheck(other);
}

void DestroyArea::OnContactEnd(Collider& other) {
  if (m_useCenterCollider) HitCheck(other);
}

void DestroyArea::HitCheck(const Collider& colTrans) {
  const std::string& name = colTrans.object().name();
  bool named = name.find("EnemyBullet") != name.npos || name.find("PlayerBullet") != name.npos;
  if (named || LeavesWithArea(colTrans.tag())) GiveBackBullet(colTrans);
}
