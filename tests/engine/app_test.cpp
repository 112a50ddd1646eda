// The program's loop, with a window that no screen shows.
#include "engine/app.h"

#include <SDL.h>

#include "engine/device/log.h"
#include "engine/draw/window.h"
#include "engine/input/input.h"
#include "engine/object/template.h"
#include "engine/ui/text_input.h"
#include "tests/play.h"
#include "tools/rehearsal.h"

namespace {

class App : public testing::Test {
 protected:
  App() {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    Window::Close();
    // The graphics driver stays loaded when a window closes, or what it never frees would be reported as a leak.
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_GL_LoadLibrary(nullptr);
  }
  static void Run(const std::function<void()>& prepare) {
    auto no = [] { return false; };
    EXPECT_EQ(RunApp("Empty", prepare, no, no), 0);
  }
  static void Send(SDL_Event event) { SDL_PushEvent(&event); }
  static SDL_Event OfWindow(int kind) {
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = uint8_t(kind);
    return event;
  }
  static SDL_Event OfText(uint32_t type, const char* words) {
    SDL_Event event{.type = type};
    SDL_strlcpy(type == SDL_TEXTINPUT ? event.text.text : event.edit.text, words, SDL_TEXTINPUTEVENT_TEXT_SIZE);
    return event;
  }

  static Ref<TextInput> FieldWithFocus() {
    auto field =
        Instantiate(Template::FromData(Json::Parse(R"({"name": "field", "TextInput": {}})")))->Get<TextInput>();
    field->Select(true);
    return field;
  }

  Rehearsal rehearsal;
};

TEST_F(App, PaintsAWindowWithoutFocusWhenItIsUncovered) {
  auto framesAfter = [](std::initializer_list<int> events) {
    std::string last;
    const int listener = Log::Listen([&](Log::Kind, std::string_view text) { last = text; });
    Run([&] {
      for (int kind : events) Send(OfWindow(kind));
      Send({.type = SDL_QUIT});
    });
    Log::StopListening(listener);
    int frames = 0;
    EXPECT_EQ(std::sscanf(last.c_str(), "Drew %d frames", &frames), 1) << last;
    return frames;
  };
  const int before = framesAfter({SDL_WINDOWEVENT_FOCUS_LOST});
  EXPECT_EQ(framesAfter({SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_EXPOSED}), before + 1);
  EXPECT_EQ(framesAfter({SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_EXPOSED}), before);
}

TEST_F(App, BreaksATouchOffWhenACallOrAnotherWindowComesOrItsOwnChangesSize) {
  SDL_Event press{.type = SDL_MOUSEBUTTONDOWN};
  press.button.button = SDL_BUTTON_LEFT;
  const std::vector<SDL_Event> finger{{.type = SDL_FINGERDOWN},
                                      {.type = SDL_APP_WILLENTERBACKGROUND},
                                      {.type = SDL_APP_DIDENTERFOREGROUND},
                                      {.type = SDL_FINGERUP}};
  const std::vector<SDL_Event> mouse{press, OfWindow(SDL_WINDOWEVENT_FOCUS_LOST),
                                     OfWindow(SDL_WINDOWEVENT_FOCUS_GAINED)};
  const std::vector<SDL_Event> resized{press, OfWindow(SDL_WINDOWEVENT_SIZE_CHANGED)};
  for (const auto& events : {finger, mouse, resized}) {
    std::vector<Touch::Phase> phases;
    int frames = 0;
    std::function<void()> note = [&] {
      for (const Touch& touch : Input::Touches()) phases.push_back(touch.phase);
      ++frames < 5 ? Engine::Post(note) : Engine::Quit();
    };
    Run([&] {
      for (const SDL_Event& event : events) Send(event);
      Engine::Post(note);
    });
    EXPECT_EQ(phases, (std::vector{Touch::kBegan, Touch::kCancelled}));
  }
}

// A Korean input method lets the space and the enter key through before it delivers the syllable that they complete.
TEST_F(App, TypesAKeyAfterTheSyllableThatItCompletes) {
  auto key = [](SDL_Keycode code) {
    SDL_Event event{.type = SDL_KEYDOWN};
    event.key.keysym.sym = code;
    return event;
  };
  for (bool endsFirst : {false, true}) {  // fcitx ends the composition after the syllable, ibus before it
    auto complete = [&](const char* syllable) {
      if (endsFirst) Send(OfText(SDL_TEXTEDITING, ""));
      Send(OfText(SDL_TEXTINPUT, syllable));
      Send(OfText(SDL_TEXTEDITING, ""));
    };
    std::string typed;
    Run([&] {
      for (const SDL_Event& event : {OfText(SDL_TEXTEDITING, "글"), key(SDLK_SPACE), OfText(SDL_TEXTINPUT, " "),
                                     key(SDLK_KP_PLUS), OfText(SDL_TEXTINPUT, "+")})
        Send(event);
      complete("글");
      Send(OfText(SDL_TEXTEDITING, "말"));
      Send(key(SDLK_RETURN));
      complete("말");
      Engine::Post([&] {
        typed = Input::Typed();
        Engine::Quit();
      });
    });
    EXPECT_EQ(typed, "글 +말\n") << endsFirst;
  }
}

// ibus delivers what was being composed when a field lost the focus, but only once another field has it.
TEST_F(App, KeepsWhatWasComposedInOneFieldOutOfTheNext) {
  Ref<TextInput> field;
  std::string value = "?";
  int frame = 0;
  std::function<void()> next = [&] {
    ++frame < 4 ? Engine::Post(next) : Engine::Quit();
    if (frame == 2) {  // the first one opens the scene
      field = FieldWithFocus();
      Send(OfText(SDL_TEXTINPUT, "글"));
    }
    if (frame == 4) value = field->value();
  };
  Run([&] { Engine::Post(next); });
  EXPECT_EQ(value, "");
}

// A screen keyboard that closes can change the window's size, and that would break off a tap on "Send".
TEST_F(App, KeepsTheKeyboardUntilTheTouchThatLeavesAFieldEnds) {
  Ref<TextInput> field;
  std::vector<bool> hasFocus, hasKeyboard;
  int frame = 0;
  std::function<void()> next = [&] {
    ++frame < 9 ? Engine::Post(next) : Engine::Quit();
    if (frame == 2) field = FieldWithFocus();
    if (frame == 3) Send({.type = SDL_FINGERDOWN});
    if (frame == 6) Send({.type = SDL_FINGERUP});
    if (frame % 3) return;
    hasFocus.push_back(field && field->selected());
    hasKeyboard.push_back(SDL_IsTextInputActive());
  };
  Run([&] { Engine::Post(next); });
  EXPECT_EQ(hasFocus, (std::vector{true, false, false}));
  EXPECT_EQ(hasKeyboard, (std::vector{true, true, false}));
}

}  // namespace
