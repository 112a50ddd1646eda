#pragma once
#include <cstdint>
#include <functional>

class Behaviour;
class SceneObject;

// Runs the program frame by frame. Tests make their own and drive it with a fixed clock.
class Engine {
 public:
  Engine();
  ~Engine();

  // Runs one frame without drawing it. `seconds` is the real time since the last frame.
  void Frame(double seconds);

  // The program goes to the background, or returns.
  void Pause(bool paused);

  // For tests: ends all that runs and begins again without a scene, as a new process would. The saved game stays.
  void Restart(const std::function<void()>& between = {});

  // Hands work over from another thread: it runs at the start of the next frame.
  static void Post(std::function<void()> work);
  // Ends the program after this frame, and calls OnQuit once on the behaviours.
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
