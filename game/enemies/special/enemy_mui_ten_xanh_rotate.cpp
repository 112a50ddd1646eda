/*
 * Turns an enemy toward the player, whom it looks up by tag and then keeps in a reference.
 */
#include "game/enemies/special/enemy_mui_ten_xanh_rotate.h"

#include "engine/object/scene.h"

COMPONENT(Enemy_MuiTenXanh_Rotate)

void Enemy_MuiTenXanh_Rotate::OnFrame() {
  if (!isStartFollow) return;
  if (!player) return void(player = Scenes::FindWithTag("player"));
  Vec2 way = player->position() - position();
  if (way != Vec2{}) object().SetAngle(AngleOf(way) + 180);
}
