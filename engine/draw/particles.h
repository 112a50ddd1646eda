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
  Frames picture;  // each particle picks one of these

  // ---- timing

  float delay = 0;
  float duration = 1;
  bool loop = false;
  float rate = 0;  // particles a second
  struct Burst {
    float at = 0;
    Range count{1, 1};
    FIELDS(at, count)
  };
  std::vector<Burst> bursts;  // in the order of their times

  // ---- where they start; 0 is the object's up

  float turn = 0, spread = 360;  // the direction and the width of the arc into which particles fly
  Range distance;                // start distance from the object, along the direction of flight
  Vec2 box;                      // spread over an area of this size instead
  bool local = false;            // particles move with the object

  // ---- each of them

  Range life{1, 1};
  Range speed;             // a negative speed flies inwards
  Range size{0.1f, 0.1f};  // a particle's height
  Range angle;
  Range spin;
  bool along = false;  // turns each picture's top towards its direction of flight
  Vec2 gravity;
  float drag = 0;
  Ramp<float> grow{1};
  Ramp<Colour> colour{Colour()};

  void ReadJson(const Json& json);
  // The most particles that can be alive at once.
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

// A particle effect: fire, smoke, sparks, glitter. It plays whenever its object is activated, unless data says
// otherwise, together with the effects on child objects. Inside a panel, whose units are a hundred times smaller, give
// its object the scale 100.
class Particles : public Visual, public Finishing {
 public:
  bool playsAtOnce = true;
  bool realTime = false;
  float speed = 1;
  Colour colour;  // multiplies every particle's colour
  // Raised when this effect and its children have no particles left and will emit no more.
  Event<> onFinished;

  // Restarts emission; particles that are still alive stay.
  void Play();
  // Stops emission; living particles finish their lives.
  void Stop();
  // Removes all particles.
  void Clear();
  // Advances the effect by this time, ignoring its clock.
  void Simulate(float seconds);

  // Whether this effect or a child is still emitting or has living particles.
  bool isPlaying() const;
  bool loops() const;
  int count() const;
  bool Finished() const override { return !OwnPlaying(); }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnAnimation() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override;

 private:
  struct Particle {
    Vec2 at, velocity;
    float angle, spin, size, age, life;
    const Picture* picture;
  };
  struct Running {
    float clock = 0;  // seconds since its cycle began; negative during the delay
    float due = 0;    // when in this cycle the next particle is emitted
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
  bool told_ = true;  // onFinished has been raised

  FIELDS_AND(Visual, look, playsAtOnce, realTime, speed, colour, onFinished)
  OPERATIONS(Play, Stop, Clear)
};
