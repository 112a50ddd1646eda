#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/fields.h"

// What the build writes beside the atlas pages, pictures/index.json: where on them each drawing lies. A page's file
// holds its pixels, packed: rows from the top, red, green, blue and opacity, the colours multiplied with the opacity;
// then the same page at half its size, and so on, for pictures that are shown small.
struct AtlasIndex {
  static constexpr int kLevels = 4;
  // Of all levels together.
  static constexpr size_t PixelCount(int width, int height) {
    size_t count = 0;
    for (int level = 0; level < kLevels; ++level) count += size_t(width >> level) * size_t(height >> level);
    return count;
  }

  struct Page {
    std::string file;
    int width = 0, height = 0;
    FIELDS(file, width, height)
  };
  struct Drawing {
    Vec2 size, pivot;        // in screen units; the pivot from the upper left corner
    std::vector<float> cut;  // left, top, right, bottom
    float rim = 0;
    bool add = false;
    int page = 0;
    Vec2 topLeft, bottomRight;  // on the page, as shares of its size
    FIELDS(size, pivot, cut, rim, add, page, topLeft, bottomRight)
  };

  std::vector<Page> pages;
  std::map<std::string, Drawing> drawings;
  std::map<std::string, std::string> names;  // other names of drawings
  FIELDS(pages, drawings, names)
};
