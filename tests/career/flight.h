#pragma once
#include <cmath>

#include "engine/object/ref.h"

namespace Zorvik {
class BaseEnemy;
}
class Phone;

// One go at a level.
struct Flight {
  bool won = false;
  int livesLost = 0;
  double seconds = 0;
  double bossSeconds = 0;  // from the boss's entrance to the end

  // Flies the level that has just opened as the dodging player, until it is won or the last life is lost, or until the
  // boss has withstood so many seconds. Skills are used against crowds, or saved for the boss where one is coming.
  static Flight Fly(Phone& phone, double patienceWithBoss = INFINITY);

  // Missing until it has entered.
  static Ref<Zorvik::BaseEnemy> Boss();
};
