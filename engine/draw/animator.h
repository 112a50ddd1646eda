#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/file_of.h"
#include "engine/draw/clip.h"
#include "engine/draw/tinted.h"
#include "engine/object/event.h"

// A transition from one state of a controller to another.
struct Passage {
  // "isAngry", "!isAngry", "heat > 40", "heat < 40", "heat = 40"
  struct Condition {
    std::string flag;
    char sign = '!';
    double value = 0;

    bool Holds(double flag) const;
    void ReadJson(const Json& json);
  };

  std::string to;
  std::string on;               // the trigger it waits for
  std::vector<Condition> when;  // all must hold
  bool atEnd = false;           // waits until the state's clip has finished
  float blend = 0.1f;           // seconds in which the old pose fades into the new

  void ReadJson(const Json& json) { ReadKnownFields(json, *this); }
  FIELDS(to, on, when, atEnd, blend)
};

// An animation state machine: a clip for each state, and the transitions between them. A file under content/animators:
//
//   { "start": "idle",
//     "states": {
//       "idle": { "loop": true, "parts": { "gun": { "at": [[0, 0], [1, [0, 0.05]], [2, 0]] } } },
//       "attack": { "parts": { "gun": { "at": [[0, 0], [0.1, [0, -0.1], "OutQuad"], [0.6, 0]] } },
//                   "calls": [{ "at": 0.1, "call": ":Shoot" }], "next": [{ "to": "idle", "atEnd": true }] } },
//     "always": [{ "on": "isAttack1", "to": "attack" }] }
struct AnimatorController {
  static constexpr const char* kFolder = "animators";

  struct State : Clip {
    std::vector<Passage> next;
    size_t firstCall = 0;  // the index of its first call among the calls of all states

    void ReadJson(const Json& json) { ReadKnownFields(json, *this); }
    FIELDS_AND(Clip, next)
  };

  std::string start;
  std::map<std::string, State> states;
  std::vector<Passage> always;  // transitions that apply in every state

  void ReadJson(const Json& json);
  FIELDS(start, states, always)
};

// Animates an object and its parts with a controller. A trigger stays set until a transition consumes it; a flag keeps
// its value. Deactivating the object resets the animator.
class Animator : public Behaviour {
 public:
  float speed = 1;
  bool realTime = false;

  void SetTrigger(std::string name);
  void ResetTrigger(std::string name);
  // Flags are numbers; a set one is 1.
  void SetFlag(const std::string& name, double value) { flags_[name] = value; }
  double Flag(const std::string& name) const;

  // Jumps to the beginning of a state.
  void Play(std::string state);
  // Restarts the current state.
  void Replay();
  // Returns to the initial state, and clears triggers and flags.
  void Reset();
  const std::string& state() const;

  // Switches to another controller and resets. An unknown name is logged and changes nothing.
  void SetController(std::string name);

  void OnCreated() override;
  void OnDisabled() override;
  void OnAnimation() override;

 private:
  using State = AnimatorController::State;

  // A controller whose parts and calls have been resolved to scene objects.
  struct Bound {
    FileOf<AnimatorController> file;
    std::map<std::string, Ref<SceneObject>> parts;
    std::vector<BoundCall> calls;

    void ReadJson(const Json& json);
  };
  struct Part {
    Ref<SceneObject> object;
    Ref<Tinted> picture;
    const Track* track = nullptr;  // the current state's track for this part
    int channels = 0;              // the channels that any state animates
    Vec2 at, scale;                // the rest pose
    float turn;
    Colour colour;
    bool active;
    Pose before, now;
  };

  void FindParts();
  void Rest();
  void Enter(const std::string& state, float blend);
  bool TakePassage(bool ended);
  bool Leads(const Passage& passage, bool ended) const;
  bool CallUntil(float time);
  void Run(float seconds);
  void Show();
  static void Put(Part& part, const Pose& pose);

  Bound controller;
  std::map<std::string, Part> parts_;
  std::map<std::string, double> flags_;
  std::vector<std::string> triggers_;
  const std::pair<const std::string, State>* current_ = nullptr;
  float time_ = 0, blend_ = 0, blended_ = 0;
  size_t nextCall_ = 0;
  int entered_ = 0;  // counts state changes

  FIELDS(controller, speed, realTime)
  OPERATIONS(SetTrigger, ResetTrigger, Play, Replay, Reset, SetController)
};
