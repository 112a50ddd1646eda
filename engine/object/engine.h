#pragma once
#include <cstdint>
#include <functional>

class Behaviour;
class SceneObject;

// The whole running program, one frame after the other. Tests make one of their own and drive it with a fixed clock.
class Engine {
 public:
  Engine();
  ~Engine();

  // Everything that happens in one frame, apart from drawing it; seconds of real time since the last one.
  void Frame(double seconds);

  // The program goes to the background, or returns.
  void Pause(bool paused);

  // For tests: ends all that runs and begins again without a scene, as a new process would. The saved game stays.
  void Restart(const std::function<void()>& between = {});

  // Hands work over from another thread: it runs at the start of the next frame.
  static void Post(std::function<void()> work);
  // The program ends after this frame; behaviours are told once.
  static void Quit();
  static bool Quitting();

 private:
  friend class Behaviour;
  friend class SceneObject;

  static void Begin();
  static void End();
  template <class Call>
  static void Run(uint32_t answer, Call call);
  static void RunPosted();
  static void RunFirstFrames();
  static void RunSteps();
  static void Join(Behaviour& behaviour);
  static void Leave(Behaviour& behaviour);
  static void Bury(SceneObject* object);
  static void Bury(Behaviour* behaviour);
  static void FreeTheDead();
};
