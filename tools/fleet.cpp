// fleet FILE.png [FAMILY [KIND...]]: draws all ships, wingmen or enemies side by side; see the script tools/fleet.
#include <cstdio>
#include <filesystem>
#include <map>
#include <span>
#include <string>

#include "engine/data/content.h"
#include "engine/draw/camera.h"
#include "engine/draw/line.h"
#include "engine/input/hand.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/ui/panel.h"
#include "engine/world/pool.h"
#include "game/bosses/boss_action.h"
#include "game/bosses/boss_body.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/frame/sky/change_background.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/player/support/wing.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"
#include "tools/campaign.h"
#include "tools/cast.h"
#include "tools/problems.h"
#include "tools/rehearsal.h"
#include "tools/sheet.h"

namespace {

using enum AircraftTypeEnum;
constexpr AircraftTypeEnum kShips[] = {BataFD,    SkyWraith, FuryOfAres, MacBird,
                                       TwilightX, StarBomb,  IceShard,   ThunderBolt};

constexpr int kRanks = 6;

// The middle of the levels that a rank opens.
int LevelAt(int rank) {
  constexpr int kLevelsOfRank = 30;
  return rank * kLevelsOfRank - kLevelsOfRank / 2;
}

// Looks closely at a place, without the skill buttons.
void LookAtShip(Vec2 place, float pixelsPerWorldUnit) {
  MainScene::Instance()->skillControllerScript->object().SetActive(false);
  auto camera = SceneObject::Make("eye")->Add<Camera>();
  camera->SetPosition(place);
  camera->zoom = pixelsPerWorldUnit / Screen::Panels().pixelsPerUnit;
  camera->background = Colour::Hex(0x0b1030);
}

void StartLevel(Hand& hand, const char* scene, AircraftTypeEnum ship, int rank) {
  CacheGame::SetSpaceShipUserSelected(int(ship));
  CacheGame::SetSpaceShipRank(ship, rank);
  CacheGame::SetSpaceShipLevel(ship, LevelAt(rank));
  Scenes::Load(scene);
  hand.Wait(4);
}

bool DrawRanks(const char* file) {
  Sheet sheet(std::size(kShips), kRanks, 180, 330);
  for (int column = 0; AircraftTypeEnum ship : kShips) {
    for (int rank = 1; rank <= kRanks; ++rank) {
      Engine engine;
      Hand hand(engine);
      StartLevel(hand, "Ship", ship, rank);
      LookAtShip({0, -3.3f}, 66);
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

void TakeAlong(CraftEntry craft, int rank, WingmanPosType place = WingmanPosType::LeftWingman) {
  craft.SetRank(Rank(rank));
  craft.SetLevel(LevelAt(rank));
  craft.Equip(place);
}

// Each wingman at each rank, beside changing ships and wings. The ship holds its fire; laser and blade are both on.
bool DrawWingmen(const char* file) {
  const auto wingmen = CraftEntry::All(Card::kWingman), wings = CraftEntry::All(Card::kWing);
  Sheet sheet(wingmen.size(), kRanks, 270, 400);
  for (int column = 0; const CraftEntry& wingman : wingmen) {
    for (int rank = 1; rank <= kRanks; ++rank) {
      Engine engine;
      Hand hand(engine);
      TakeAlong(wingman, rank);
      TakeAlong(wings[size_t(column + rank) % wings.size()], rank);
      StartLevel(hand, "Escort", kShips[size_t(column + rank) % std::size(kShips)], rank);
      AllPlayerManager::LocalPlayer()->Aircraft()->StopShootMainWeapon();
      AllPlayerManager::LocalPlayer()->Aircraft()->StopShootSecondWeapon();
      hand.Wait(0.36);
      LookAtShip({-0.3f, -3.2f}, 62);
      sheet.Add(column, rank - 1);
    }
    ++column;
  }
  return sheet.Save(file);
}

// Each wing's skill, then the guns that pick-ups lend, always with a ship and two wingmen of the highest rank.
bool DrawArsenal(const char* file) {
  const auto wingmen = CraftEntry::All(Card::kWingman), wings = CraftEntry::All(Card::kWing);
  const std::function<void(PlayerInit&)> useWing = [](PlayerInit& player) { player.Wing()->UseActiveSkill(); };
  const std::function<void(PlayerInit&)> weapons[] = {
      useWing, useWing, useWing, [](PlayerInit& player) { player.Aircraft()->ShotHeatMissileGun(); },
      [](PlayerInit& player) { player.Aircraft()->ShotLaserBeam(); }};
  Sheet sheet(std::size(weapons), 2, 396, 704);
  for (size_t column = 0; column < std::size(weapons); ++column) {
    Engine engine;
    Hand hand(engine);
    TakeAlong(wings[column % wings.size()], kRanks);
    TakeAlong(wingmen[column], kRanks);
    TakeAlong(wingmen[(column + 4) % wingmen.size()], kRanks, WingmanPosType::RightWingman);
    StartLevel(hand, "Skirmish", kShips[column], kRanks);
    hand.Wait(3.5);
    weapons[column](*AllPlayerManager::LocalPlayer());
    for (int row = 0; double moment : {0.7, 1.2}) {
      hand.Wait(moment);
      sheet.Add(int(column), row++);
    }
  }
  return sheet.Save(file);
}

// The whole cast at rest, each kind once, at the size it has in the game.
bool DrawEnemies(const char* file) {
  constexpr int kColumns = 7;
  std::vector<CastMember> cast = CastMember::All();
  std::erase_if(cast, [](const CastMember& each) { return std::isdigit(each.name.back()); });
  Sheet sheet(kColumns, int(cast.size()) / kColumns + 1, 240, 260);
  for (int place = 0; CastMember & member : cast) {
    Engine engine;
    Hand hand(engine);
    Scenes::Load("Field");
    hand.Wait(0.1);
    Ref<BaseEnemy> enemy = member.Enter(hand);
    hand.WaitUntil([&] { return enemy->position().y < 5; }, 6);
    auto camera = SceneObject::Make("eye")->Add<Camera>();
    camera->SetPosition(enemy->enemyCollisionBase->position());
    camera->zoom = 88 / Screen::Panels().pixelsPerUnit;
    sheet.Add(place % kColumns, place / kColumns);
    ++place;
  }
  return sheet.Save(file);
}

// A row for each of the named kinds: the screen every 0.7 s from its arrival on, and at last its death.
bool DrawAttacks(const char* file, std::span<char*> kinds) {
  constexpr int kMoments = 10;
  Sheet sheet(kMoments + 1, int(kinds.size()), 180, 320);
  for (int row = 0; const char* kind : kinds) {
    Engine engine;
    Hand hand(engine);
    Scenes::Load("Field");
    hand.Wait(0.1);
    Ref<BaseEnemy> enemy = CastMember::Named(kind).Enter(hand);
    hand.WaitUntil([&] { return enemy->position().y < 4.5f; }, 6);
    for (int column = 0; column < kMoments; ++column) {
      hand.Wait(0.7);
      sheet.Add(column, row);
    }
    if (enemy->isActive()) enemy->enemyCollisionBase->TakeDamage(1'000'000, false);
    hand.Wait(0.25);
    sheet.Add(kMoments, row++);
  }
  return sheet.Save(file);
}

bool DrawBosses(const char* file) {
  constexpr int kColumns = 8;
  std::vector<std::string> bosses = Content::List("templates/bosses", ".json");
  std::erase_if(bosses, [](const std::string& name) { return name.find('/') != name.npos; });
  Sheet sheet(kColumns, 2 * ((int(bosses.size()) + kColumns - 1) / kColumns), 400, 400);
  for (int place = 0; const std::string& name : bosses) {
    Engine engine;
    Hand hand(engine);
    Scenes::Load("Duel");
    hand.Wait(4);
    Scenes::FindWithTag("player")->SetActive(false);
    hand.Wait(1);
    for (auto& panel : Scenes::FindAll<Panel>()) panel->alpha = 0;
    auto camera = SceneObject::Make("eye")->Add<Camera>();
    camera->SetPosition({0, 3});
    camera->zoom = 58 / Screen::Panels().pixelsPerUnit;
    auto boss = Pool::Named("EnemyPool")->Take("bosses/" + name, {{0, 3}})->Get<BaseEnemy>();
    boss->Restart();
    hand.Wait(0.5);
    sheet.Add(place % kColumns, place / kColumns * 2);
    if (auto body = boss->object().GetInChildren<BossBody>()) body->ShowDamage(0.3f);
    boss->enemyCollisionBase->TakeDamage(boss->maxHP * 7 / 10, false);
    for (int frame = 0; frame < 200; ++frame) {
      hand.Wait(1 / 60.0);
      boss->SetPosition({0, 3});
    }
    sheet.Add(place % kColumns, place / kColumns * 2 + 1);
    ++place;
  }
  return sheet.Save(file);
}

// Each boss, the way it came in (white), and where it flew in the next 45 s (mint).
bool DrawTracks(const char* file) {
  constexpr int kColumns = 8, kSpareLives = 99;
  constexpr double kSeconds = 45;
  std::vector<std::string> levels = Content::List("levels", ".txt");
  std::erase_if(levels,
                [](const std::string& name) { return !name.starts_with("Boss") && !name.starts_with("LevelBoss"); });
  Sheet sheet(kColumns, (int(levels.size()) + kColumns - 1) / kColumns, 225, 400);
  for (int place = 0; const std::string& level : levels) {
    Engine engine;
    Hand hand(engine);
    Scenes::Load(level);
    hand.WaitUntil([] { return bool(Scenes::FindFirst<BossAction>()); }, 10);
    AllPlayerManager::LocalPlayer()->ChangeNumberLife(kSpareLives);
    AllPlayerManager::LocalPlayer()->Aircraft()->StopShootMainWeapon();
    auto boss = Scenes::FindFirst<BossAction>();
    const Ref<Path> entrance = boss->pathMover()->currentPath();
    auto draw = [&](Colour colour, const std::function<bool()>& flies) {
      auto line = SceneObject::Make("track")->Add<Line>();
      line->colour = colour;
      line->order = 90;
      for (; flies(); hand.Wait(0.05)) line->points.push_back(boss->position());
    };
    draw(Colour::Hex(0xffffff), [&] { return boss->pathMover()->currentPath() == entrance; });
    draw(Colour::Hex(0x5dffc8), [until = Time::Now() + kSeconds] { return Time::Now() < until; });
    ZelbObjectPool::Instance()->ReleaseAllBullet();
    for (auto& panel : Scenes::FindAll<Panel>()) panel->alpha = 0;
    hand.Wait(0.02);
    sheet.Add(place % kColumns, place / kColumns);
    ++place;
  }
  return sheet.Save(file);
}

// Each world's sky at one moment, behind enemies of every colour and shots of both.
bool DrawSkies(const char* file, double seconds) {
  constexpr int kColumns = 5, kWorlds = Campaign::kWorlds;
  Sheet sheet(kColumns, kWorlds / kColumns, 396, 704);
  for (int world = 0; world < kWorlds; ++world) {
    Engine engine;
    Hand hand(engine);
    Scenes::Load("Readability");
    hand.Wait(0.1);
    Instantiate("skies/world" + std::to_string(world + 1));
    hand.Wait(0.1);
    auto sky = ChangeBackground::Instance();
    sky->SetSpeedMoveBackGround(sky->speedBgReady, sky->speedDecorReady, 0);
    hand.Wait(seconds);
    sheet.Add(world % kColumns, world / kColumns);
  }
  return sheet.Save(file);
}

}  // namespace

int main(int count, char** words) {
  if (count < 2) return std::fprintf(stderr, "which file? For example: tools/fleet ships.png\n"), 1;
  std::string file = std::filesystem::absolute(words[1]);
  PrintOnlyProblems();
  Rehearsal rehearsal;
  std::filesystem::current_path(rehearsal.folder());
  Content::AddFolder(SOURCE_DIR "/tests/content");
  std::string what = count > 2 ? words[2] : "";
  if (what == "enemies" && count > 3) return DrawAttacks(file.c_str(), {words + 3, words + count}) ? 0 : 1;
  if (what == "skies") return DrawSkies(file.c_str(), count > 3 ? std::atof(words[3]) : 5) ? 0 : 1;
  const std::map<std::string, bool (*)(const char*)> families{
      {"", DrawRanks},          {"skills", DrawSkills}, {"wingmen", DrawWingmen}, {"arsenal", DrawArsenal},
      {"enemies", DrawEnemies}, {"bosses", DrawBosses}, {"tracks", DrawTracks}};
  if (!families.contains(what)) return std::fprintf(stderr, "no such family; tools/fleet lists them\n"), 1;
  return families.at(what)(file.c_str()) ? 0 : 1;
}
