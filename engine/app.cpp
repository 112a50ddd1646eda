#include "engine/app.h"

#include <SDL.h>

#include <chrono>
#include <cstdio>
#include <thread>

#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/draw/drawing.h"
#include "engine/draw/window.h"
#include "engine/input/input.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/sound/sounds.h"
#include "engine/ui/text_input.h"

namespace {

using Clock = std::chrono::steady_clock;

// Translates SDL events into touches and keys, and runs the frame loop.
class App {
 public:
  App(const std::string& firstScene, std::function<bool()> mayRest, std::function<bool()> runsWithoutFocus)
      : mayRest_(std::move(mayRest)), runsWithoutFocus_(std::move(runsWithoutFocus)) {
    if (!Scenes::Exists(firstScene)) throw DataError("there is no scene " + firstScene);
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    Window::Open(Program::Mine().title, FittingPlace());
    SDL_StopTextInput();  // until a field has the focus
    Sounds::OpenDevice();
    Store::OnFailure().Add([] {  // the log may be switched off
      std::fprintf(stderr, "Progress can't be saved in %s. Is the disk full?\n", Folders::Data().c_str());
    });
    Scenes::OnLoaded().Add([this](const std::string&) { touched_ = Clock::now(); });
    Scenes::Load(firstScene);
  }
  ~App() { Window::Close(); }

  void Run() {
    last_ = touched_ = Clock::now();
    while (!Engine::Quitting()) {
      SDL_Event event;
      while (StandsStill() ? SDL_WaitEvent(&event) : SDL_PollEvent(&event)) Take(event);
      if (!StandsStill()) NextFrame();
      Show();
      Rest();
      if (IsIdle() && !SDL_PollEvent(nullptr)) Rest();  // half as many frames will do
    }
    Log::Info("Drew " + std::to_string(shown_) + " frames");
  }

 private:
  // Where the window opens: in the shape of a phone, as large as the display allows, in the middle of what panels leave
  // free. The place is that of the frame, whose title bar comes on top of the height.
  static Rect FittingPlace() {
    constexpr Vec2 kPhone{720, 1280}, kFrame{0, 40};
    SDL_Rect free{};
    if (!SDL_InitSubSystem(SDL_INIT_VIDEO)) SDL_GetDisplayUsableBounds(0, &free);
    if (SDL_RectEmpty(&free)) SDL_GetDisplayBounds(0, &free);  // panels between screens can leave nothing
    Vec2 room = Vec2{float(free.w), float(free.h)} - kFrame;
    Vec2 size = kPhone * std::clamp(std::min(room.x / kPhone.x, room.y / kPhone.y), 0.25f, 1.f);
    Vec2 corner = Vec2{float(free.x), float(free.y)} + (room - size) * 0.5f;
    return {corner, corner + size};
  }

  bool StandsStill() const { return paused_ && (hidden_ || !runsWithoutFocus_()); }

  void NextFrame() {
    TypeKeysBehind();
    engine_.Frame(SecondsSinceLast());
    if (Scenes::ActiveName().empty()) throw DataError("the first scene cannot be opened; the lines above say why");
    FollowField();
  }

  // Keeps the system's keyboard or input method at the field with the focus, and away without one.
  void FollowField() {
    const std::optional<Rect> field = TextInput::Place();
    // A screen keyboard that closes can change the window's size, which would break off the touch that left the field.
    // So it stays until that ends, but not while it composes: the next field would get what the last one has kept.
    if (!field && !composes_ && !Input::Touches().empty()) return;
    if (std::exchange(field_, field) == field) return;
    if (!field) {
      keysBehind_.clear();
      Compose("");
      return SDL_StopTextInput();
    }
    const Rect area = Window::FromPixels(*field);
    const Vec2 size = area.Size();
    const SDL_Rect place{int(area.low.x), int(area.low.y), int(size.x), int(size.y)};
    SDL_SetTextInputRect(&place);
    if (SDL_IsTextInputActive()) return;
    SDL_StartTextInput();
    // The last field has kept what was composed in it. Some input methods also deliver that, but only now.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTEDITING_EXT);
  }

  void Show() {
    Drawing::Draw(canvas_);
    shown_ += Window::Show(canvas_);
  }

  double SecondsSinceLast() {
    Clock::time_point now = Clock::now();
    return std::chrono::duration<double>(now - std::exchange(last_, now)).count();
  }

  // Vertical sync normally paces the frames; this caps the rate without it. Where both would wait equally long, only
  // vertical sync does, because two brakes of the same length lose a frame now and then.
  void Rest() {
    constexpr auto kTolerance = std::chrono::milliseconds(2);
    next_ += Clock::duration(std::chrono::seconds(1)) / Window::mostFramesPerSecond();
    const Clock::time_point now = Clock::now();
    if (next_ < now + kTolerance)
      next_ = now;
    else
      std::this_thread::sleep_until(next_);
  }

  // Whether a menu has been open and untouched for so long that whatever its opening or a touch had started, such as a
  // wheel, has ended.
  bool IsIdle() const {
    constexpr auto kLongestShow = std::chrono::seconds(10);
    return Clock::now() - touched_ > kLongestShow && mayRest_();
  }

