#pragma once
#include <vector>

#include "engine/data/file_of.h"
#include "engine/draw/frames.h"
#include "engine/draw/vary.h"
#include "engine/draw/visual.h"
#include "engine/object/event.h"
#include "engine/world/pool.h"

// One kind of particle within an effect: how many come, when, from where, and what becomes of each. Lengths are world
// units, angles degrees; times are seconds.
struct Emitter {
  Frames picture;  // each particle takes one of them

  // ---- when they come

  float delay = 0;
  float duration = 1;
  bool loop = false;
  float rate = 0;  // a second
  struct Burst {
    float at = 0;
    Range count{1, 1};
    FIELDS(at, count)
  };
  std::vector<Burst> bursts;  // in the order of their times

  // ---- where they start; 0 is the object's up

  float turn = 0, spread = 360;  // the middle and the width of the arc into which they fly
  Range distance;                // from the object, along their way
  Vec2 box;                      // spread over an area of this size instead
  bool local = false;            // they stay with the object as it moves

  // ---- each of them

  Range life{1, 1};
  Range speed;             // below zero they fly inwards
  Range size{0.1f, 0.1f};  // its height
  Range angle;
  Range spin;
  bool along = false;  // its picture's top points where it flies
  Vec2 gravity;
  float drag = 0;
  Ramp<float> grow{1};
  Ramp<Colour> colour{Colour()};

  void ReadJson(const Json& json);
  // The most that can live at once.
  size_t Most() const;

  FIELDS(picture, delay, duration, loop, rate, bursts, turn, spread, distance, box, local, life, speed, size, angle,
         spin, along, gravity, drag, grow, colour)
};

// The look of an effect: the emitters that make it up, drawn in this order. A file under content/particles.
struct ParticleLook {
  static constexpr const char* kFolder = "particles";
  std::vector<Emitter> emitters;

  void ReadJson(const Json& json) { ::ReadJson(json, emitters); }
};

// Fire, smoke, sparks, glitter: many small pictures that come and go by themselves. It plays whenever its object is
// activated, unless data says otherwise, and together with the effects on objects below. In a panel, whose units are a
// hundred times smaller, its object takes the scale 100.
class Particles : public Visual, public Finishing {
 public:
  bool playsAtOnce = true;
  bool realTime = false;
  float speed = 1;
  Colour colour;  // every particle's own is multiplied with it
  // The last particle is gone, here and below, and no more will come.
  Event<> onFinished;

  // From the beginning; those that live on from before stay.
  void Play();
  // No more come; those that live finish their lives.
  void Stop();
  // All vanish.
  void Clear();
  // Lets time pass for it, whatever its clock says.
  void Simulate(float seconds);

  // More may come, or some live, here or below.
  bool isPlaying() const;
  bool loops() const;
  int count() const;
  bool Finished() const override { return !OwnPlaying(); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnAnimation() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override { return bounds_; }

 private:
  struct Particle {
    Vec2 at, velocity;
    float angle, spin, size, age, life;
    const Picture* picture;
  };
  struct Running {
    float clock = 0;  // since its cycle began, below zero while it is delayed
    float due = 0;    // when in this cycle the next one comes
    size_t burst = 0;
    bool ended = true;
    std::vector<Particle> particles;
  };

  void PlayOwn();
  void Advance(float seconds);
  void Move(const Emitter& emitter, std::vector<Particle>& particles, float seconds);
  void Emit(const Emitter& emitter, Running& running, float seconds);
  void Add(const Emitter& emitter, Running& running, float age, float shareOfFrame);
  void Measure();
  bool OwnPlaying() const;

  FileOf<ParticleLook> look;
  std::vector<Running> running_;  // one for each emitter
  Dice dice_;
  Vec2 before_;  // where the object was a frame ago
  Rect bounds_;
  bool told_ = true;  // of its end

  FIELDS_AND(Visual, look, playsAtOnce, realTime, speed, colour, onFinished)
  OPERATIONS(Play, Stop, Clear)
};
