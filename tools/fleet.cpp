// fleet FILE.png [skills|enemies]: draws all ships or enemies side by side; see the script tools/fleet.
#include <cstdio>
#include <filesystem>
#include <string>

#include "engine/data/content.h"
#include "engine/draw/camera.h"
#include "engine/input/hand.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/world/pool.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/state/cache_game.h"
#include "tools/rehearsal.h"
#include "tools/sheet.h"

namespace {

using enum AircraftTypeEnum;
constexpr AircraftTypeEnum kShips[] = {BataFD,    SkyWraith, FuryOfAres, MacBird,
                                       TwilightX, StarBomb,  IceShard,   ThunderBolt};

void StartLevel(Hand& hand, const char* scene, AircraftTypeEnum ship, int rank) {
  constexpr int kLevelsOfRank = 30;
  CacheGame::SetSpaceShipUserSelected(int(ship));
  CacheGame::SetSpaceShipRank(ship, rank);
  CacheGame::SetSpaceShipLevel(ship, rank * kLevelsOfRank - kLevelsOfRank / 2);
  Scenes::Load(scene);
  hand.Wait(4);
}

bool DrawRanks(const char* file) {
  constexpr int kRanks = 6;
  Sheet sheet(std::size(kShips), kRanks, 180, 330);
  for (int column = 0; AircraftTypeEnum ship : kShips) {
    for (int rank = 1; rank <= kRanks; ++rank) {
      Engine engine;
      Hand hand(engine);
      StartLevel(hand, "Ship", ship, rank);
      MainScene::Instance()->skillControllerScript->object().SetActive(false);
      auto camera = SceneObject::Make("eye")->Add<Camera>();
      camera->SetPosition({0, -3.3f});
      camera->zoom = 66 / Screen::Panels().pixelsPerUnit;
      camera->background = Colour::Hex(0x0b1030);
      sheet.Add(column, rank - 1);
    }
    ++column;
  }
  return sheet.Save(file);
}

bool DrawSkills(const char* file) {
  Sheet sheet(std::size(kShips), 3, 324, 576);
  for (int column = 0; AircraftTypeEnum ship : kShips) {
    Engine engine;
    Hand hand(engine);
    StartLevel(hand, "Skirmish", ship, 4);
    hand.Wait(3.5);
    MainScene::Instance()->skillControllerScript->BtnUseSkill();
    for (int row = 0; double moment : {0.6, 1.2, 1.2}) {
      hand.Wait(moment);
      sheet.Add(column, row++);
    }
    ++column;
  }
  return sheet.Save(file);
}

bool DrawEnemies(const char* file) {
  constexpr const char* kEnemies[] = {"mite", "ray", "racer", "dart",    "crab", "spider",
                                      "bomb", "saw", "lens",  "bastion", "hulk", "tyrant"};
  constexpr double kMoments[] = {0.3, 0.3, 0.5, 0.6, 0.8};
  Sheet sheet(std::size(kEnemies), 9, 200, 330);
  for (int column = 0; const char* kind : kEnemies) {
    Engine engine;
    Hand hand(engine);
    Scenes::Load("Field");
    hand.Wait(0.1);
    auto camera = SceneObject::Make("eye")->Add<Camera>();
    camera->SetPosition({0, 0.8f});
    camera->zoom = 50 / Screen::Panels().pixelsPerUnit;
    auto enemy = Pool::Named("EnemyPool")->Take(std::string("enemies/") + kind, {{0, 2.4f}})->Get<EnemyAction2017>();
    enemy->Restart();
    int row = 0;
    hand.Wait(0.4);
    sheet.Add(column, row++);
    enemy->Shoot();
    for (double moment : kMoments) {
      hand.Wait(moment);
      sheet.Add(column, row++);
    }
    enemy->enemyCollisionBase->TakeDamage(enemy->maxHP / 3, false);
    sheet.Add(column, row++);
    enemy->enemyCollisionBase->TakeDamage(enemy->maxHP, false);
    hand.Wait(0.1);
    sheet.Add(column, row++);
    hand.Wait(0.25);
    sheet.Add(column++, row);
  }
  return sheet.Save(file);
}

}  // namespace

int main(int count, char** words) {
  if (count < 2) return std::fprintf(stderr, "which file? For example: tools/fleet ships.png\n"), 1;
  std::string file = std::filesystem::absolute(words[1]);
  Rehearsal rehearsal;
  std::filesystem::current_path(rehearsal.folder());
  Content::AddFolder(SOURCE_DIR "/tests/content");
  std::string what = count > 2 ? words[2] : "";
  return (what == "skills" ? DrawSkills : what == "enemies" ? DrawEnemies : DrawRanks)(file.c_str()) ? 0 : 1;
}
