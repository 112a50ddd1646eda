// Opens screens in the real program, with software drawing, and leaves them alone. It prints how much processor time
// they take, compared with a fight, and fails when one exceeds its limit.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>

#include "engine/app.h"
#include "engine/data/content.h"
#include "engine/device/log.h"
#include "engine/net/network.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/start/direct_start.h"
#include "tools/prepared_save.h"
#include "tools/rehearsal.h"

namespace {

PopupManagerPelar& Popups() { return *PopupManagerPelar::Instance(); }

struct Scenario {
  const char* name;
  const char* scene;
  double limit;  // the largest share of a fight's processor time
  void (*open)() = [] {};
};

constexpr Scenario kFight{"a fight", "Level20", 1};
constexpr Scenario kMenus[] = {{"the settings", "Home", 0.1, [] { Popups().ShowSettingPopup(); }},
                               {"the shop", "Home", 0.1, [] { Popups().ShowShopPopup(); }},
                               {"the quests", "Home", 0.1, [] { Popups().ShowQAPopup(); }},
                               {"the home screen", "Home", 0.5},
                               {"the map", "SelectLevel", 2 / 3.}};

bool InMenu() { return !MainScene::Instance(); }

// Opens a screen, measures it, and ends the program.
class Visitor : public Behaviour {
 public:
  static inline Scenario scenario = kFight;
  static inline double secondsOfEach = 0;  // processor seconds for each second at full speed

  void OnFirstFrame() override { Start(Visit()); }
  // Keeps the ship alive.
  void OnFrame() override {
    if (!InMenu()) AllPlayerManager::LocalPlayer()->Aircraft()->aircraftIsReloading = true;
  }

 private:
  static double Processor() { return double(std::clock()) / CLOCKS_PER_SEC; }

  Routine Visit() {
    co_await RealSeconds(1);
    scenario.open();
    co_await RealSeconds(11);  // until the menu counts as untouched
    const double processor = Processor(), time = Time::Real();
    const long frame = Time::Frame();
    co_await RealSeconds(6);
    // A busy or slow machine loses frames, and each of them would have cost as much.
    const double frames = double(Time::Frame() - frame), wanted = InMenu() ? 30 : 60;
    secondsOfEach = (Processor() - processor) / frames * std::max(frames / (Time::Real() - time), wanted);
    Engine::Quit();
  }
};
COMPONENT(Visitor)

double Measure(const Scenario& scenario) {
  Rehearsal rehearsal;
  Visitor::scenario = scenario;
  const int code = RunApp(
      scenario.scene,
      [&] {
        PreparedSave::Load("veteran");
        SelectLevelOfScene(scenario.scene);
        Scenes::OnLoaded().Add([](const std::string&) { SceneObject::Make("visitor")->Add<Visitor>(); });
      },
      InMenu, [] { return true; });
  if (code) std::exit(code);
  return Visitor::secondsOfEach;
}

}  // namespace

int main() {
  setenv("SDL_VIDEODRIVER", "offscreen", true);
  setenv("SDL_AUDIODRIVER", "dummy", true);
  setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);
  Log::SetOutput(false);
  Network::Use(&Network::Offline());
  Content::AddFolder(TESTS_DIR "/content");  // its prepared saved games
  const double fight = Measure(kFight);
  std::printf("a fight, drawn by software: %.0f %% of a core\n", fight * 100);
  bool isLight = true;
  for (const Scenario& menu : kMenus) {
    const double share = Measure(menu) / fight;
    std::printf("%s, untouched: %.0f %% of that, at most %.0f %%\n", menu.name, share * 100, menu.limit * 100);
    isLight &= share <= menu.limit;
  }
  return !isLight;
}
