/*
 * Returns bullets to their pool at the edges of the play area. The single zones look up a bullet's
 * tag in a table, while the border of five boxes goes by object name or tag and reacts either to
 * leaving the centre box or to entering an outer one.
 */
#include "game/enemies/clean_up_zones.h"

#include "engine/draw/camera.h"
#include "game/enemies/contact_table.h"

COMPONENT(DeadZoneBullet)
COMPONENT(DestroyArea)

namespace {

using enum Outcome;

// DeadZoneBullet asks only whether a cell is empty, so an empty cell lets the bullet pass.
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

std::vector<Ref<BoxCollider>> DestroyArea::Boxes() const {
  auto boxes = object().GetAll<BoxCollider>();
  // The callers go by position in the list, so any other number of boxes makes them do nothing.
  if (boxes.size() != 5) boxes.clear();
  return boxes;
}

void DestroyArea::OnFirstFrame() {
  auto boxes = Boxes();
  // With the centre box in use only the first box is enabled, otherwise all but the first.
  for (auto& box : boxes) box->SetEnabled(m_useCenterCollider == (box == boxes.front()));
}

void DestroyArea::FitToCamera() {
  // Doubling the upper corner gives the full size of a view centred on the origin: {3, 5} becomes
  // {6.5, 10.5} with the margin.
  Vec2 size = Camera::MainView().Area().high * 2 + Vec2{0.5f, 0.5f};
  // With that size the side boxes are 10.5 wide and centred 8.5 from the middle, so their inner
  // edge lies at 3.25, exactly where the centre box ends.
  Vec2 beside{size.y, size.y}, offset{(size.x + size.y) / 2, 0};  // as high as the view, so that nothing slips by
  const struct {
    Vec2 size, offset;
  } fits[] = {{size, {}}, {size, {0, size.y}}, {size, {0, -size.y}}, {beside, offset}, {beside, -offset}};
  auto boxes = Boxes();
  for (size_t i = 0; i < boxes.size(); ++i) boxes[i]->size = fits[i].size, boxes[i]->offset = fits[i].offset;
}

void DestroyArea::OnContact(Collider& other) {
  if (!m_useCenterCollider) HitCheck(other);
}

void DestroyArea::OnContactEnd(Collider& other) {
  if (m_useCenterCollider) HitCheck(other);
}

void DestroyArea::HitCheck(const Collider& colTrans) {
  const std::string& name = colTrans.object().name();
  // Matches any part of the name, so a name with something added to it still counts.
  bool named = name.find("EnemyBullet") != name.npos || name.find("PlayerBullet") != name.npos;
  if (named || LeavesWithArea(colTrans.tag())) GiveBackBullet(colTrans);
}
