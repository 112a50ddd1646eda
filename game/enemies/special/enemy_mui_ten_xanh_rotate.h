#pragma once
#include "engine/object/behaviour.h"
#include "game/enemies/enemy_part.h"

// Once started, it turns its nose to the player's ship in every frame.
class Enemy_MuiTenXanh_Rotate : public Behaviour, public EnemyPart {
 public:
  enum class TypeEnemyFollow { MuiTenXanh, Boss3 };  // an enemy itself, or a gun of a boss

  TypeEnemyFollow typeEnemyFollow = TypeEnemyFollow::MuiTenXanh;
  bool isStartFollow = false;

  void OnFrame() override;
  void OnNewLife() override { isStartFollow = false; }

  FIELDS(typeEnemyFollow)

 private:
  Ref<SceneObject> player;
};
