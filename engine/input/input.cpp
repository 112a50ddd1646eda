#include "engine/input/input.h"

#include <algorithm>
#include <string>

namespace {

Ref<Living> backOwner;
bool backCaptured = false;  // lasts until the key is released, so that the game never sees the rest of that press

struct Happened {
  enum Kind { kDown, kMove, kUp, kCancel, kKeyDown, kKeyUp, kText, kCompose } kind;
  int finger = 0;
  Vec2 position;
  std::string text;
};

std::vector<Happened> waiting;
std::vector<Touch> touches;
Vec2 pointerPosition;
std::vector<std::string> held, pressed;
std::string typed, composed;

bool Contains(const std::vector<std::string>& keys, const char* key) {
  return std::find(keys.begin(), keys.end(), key) != keys.end();
}

Touch* FindTouch(int finger) {
  for (Touch& touch : touches) {
    if (touch.finger == finger) return &touch;
  }
  return nullptr;
}

void MoveTo(Touch& touch, Vec2 position) {
  touch.moved += position - touch.position;
  touch.position = position;
}

// A finger changes phase at most once a frame, so that a quick tap is still seen going down and coming up. Returns
// false when the event must wait for the next frame.
bool ApplyTouch(const Happened& event) {
  Touch* touch = FindTouch(event.finger);
  if (event.kind == Happened::kDown) {
    if (!touch) touches.push_back({event.finger, Touch::kBegan, event.position, {}});
    return !touch || touch->phase < Touch::kEnded;
  }
  if (!touch) {
    // The mouse moves with no button pressed.
    if (event.kind == Happened::kMove && touches.empty()) pointerPosition = event.position;
    return true;
  }
  if (touch->phase == Touch::kBegan || touch->phase >= Touch::kEnded) return false;
  if (event.kind == Happened::kMove) MoveTo(*touch, event.position);
  touch->phase = event.kind == Happened::kMove ? Touch::kMoved
                 : event.kind == Happened::kUp ? Touch::kEnded
                                               : Touch::kCancelled;
  return true;
}

bool Apply(const Happened& event) {
  switch (event.kind) {
    case Happened::kKeyDown:
      if (!Contains(held, event.text.c_str())) {
        held.push_back(event.text);
        pressed.push_back(event.text);
      }
      return true;
    case Happened::kKeyUp:
      if (Contains(pressed, event.text.c_str())) return false;
      std::erase(held, event.text);
      return true;
    case Happened::kText: typed += event.text; return true;
    case Happened::kCompose: composed = event.text; return true;
    default: return ApplyTouch(event);
  }
}

}  // namespace

const std::vector<Touch>& Input::Touches() { return touches; }
const Touch* Input::Pointer() { return touches.empty() ? nullptr : &touches.front(); }
Vec2 Input::PointerPosition() { return pointerPosition; }

bool Input::BackPressed() { return !backCaptured && Contains(pressed, "Back"); }
bool Input::BackHeld() { return !backCaptured && Contains(held, "Back"); }
void Input::CaptureBack(Ref<Living> owner) { backOwner = owner; }
bool Input::CapturedBackPressed() { return backCaptured && Contains(pressed, "Back"); }
bool Input::KeyPressed(const char* key) { return Contains(pressed, key); }
const char* Input::Typed() { return typed.c_str(); }
const std::string& Input::Composed() { return composed; }

void Input::Down(int finger, Vec2 position) { waiting.push_back({Happened::kDown, finger, position, {}}); }
void Input::Move(int finger, Vec2 position) { waiting.push_back({Happened::kMove, finger, position, {}}); }
void Input::Up(int finger) { waiting.push_back({Happened::kUp, finger, {}, {}}); }
void Input::Cancel(int finger) { waiting.push_back({Happened::kCancel, finger, {}, {}}); }
void Input::Key(const char* key, bool down) {
  waiting.push_back({down ? Happened::kKeyDown : Happened::kKeyUp, 0, {}, key});
}
void Input::Text(const char* text) { waiting.push_back({Happened::kText, 0, {}, text}); }
void Input::Compose(const char* text) { waiting.push_back({Happened::kCompose, 0, {}, text}); }

void Input::BeginFrame() {
  backCaptured = backOwner || (backCaptured && Contains(held, "Back"));
  std::erase_if(touches, [](const Touch& touch) { return touch.phase >= Touch::kEnded; });
  for (Touch& touch : touches) {
    touch.phase = Touch::kStill;
    touch.moved = {};
  }
  pressed.clear();
  typed.clear();
  // A postponed event delays only later events of the same finger or key. Typed text never waits, so it keeps its
  // order.
  std::vector<Happened> later;
  for (Happened& event : waiting) {
    bool behind = event.kind < Happened::kText && std::any_of(later.begin(), later.end(), [&](const Happened& other) {
                    return other.finger == event.finger && other.text == event.text;
                  });
    if (behind || !Apply(event)) later.push_back(std::move(event));
  }
  waiting = std::move(later);
  if (!touches.empty()) pointerPosition = touches.front().position;
}

void Input::Reset() {
  waiting.clear();
  touches.clear();
  held.clear();
  pressed.clear();
  typed.clear();
  composed.clear();
  pointerPosition = {};
}
