#include "game/levels/waves/wave_shapes.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float kTurn = 6.2831853f;

Vec2 Together(int, int) { return {}; }

Vec2 Row(int i, int count) { return {float(i) - float(count - 1) / 2, 0}; }

Vec2 Column(int i, int) { return {0, float(i)}; }

// The first one leads; the others follow on both sides in turn.
Vec2 Vee(int i, int) {
  float rank = float((i + 1) / 2);
  return {i % 2 ? -rank : rank, rank * 0.8f};
}

// A vee the other way round: its ends lead.
Vec2 Cup(int i, int count) {
  float x = Row(i, count).x;
  return {x, (float(count - 1) / 2 - std::abs(x)) * 0.8f};
}

// A diagonal line whose left end leads.
Vec2 Slant(int i, int count) { return {Row(i, count).x, float(i) * 0.7f}; }

// Two rows, each enemy of the second behind a gap of the first.
Vec2 Teeth(int i, int count) { return {Row(i, count).x * 0.6f, float(i % 2)}; }

// Two files side by side.
Vec2 Pairs(int i, int) { return {i % 2 ? 0.5f : -0.5f, float(i / 2)}; }

// A square that stands on a corner; square numbers fill it.
Vec2 Diamond(int i, int count) {
  int side = int(std::ceil(std::sqrt(float(count))));
  return Vec2{float(i % side - i / side), float(i % side + i / side)} * 0.7f;
}

Vec2 Circle(int i, int count) {
  float radius = count > 1 ? 0.5f / std::sin(kTurn / 2 / float(count)) : 0;
  float angle = kTurn * float(i) / float(count);
  return Vec2{std::sin(angle), 1 - std::cos(angle)} * radius;
}

// A block a little wider than deep, with every second row offset by half a step.
Vec2 Block(int i, int count) {
  int abreast = std::max(int(std::lround(std::sqrt(float(count) * 1.4f))), 1);
  int line = i / abreast;
  return {float(i % abreast) - float(abreast - 1) / 2 + (line % 2 ? 0.25f : -0.25f), float(line)};
}

// Scatters the enemies, each far from the one before.
Vec2 Rain(int i, int) { return {std::fmod(0.5f + float(i) * 0.618034f, 1.f) * 6 - 3, 0}; }

constexpr WaveShape kShapes[] = {
    {"row", Row},
    {"column", Column},
    {"vee", Vee},
    {"cup", Cup},
    {"slant", Slant},
    {"teeth", Teeth},
    {"pairs", Pairs},
    {"diamond", Diamond},
    {"circle", Circle},
    {"block", Block},
    {"snake", Together, 1, 0.3f},
    {"rain", Rain, 1, 0.4f},
    {"pincers", Together, 1, 0.4f, true},
};

}  // namespace

Vec2 WaveShape::Middle(int count) const {
  Vec2 sum;
  for (int i = 0; i < count; ++i) sum += place(i, count);
  return sum / float(count);
}

Vec2 WaveShape::Reach(int count) const {
  Vec2 most;
  for (int i = 0; i < count; ++i) {
    Vec2 at = place(i, count);
    most = {std::max(most.x, std::abs(at.x)), std::max(most.y, at.y)};
  }
  return most;
}

const WaveShape* WaveShape::Find(const std::string& name) {
  auto found = std::ranges::find_if(kShapes, [&](const WaveShape& each) { return name == each.name; });
  return found == std::end(kShapes) ? nullptr : found;
}

std::string WaveShape::Names() {
  std::string names;
  for (const WaveShape& each : kShapes) names += (names.empty() ? "" : ", ") + std::string(each.name);
  return names;
}
