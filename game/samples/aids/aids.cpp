#include "game/samples/aids/aids.h"

#include <cstdio>

#include "engine/device/log.h"
#include "engine/draw/window.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/ui/root.h"
#include "game/frame/effect_list.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/levels/main_scene.h"
#include "game/player/weapons/bullet_values.h"
#include "game/state/cache_game.h"
#include "game/state/config_tables.h"

COMPONENT(StartPvP)
COMPONENT(Test)
COMPONENT(FPSDisplay)
COMPONENT(TestCheck)

void StartPvP::B_GoToPvP_Click() { Scenes::Load("PVPMain"); }

void StartPvP::B_Add_Gold_Click() {
  CacheGame::SetTotalCoin(2000000, "test", "test");
  CacheGame::SetMaxLevel(GameContext::DIFFICULT_NOMAL, 105);  // the highest of all difficulties follows from it
}

void Test::OnFirstFrame() {
  Log::Info(MonsterConfig::Get(210102).name);
  Log::Info(std::to_string(EquipConfig::Get(601110).boxBonus));
  Log::Info(WriteJson(TestTypesConfig::Get("1").p15).Dump());
  Log::Info(std::to_string(ShopUpgradeConfig::Get("MainWeaponPowerPrice").totalLevel));
}

void FPSDisplay::OnCreated() { Window::SetFrameRate(300, false); }

void FPSDisplay::OnFrame() {
  deltaTime += (Time::RealDelta() - deltaTime) * 0.1f;
  char line[64];
  std::snprintf(line, sizeof line, "%.1f ms (%.0f fps)", deltaTime * 1000, 1 / std::max(deltaTime, 1e-6f));
  Vec2 screen = UIRoot::Size();
  text->SetSize({screen.x, screen.y * 0.02f});
  text->SetFontSize(screen.y * 0.02f);
  text->SetText(line);
}

// ---- the target

void TestCheck::OnEnabled() {
  body_ = Get<Body>();
  collider_ = Get<CircleCollider>();
  isStart = false;
  ExtensionMethods::Delay(*this, 0.35f, [this] { isStart = true; });
  StartDrop();
}

void TestCheck::StartDrop() {
  drop_.Stop();
  drop_ = Start(Drop());
}

Routine TestCheck::Drop() {
  for (isDrop = true; isDrop;) {
    co_await Seconds(1.5f);
    if (isDrop) body_->AddImpulse(Vec2{0, -1.5f} * float(Time::kStep));  // a force acts for one physics step
  }
}

void TestCheck::OnFrame() {
  if (!isStart) return;
  const MainScene& level = *MainScene::Instance();
  if (position().x >= level.posAnchorRight->position().x - 0.5f) Bounce({-1, 0});
  if (position().x <= level.posAnchorLeft->position().x + 0.5f) Bounce({1, 0});
}

// The push leads away from the wall, whichever side the last bullet came from.
void TestCheck::Bounce(Vec2 wallNormal) {
  Vec2 way = -dir.Normalized();
  collider_->SetEnabled(false);
  body_->AddImpulse(Vec2{std::abs(way.x) * wallNormal.x, way.y} * (speed * Time::Delta()));
  ExtensionMethods::Delay(*this, 0.5f, [this] { collider_->SetEnabled(true); });
}

void TestCheck::OnContact(Collider& other) {
  if (other.tag() != "PlayerBullet") return;
  isDrop = false;
  dir = other.position() - position();
  body_->AddImpulse(-dir * (speed * Time::Delta()));
  EffectList::Spark(other.object());
  if (auto bullet = other.Get<BulletPlayerValue>()) bullet->Despawn();
  dropLater_.Stop();
  dropLater_ = ExtensionMethods::Delay(*this, 1, [this] { StartDrop(); });
}
