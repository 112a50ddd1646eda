// The program's loop, with a window that no screen shows.
#include "engine/app.h"

#include <SDL.h>

#include "engine/device/log.h"
#include "engine/draw/window.h"
#include "tests/play.h"
#include "tools/rehearsal.h"

namespace {

TEST(App, PaintsAWindowWithoutFocusWhenItIsUncovered) {
  Rehearsal rehearsal;
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
  Window::Close();
  // The graphics driver stays loaded when a window closes, or what it never frees would be reported as a leak.
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  SDL_GL_LoadLibrary(nullptr);
  auto framesAfter = [](std::initializer_list<int> events) {
    std::string last;
    const int listener = Log::Listen([&](Log::Kind, std::string_view text) { last = text; });
    auto send = [&] {
      for (int kind : events) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = uint8_t(kind);
        SDL_PushEvent(&event);
      }
      SDL_Event quit{.type = SDL_QUIT};
      SDL_PushEvent(&quit);
    };
    EXPECT_EQ(RunApp(
                  "Empty", send, [] { return false; }, [] { return false; }),
              0);
    Log::StopListening(listener);
    int frames = 0;
    EXPECT_EQ(std::sscanf(last.c_str(), "Drew %d frames", &frames), 1) << last;
    return frames;
  };
  const int before = framesAfter({SDL_WINDOWEVENT_FOCUS_LOST});
  EXPECT_EQ(framesAfter({SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_EXPOSED}), before + 1);
  EXPECT_EQ(framesAfter({SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_EXPOSED}), before);
}

}  // namespace
