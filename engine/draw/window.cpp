#include "engine/draw/window.h"

#include <GLES3/gl3.h>
#include <png.h>
#include <SDL.h>

#include <algorithm>
#include <memory>

#include "engine/draw/drawing.h"
#include "engine/draw/pages.h"
#include "engine/draw/painter.h"
#include "engine/draw/shown_frame.h"

namespace {

// Width divided by height. Levels and screens are laid out for shapes between these two.
constexpr float kWidestShape = 3.f / 4, kNarrowestShape = 9.f / 21;

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
std::unique_ptr<Painter> painter;
ShownFrame shown;
int mostFrames = 60;
bool synchronised = true;

void Need(bool done, const char* what) {
  if (!done) throw DataError(std::string(what) + ": " + SDL_GetError());
}

void Open(const char* title, Rect place, uint32_t flags) {
  Need(!SDL_InitSubSystem(SDL_INIT_VIDEO), "no graphics");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  Vec2 size = place.Size();
  window =
      SDL_CreateWindow(title, int(place.low.x), int(place.low.y), int(size.x), int(size.y), flags | SDL_WINDOW_OPENGL);
  Need(window, "no window");
  context = SDL_GL_CreateContext(window);
  Need(context, "no OpenGL ES 3");
  SDL_GL_SetSwapInterval(synchronised);
  painter = std::make_unique<Painter>();
}

Vec2 DrawableSize() {
  int width, height;
  SDL_GL_GetDrawableSize(window, &width, &height);
  return {float(width), float(height)};
}

bool IsOffscreen() { return std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen"; }

Colour Background() {
  Ref<Camera> camera = Camera::Main();
  return camera ? camera->background : Camera().background;
}

// An offscreen framebuffer, to draw into instead of the window.
class Target {
 public:
  Target(int width, int height) : width_(width), height_(height) {
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &window_);
    glGenFramebuffers(1, &frame_);
    glGenRenderbuffers(1, &colours_);
    glBindRenderbuffer(GL_RENDERBUFFER, colours_);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, frame_);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colours_);
  }
  ~Target() {
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(window_));
    glDeleteFramebuffers(1, &frame_);
    glDeleteRenderbuffers(1, &colours_);
  }
  // Reads the pixels, bottom row first.
  std::vector<uint32_t> Read() const {
    std::vector<uint32_t> pixels(size_t(width_) * height_);
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    return pixels;
  }

 private:
  int width_, height_, window_ = 0;
  GLuint frame_ = 0, colours_ = 0;
};

// Takes the bottom row first.
void SavePng(const std::string& path, const std::vector<uint32_t>& pixels, int width, int height) {
  std::vector<uint8_t> colours(pixels.size() * 3);
  const auto* from = reinterpret_cast<const uint8_t*>(pixels.data());
  for (size_t i = 0; i < pixels.size(); ++i) std::copy_n(from + 4 * i, 3, &colours[3 * i]);
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = png_uint_32(width), image.height = png_uint_32(height);
  image.format = PNG_FORMAT_RGB;
  if (!png_image_write_to_file(&image, path.c_str(), false, colours.data(), -3 * width, nullptr))
    throw DataError(path + ": " + image.message);
}

}  // namespace

void Window::Open(const std::string& title, Rect place) {
  ::Open(title.c_str(), place, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  Screen::SetPixels(Pixels());
  // Without a display SDL silently falls back to its offscreen driver.
  if (IsOffscreen() && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) throw DataError("there is no screen to open a window on");
}

void Window::OpenHidden() {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  ::Open("", {{}, {16, 16}}, SDL_WINDOW_HIDDEN);
}

bool Window::IsOpen() { return window; }

void Window::Close() {
  painter.reset();
  shown.Forget();
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  context = nullptr, window = nullptr;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::Show(const Canvas& canvas) {
  if (!shown.GivesWayTo(canvas, Background())) return painter->Load(canvas), false;
  painter->Paint(canvas, Background(), PictureArea(DrawableSize()));
  // Without a display nobody takes the frames, and swapping would keep each of them in memory.
  IsOffscreen() ? glFinish() : SDL_GL_SwapWindow(window);
  return true;
}

void Window::Repaint() { shown.Forget(); }

void Window::SetFrameRate(int mostPerSecond, bool verticalSync) {
  mostFrames = mostPerSecond, synchronised = verticalSync;
  if (context) SDL_GL_SetSwapInterval(synchronised);
}

int Window::mostFramesPerSecond() { return mostFrames; }

Rect Window::PictureArea(Vec2 inside) {
  Vec2 size{std::min(inside.x, std::round(inside.y * kWidestShape)),
            std::min(inside.y, std::round(inside.x / kNarrowestShape))};
  Vec2 corner{std::floor((inside.x - size.x) / 2), std::floor((inside.y - size.y) / 2)};
  return {corner, corner + size};
}

Vec2 Window::Pixels() { return PictureArea(DrawableSize()).Size(); }

Vec2 Window::Size() {
  int width, height;
  SDL_GetWindowSize(window, &width, &height);
  return {float(std::max(width, 1)), float(std::max(height, 1))};
}

Vec2 Window::ToPixels(Vec2 share) {
  Vec2 inside = DrawableSize();
  return Vec2{share.x, 1 - share.y} * inside - PictureArea(inside).low;
}

Rect Window::FromPixels(const Rect& area) {
  Vec2 inside = DrawableSize(), corner = PictureArea(inside).low, scale = Size() / inside;
  return {Vec2{area.low.x + corner.x, inside.y - corner.y - area.high.y} * scale,
          Vec2{area.high.x + corner.x, inside.y - corner.y - area.low.y} * scale};
}

void DrawToFile(const std::string& path, int width, int height) {
  if (!Window::IsOpen()) Window::OpenHidden();
  Vec2 before = Screen::Pixels(), size{float(width), float(height)};
  Screen::SetPixels(size);
  if (!(size == before)) Drawing::Look();
  Canvas canvas;
  Drawing::Draw(canvas);
  std::vector<uint32_t> pixels;
  {
    Target target(width, height);
    painter->Paint(canvas, Background(), {{}, size});
    while (!Pages::IsComplete()) painter->Load(canvas);  // the next frames may not be painted
    pixels = target.Read();
  }
  Window::Repaint();  // it may have uploaded pixels that the window doesn't show yet
  Screen::SetPixels(before);
  SavePng(path, pixels, width, height);
}
