/*
 * Keeps the picture's size and the list of enabled cameras; the world view is the panel view,
 * moved and zoomed by the camera at the front of that list.
 */
#include "engine/draw/camera.h"

#include <algorithm>

COMPONENT(Camera)

namespace {

constexpr Vec2 kUnits{7.2f, 12.8f};

Vec2 pixels{720, 1280};
std::vector<Camera*> active;

}  // namespace

Vec2 Screen::Pixels() { return pixels; }

void Screen::SetPixels(Vec2 size) {
  if (size.x >= 1 && size.y >= 1) pixels = size;
}

// The smaller ratio keeps 7.2 x 12.8 units in sight: 1080 x 2400 pixels give min(150, 187.5) = 150
// a unit.
View Screen::Panels() { return {{}, pixels, std::min(pixels.x / kUnits.x, pixels.y / kUnits.y)}; }

Ref<Camera> Camera::Main() { return active.empty() ? nullptr : active.front(); }

View Camera::MainView() {
  View view = Screen::Panels();
  if (active.empty()) return view;
  view.middle = active.front()->position();
  view.pixelsPerUnit *= std::max(active.front()->zoom, 0.01f);
  return view;
}

void Camera::OnEnabled() { active.push_back(this); }
void Camera::OnDisabled() { std::erase(active, this); }