  void Take(const SDL_Event& event) {
    touched_ = Clock::now();
    switch (event.type) {
      case SDL_QUIT: return Leave();
      case SDL_APP_WILLENTERBACKGROUND: return Hide(true);
      case SDL_APP_DIDENTERFOREGROUND: return Hide(false);
      case SDL_WINDOWEVENT: return TakeWindow(event.window.event);
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) Input::Down(0, At(event.button.x, event.button.y));
        return;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Input::Up(0);
        return;
      case SDL_MOUSEMOTION: return Input::Move(0, At(event.motion.x, event.motion.y));
      case SDL_FINGERDOWN: return Input::Down(Finger(event.tfinger.fingerId), At(event.tfinger));
      case SDL_FINGERMOTION: return Input::Move(Finger(event.tfinger.fingerId), At(event.tfinger));
      case SDL_FINGERUP: return LiftFinger(event.tfinger.fingerId);
      case SDL_KEYDOWN:
      case SDL_KEYUP: return TakeKey(event.key.keysym.sym, event.type == SDL_KEYDOWN);
      case SDL_TEXTINPUT:
        return std::exchange(keyPrints_, false) ? TypeKey(event.text.text) : Input::Text(event.text.text);
      case SDL_TEXTEDITING: return Compose(event.edit.text);
      case SDL_TEXTEDITING_EXT: return Compose(event.editExt.text), SDL_free(event.editExt.text);
    }
  }

  void TakeWindow(int kind) {
    Window::Repaint();
    const bool isResized = kind == SDL_WINDOWEVENT_SIZE_CHANGED;
    if (isResized) {
      LetGo();  // what lay under a finger lies elsewhere now
      Screen::SetPixels(Window::Pixels());
    }
    if (kind == SDL_WINDOWEVENT_MINIMIZED) Hide(true);
    if (kind == SDL_WINDOWEVENT_RESTORED) Hide(false);
    if (kind == SDL_WINDOWEVENT_FOCUS_LOST) Pause(true);
    if (kind == SDL_WINDOWEVENT_FOCUS_GAINED) Pause(false);
    if (!StandsStill() || hidden_) return;
    if (isResized) engine_.Frame(0);  // lays the screen out anew
    Show();                           // no frame follows that would
  }

  void TakeKey(SDL_Keycode key, bool down) {
    bool back = key == SDLK_ESCAPE || key == SDLK_AC_BACK;
    Input::Key(back ? "Back" : SDL_GetKeyName(key), down);
    if (down && key == SDLK_BACKSPACE) TypeKey("\b");
    if (down && (key == SDLK_RETURN || key == SDLK_KP_ENTER)) TypeKey("\n");
    // Whether the next text is this key's own character. Any other text comes from an input method.
    const bool isOnKeypad = key >= SDLK_KP_DIVIDE && key <= SDLK_KP_PERIOD && key != SDLK_KP_ENTER;
    keyPrints_ = down && key >= SDLK_SPACE && (isOnKeypad || !(key & SDLK_SCANCODE_MASK));
  }

  // A key that ends a composition, such as the space after a Korean word, arrives before the last syllable does. Some
  // input methods deliver that syllable before the end of the composition, others after it.
  void TypeKey(const char* text) { composes_ ? void(keysBehind_ += text) : Input::Text(text); }
  void TypeKeysBehind() {
    if (!composes_) Input::Text(std::exchange(keysBehind_, {}).c_str());
  }
  void Compose(const char* text) {
    if (*text) TypeKeysBehind();
    composes_ = *text;
    Input::Compose(text);
  }

  void Pause(bool paused) {
    if (std::exchange(paused_, paused) == paused) return;
    if (paused) LetGo();
    engine_.Pause(paused);
    last_ = Clock::now();
  }

  void Hide(bool hidden) {
    hidden_ = hidden;
    Pause(hidden);
  }

  void Leave() {
    paused_ = false;
    Engine::Quit();
  }

  static Vec2 At(int x, int y) { return Window::ToPixels(Vec2{float(x), float(y)} / Window::Size()); }
  static Vec2 At(const SDL_TouchFingerEvent& finger) { return Window::ToPixels({finger.x, finger.y}); }

  // Maps SDL's arbitrary finger ids to the smallest free finger number.
  int Finger(SDL_FingerID id) {
    auto place = std::find(fingers_.begin(), fingers_.end(), id);
    if (place == fingers_.end()) place = std::find(fingers_.begin(), fingers_.end(), kNone);
    if (place == fingers_.end()) place = fingers_.insert(place, id);
    *place = id;
    return int(place - fingers_.begin());
  }
  void LiftFinger(SDL_FingerID id) {
    int finger = Finger(id);
    Input::Up(finger);
    fingers_[size_t(finger)] = kNone;
  }

  // A touch that the system breaks off, as for a phone call, presses nothing, even if it is reported as lifted later. A
  // mouse button that another window sees released would stay down here.
  void LetGo() {
    Input::Cancel(0);  // the first finger or the mouse
    for (size_t other = 1; other < fingers_.size(); ++other) Input::Cancel(int(other));
    fingers_.clear();
  }

  static constexpr SDL_FingerID kNone = -1;

  Engine engine_;
  Canvas canvas_;
  Clock::time_point last_, next_, touched_;
  std::vector<SDL_FingerID> fingers_;
  std::function<bool()> mayRest_, runsWithoutFocus_;
  std::optional<Rect> field_;
  std::string keysBehind_;
  bool composes_ = false, keyPrints_ = false;
  bool paused_ = false, hidden_ = false;
  int64_t shown_ = 0;
};

}  // namespace

int RunApp(const std::string& firstScene, const std::function<void()>& prepare, std::function<bool()> mayRest,
           std::function<bool()> runsWithoutFocus) try {
  Store::Open(Folders::Data());  // throws before a window opens if the save cannot be used
  App app(firstScene, std::move(mayRest), std::move(runsWithoutFocus));
  prepare();
  app.Run();
  return 0;
} catch (const FolderInUse& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 2;
} catch (const std::exception& error) {
  Log::SetOutput(true);
  Log::Error(error.what());
  return 1;
}
