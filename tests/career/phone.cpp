#include "tests/career/phone.h"

#include <stdexcept>

#include "engine/data/random.h"
#include "engine/device/ad_stand_in.h"
#include "engine/input/target.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/ui/panel.h"
#include "engine/ui/pointer.h"
#include "engine/ui/touch.h"

namespace {

constexpr double kPatience = 20, kSettling = 0.6, kSceneOpens = 1.2;  // seconds
constexpr int kMostSteps = 100;
constexpr Rect kScreen{{0, 0}, {720, 1280}};

Ref<TouchArea> AreaOver(const SceneObject& object) {
  Vec2 pixel = ViewOf(object).ToPixels(object.position());
  return kScreen.Contains(pixel) ? Pointer::At(pixel) : nullptr;
}

std::string PointAt(Vec2 pixel) { return std::to_string(pixel.x) + ',' + std::to_string(pixel.y); }

[[noreturn]] void GiveUp(const std::string& goal) {
  std::string text = "waited in vain for " + goal + " in " + Scenes::ActiveName() + ". A finger reaches:";
  for (const Ref<TouchArea>& area : Scenes::FindAll<TouchArea>()) {
    if (AreaOver(area->object()) == area) text += "\n  " + area->object().Path();
  }
  throw std::runtime_error(text);
}

}  // namespace

void Phone::StartGame(DateTime now, uint64_t seed) {
  Engine::Quit();
  engine_.Restart();
  Calendar::Set(now);
  Random::Seed(seed);
  Scenes::Load("LoadStart");
  WaitFor("the start", [] { return Scenes::ActiveName() == "InitScene"; });
  WaitForSceneAfter("InitScene");
}

Ref<SceneObject> Phone::Find(const std::string& target) {
  Ref<SceneObject> object = FindTarget(target);
  return object && object->activeInTree() ? object : nullptr;
}

bool Phone::Reaches(const std::string& target) {
  Ref<SceneObject> object = Find(target);
  Ref<TouchArea> area = object ? AreaOver(*object) : nullptr;
  return area && area->object().Path().starts_with(object->Path());
}

void Phone::Press(const std::string& target) {
  WaitFor("the button " + target, [&] { return Reaches(target); });
  menuHand_.Tap(target);
  Wait(kSettling);
}

void Phone::PressBack() {
  menuHand_.Back();
  Wait(kSettling);
}

void Phone::Swipe(Vec2 from, Vec2 way) {
  menuHand_.Down(PointAt(from));
  menuHand_.MoveTo(PointAt(from + way), 0.3);
  Wait(0.3);  // a finger that rests before it lifts gives no momentum
  menuHand_.Up();
  Wait(kSettling);
}

void Phone::WaitFor(const std::string& what, const std::function<bool()>& happened) {
  if (!menuHand_.WaitUntil(happened, kPatience)) GiveUp(what);
}

void Phone::RepeatUntil(const std::string& goal, const std::function<bool()>& reached,
                        const std::function<void()>& step) {
  for (int steps = 0; !reached(); ++steps) steps < kMostSteps ? step() : GiveUp(goal);
}

void Phone::LeaveBy(const std::string& target) {
  std::string left = Scenes::ActiveName();
  Press(target);
  WaitForSceneAfter(left);
}

void Phone::WaitForSceneAfter(const std::string& left) {
  WaitFor("the next scene", [&] { return Scenes::ActiveName() != left; });
  SitOutAd();
  Wait(kSceneOpens);
}

void Phone::SitOutAd() {
  WaitFor("the end of an ad", [] { return !AdStandIn::Instance()->showing(); });
}
