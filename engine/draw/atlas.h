#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/fields.h"

// The index that the build writes beside the atlas pages, pictures/index.json: where each drawing lies on them. A page
// file holds compressed RGBA pixels with premultiplied alpha, rows from the top. Its mipmap levels are made when it is
// loaded.
struct AtlasIndex {
  static constexpr int kLevels = 4;
  // The pixels of all mipmap levels together.
  static constexpr size_t PixelCount(int width, int height) {
    size_t count = 0;
    for (int level = 0; level < kLevels; ++level) count += size_t(width >> level) * size_t(height >> level);
    return count;
  }

  struct Page {
    std::string file;  // in the folder pages
    int width = 0, height = 0;
    bool shared = false;    // by many small drawings
    int left = 0, top = 0;  // how many empty pixels were cropped there
    // Of a mostly empty drawing: the parts that aren't, each as its left, top, right and bottom in pixels.
    std::vector<int> lit;
    FIELDS(file, width, height, shared, left, top, lit)
  };
  struct Drawing {
    Vec2 size, pivot;        // in screen units; the pivot from the upper left corner
    std::vector<float> cut;  // left, top, right, bottom
    float rim = 0;
    bool add = false;
    int page = 0;
    Vec2 topLeft, bottomRight;  // texture coordinates; beyond 0 to 1 where an empty margin was cropped
    FIELDS(size, pivot, cut, rim, add, page, topLeft, bottomRight)
  };

  std::vector<Page> pages;
  std::map<std::string, Drawing> drawings;
  std::map<std::string, std::string> names;  // aliases of drawings
  FIELDS(pages, drawings, names)
};
