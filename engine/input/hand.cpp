#include "engine/input/hand.h"

#include <sstream>

#include "engine/data/json.h"
#include "engine/input/input.h"
#include "engine/input/target.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/ui/panel.h"

namespace {

constexpr double kTap = 0.05;  // seconds that a tap holds the finger down

}  // namespace

void Hand::Wait(double seconds) {
  for (double left = seconds; left > step_ / 2; left -= step_) engine_.Frame(step_);
}

bool Hand::WaitUntil(const std::function<bool()>& test, double atMost) {
  for (double left = atMost; !test(); left -= step_) {
    if (left <= 0) return false;
    engine_.Frame(step_);
  }
  return true;
}

void Hand::Tap(const std::string& target) { Hold(target, kTap); }

void Hand::Hold(const std::string& target, double seconds) {
  Down(target);
  Wait(seconds);
  Up();
}

void Hand::Drag(const std::string& from, const std::string& to, double seconds) {
  Down(from);
  MoveTo(to, seconds);
  Up();
}

void Hand::Back() {
  Input::Key("Back", true);
  Wait(kTap);
  Input::Key("Back", false);
  Wait(step_);
}

void Hand::Type(const std::string& text) {
  Input::Text(text.c_str());
  Wait(step_);
}

void Hand::Down(const std::string& target) {
  finger_ = Find(target);
  Input::Down(0, finger_);
  Wait(step_);
}

void Hand::MoveTo(const std::string& target, double seconds) {
  Vec2 start = finger_, end = Find(target);
  for (double time = step_; time < seconds; time += step_) {
    Input::Move(0, Lerp(start, end, float(time / seconds)));
    Wait(step_);
  }
  Input::Move(0, finger_ = end);
  Wait(step_);
}

void Hand::Up() {
  Input::Up(0);
  Wait(step_);
}

void Hand::Do(const std::string& order) {
  std::istringstream words(order);
  std::string verb, target, to;
  double seconds = 0;
  words >> verb;
  auto number = [&](double otherwise) { return words >> seconds ? seconds : otherwise; };
  if (verb == "wait") return Wait(number(1));
  if (verb == "up") return Up();
  if (verb == "back") return Back();
  if (verb == "type") return Type(order.substr(std::min(order.size(), verb.size() + 1)));
  words >> target;
  if (verb == "tap") return Tap(target);
  if (verb == "down") return Down(target);
  if (verb == "hold") return Hold(target, number(1));
  if (verb == "move") return MoveTo(target, number(0.3));
  if (verb == "drag" && words >> to) return Drag(target, to, number(0.3));
  throw DataError("no player can \"" + order + '"');
}

Vec2 Hand::Find(const std::string& target) const {
  float x, y;
  char comma;
  std::istringstream point(target);
  if (point >> x >> comma >> y) return Vec2{x, y} * (Screen::Panels().pixelsPerUnit / 100);
  Ref<SceneObject> object = FindTarget(target);
  if (!object || !object->activeInTree()) throw DataError("there is no active object \"" + target + "\" to touch");
  return ViewOf(*object).ToPixels(object->position());
}
