// bake DRAWINGS PICTURES: rasterises all drawings of a folder (SVG files and drawings.json, as tools/art/draw writes
// them) into texture pages with an index. Small drawings share pages. A large one has a page to itself, so that
// a scene loads no more than it shows. Pages that haven't changed since the last time are kept.
#include <SDL_image.h>
#include <zstd.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <thread>

#include "engine/draw/atlas.h"

namespace fs = std::filesystem;

namespace {

// Phones are about 1080 pixels wide, the screen 720 units.
constexpr float kPixelsPerUnit = 1.5f;
// The longest side of a texture that every OpenGL ES 3 device supports.
constexpr int kLargestPage = 2048;
constexpr int kSharedPage = 1024;
// Drawings of up to so many pixels share pages: shots, sparks, pick-ups and signs, which are drawn in large numbers.
constexpr int kSmall = 128 * 128;
// Sizes and places are multiples of this, so that each mipmap level halves them exactly.
constexpr int kStep = 1 << (AtlasIndex::kLevels - 1);
// Part of each page's file name. Raise it when the same drawings should give other files.
constexpr int kFormat = 4;
// Each drawing's edge is repeated around it, so that smaller versions of a page don't mix neighbours.
constexpr int kGutter = 8;

struct Drawing {
  Vec2 size;
  std::optional<Vec2> pivot;
  std::vector<float> cut;
  float rim = 0, scale = 1;
  bool add = false, menu = false;
  FIELDS(size, pivot, cut, rim, scale, add, menu)
};

struct DrawingList {
  std::map<std::string, Drawing> drawings;
  std::map<std::string, std::string> names;
  FIELDS(drawings, names)
};

struct Raster {
  int width = 0, height = 0;
  std::vector<uint32_t> pixels;
};

// A drawing on its page.
struct Item {
  std::string name;
  Drawing drawing;
  int width = 0, height = 0;  // in pixels
  int x = 0, y = 0;           // of the raster itself, inside its gutter

  Item(const std::string& name, const Drawing& drawing)
      : name(name), drawing(drawing), width(Pixels(drawing.size.x)), height(Pixels(drawing.size.y)) {}

  int Pixels(float units) const { return std::max(1, int(std::lround(units * kPixelsPerUnit * drawing.scale))); }
  // The room that a side takes, with its gutters.
  static int Room(int side) { return (side + 2 * kGutter + kStep - 1) / kStep * kStep; }
};

std::string ReadFile(const fs::path& path) {
  std::ifstream in(path, std::ios::binary);
  if (!in) throw std::runtime_error("cannot read " + path.string());
  return {std::istreambuf_iterator<char>(in), {}};
}

void WriteFile(const fs::path& path, std::string_view text) {
  std::ofstream out(path, std::ios::binary);
  out << text;
  if (!out.flush()) throw std::runtime_error("cannot write " + path.string());
}

// Searches further for repeated pixels than the library's usual levels do in the same time: drawings are made of few
// colours, so these are whole pixels, and often the same as in a row far above.
std::string Pack(const std::vector<uint32_t>& pixels) {
  std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
  for (auto [parameter, value] : {std::pair{ZSTD_c_strategy, int(ZSTD_btopt)},
                                  {ZSTD_c_minMatch, 4},
                                  {ZSTD_c_searchLog, 4},
                                  {ZSTD_c_targetLength, 64},
                                  {ZSTD_c_windowLog, 22},
                                  {ZSTD_c_chainLog, 20},
                                  {ZSTD_c_hashLog, 19}})
    ZSTD_CCtx_setParameter(packer.get(), parameter, value);
  std::string packed(ZSTD_compressBound(pixels.size() * 4), 0);
  packed.resize(ZSTD_compress2(packer.get(), packed.data(), packed.size(), pixels.data(), pixels.size() * 4));
  return packed;
}

// Calls work(0) to work(count - 1) on all cores; the first failure ends it.
template <class Work>
void InParallel(size_t count, Work work) {
  std::atomic<size_t> next = 0;
  std::exception_ptr failure;
  std::mutex failing;
  std::vector<std::jthread> threads;
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
    threads.emplace_back([&] {
      for (size_t n; (n = next++) < count;) {
        try {
          work(n);
        } catch (...) {
          std::lock_guard lock(failing);
          failure = std::current_exception();
          next = count;
        }
      }
    });
  }
  threads.clear();
  if (failure) std::rethrow_exception(failure);
}

Raster Rasterise(const std::string& svg, int width, int height) {
  SDL_RWops* text = SDL_RWFromConstMem(svg.data(), int(svg.size()));
  SDL_Surface* drawn = IMG_LoadSizedSVG_RW(text, width, height);
  SDL_RWclose(text);
  if (!drawn) throw std::runtime_error(SDL_GetError());
  SDL_Surface* surface = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(drawn);
  Raster raster{width, height, std::vector<uint32_t>(size_t(width) * height)};
  auto* to = reinterpret_cast<uint8_t*>(raster.pixels.data());
  // The renderer keeps the drawing's proportions, which may leave a row or a column of the box clear.
  for (int y = 0; y < std::min(height, surface->h); ++y) {
    const uint8_t* from = static_cast<uint8_t*>(surface->pixels) + y * surface->pitch;
    for (int x = 0; x < std::min(width, surface->w) * 4; ++x) {
      int opacity = from[x | 3];
      to[y * width * 4 + x] = uint8_t(x % 4 == 3 ? opacity : (from[x] * opacity + 127) / 255);
    }
  }
  SDL_FreeSurface(surface);
  return raster;
}

// A page and its skyline packer: each new drawing goes where it lies highest.
class Page {
 public:
  std::vector<Item> items;
  AtlasIndex::Page entry;  // its size is that of what has been placed

  Page(int size, bool shared) : size_(size), filled_(size_t(size / kStep)) { entry.shared = shared; }

  // Returns false if there is no room, or if the page holds drawings of menus and this is one of levels, or reversed.
  bool Place(Item item) {
    if (!items.empty() && items[0].drawing.menu != item.drawing.menu) return false;
    int width = Item::Room(item.width), height = Item::Room(item.height), left = 0, top = size_;
    for (int x = 0; x + width <= size_; x += kStep) {
      int y = *std::max_element(filled_.begin() + x / kStep, filled_.begin() + (x + width) / kStep);
      if (y < top) top = y, left = x;
    }
    if (top + height > size_) return false;
    std::fill_n(filled_.begin() + left / kStep, width / kStep, top + height);
    entry.width = std::max(entry.width, left + width);
    entry.height = std::max(entry.height, top + height);
    item.x = left + kGutter, item.y = top + kGutter;
    items.push_back(item);
    return true;
  }

 private:
  int size_;
  std::vector<int> filled_;  // how far down each column of kStep pixels is taken
};

// A glow layer has fewer pixels than its drawing, but counts as small only if that does.
bool IsSmall(const Item& item, const DrawingList& list) {
  auto below = list.drawings.find(item.name.substr(0, item.name.rfind("_light")));
  Item main = item.name.ends_with("_light") && below != list.drawings.end() ? Item(below->first, below->second) : item;
  return main.width * main.height <= kSmall && Item::Room(std::max(main.width, main.height)) <= kSharedPage / 2;
}

// The pages of small drawings come first, because they take longest to make. Those for levels are always in memory,
// those for menus only while one of their drawings shows.
std::vector<Page> Arrange(const DrawingList& list) {
  std::vector<Item> items;
  for (const auto& [name, drawing] : list.drawings) items.emplace_back(name, drawing);
  std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) { return a.height > b.height; });
  std::vector<Page> pages, single;
  for (const Item& item : items) {
    bool small = IsSmall(item, list);
    if (small && std::any_of(pages.begin(), pages.end(), [&](Page& page) { return page.Place(item); })) continue;
    Page& page = small ? pages.emplace_back(kSharedPage, !item.drawing.menu) : single.emplace_back(kLargestPage, false);
    if (!page.Place(item)) throw std::runtime_error(item.name + " is too large for a page");
  }
  pages.insert(pages.end(), single.begin(), single.end());
  return pages;
}

void Copy(const Raster& from, const Item& item, Raster& page) {
  for (int y = -kGutter; y < from.height + kGutter; ++y) {
    const uint32_t* row = &from.pixels[size_t(std::clamp(y, 0, from.height - 1)) * from.width];
    uint32_t* to = &page.pixels[size_t(item.y + y) * page.width + item.x];
    for (int x = -kGutter; x < from.width + kGutter; ++x) to[x] = row[std::clamp(x, 0, from.width - 1)];
  }
}

// Crops a page's empty margins down to a clear border, one pixel wide in the last mipmap level. A texture repeats its
// border outwards, so the drawing looks the same as before.
Raster Crop(const Raster& page, AtlasIndex::Page& entry) {
  int left = page.width - 1, top = page.height - 1, right = 0, bottom = 0;
  for (int y = 0; y < page.height; ++y) {
    for (int x = 0; x < page.width; ++x) {
      if (!page.pixels[size_t(y) * page.width + x]) continue;
      left = std::min(left, x), right = std::max(right, x);
      top = std::min(top, y), bottom = y;
    }
  }
  if (left > right) return page;
  entry.left = std::max(0, (left / kStep - 1) * kStep);
  entry.top = std::max(0, (top / kStep - 1) * kStep);
  entry.width = std::min(page.width, (right / kStep + 2) * kStep) - entry.left;
  entry.height = std::min(page.height, (bottom / kStep + 2) * kStep) - entry.top;
  Raster cropped{entry.width, entry.height};
  for (int y = 0; y < entry.height; ++y) {
    const uint32_t* row = &page.pixels[size_t(entry.top + y) * page.width + entry.left];
    cropped.pixels.insert(cropped.pixels.end(), row, row + entry.width);
  }
  return cropped;
}

// Finds the lit parts of a mostly empty page, such as a layer of stars: rectangles of whole cells, which don't overlap.
// A cell is a pixel of the last mipmap level. Its neighbours count as lit, because smoothing spreads its light to them.
std::vector<int> FindLit(const Raster& page) {
  const int columns = page.width / kStep, rows = page.height / kStep;
  std::vector<bool> lit(size_t(columns) * rows);
  for (int y = 0; y < page.height; ++y) {
    for (int x = 0; x < page.width; ++x) {
      if (!page.pixels[size_t(y) * page.width + x]) continue;
      for (int row = std::max(y / kStep - 1, 0); row <= std::min(y / kStep + 1, rows - 1); ++row) {
        for (int column = std::max(x / kStep - 1, 0); column <= std::min(x / kStep + 1, columns - 1); ++column)
          lit[size_t(row) * columns + column] = true;
      }
    }
  }
  if (2 * std::count(lit.begin(), lit.end(), true) > int(lit.size())) return {};
  std::vector<int> parts;
  for (auto next = lit.begin(); (next = std::find(next, lit.end(), true)) != lit.end();) {
    const int cell = int(next - lit.begin()), left = cell % columns, top = cell / columns;
    const auto rowEnd = next + (columns - left);
    const int width = int(std::find(next, rowEnd, false) - next);
    int bottom = top;
    for (auto row = next; bottom < rows && std::find(row, row + width, false) == row + width; ++bottom) {
      std::fill_n(row, width, false);
      if (bottom + 1 < rows) row += columns;
    }
    for (int side : {left, top, left + width, bottom}) parts.push_back(side * kStep);
  }
  return parts;
}

// Writes the page's file, which is named by a hash of all that it is made from, unless the last build wrote it.
void Make(Page& page, const fs::path& drawings, const fs::path& folder, const AtlasIndex& last) {
  std::vector<std::string> svgs;
  std::string recipe = std::to_string(kFormat);
  for (const Item& item : page.items) {
    recipe += svgs.emplace_back(ReadFile(drawings / (item.name + ".svg")));
    for (int number : {item.x, item.y, item.width, item.height}) recipe += ' ' + std::to_string(number);
  }
  page.entry.file = page.items[0].name + '.' + std::to_string(std::hash<std::string>()(recipe));
  fs::path file = folder / page.entry.file;
  for (const AtlasIndex::Page& kept : last.pages) {
    if (kept.file != page.entry.file || !fs::exists(file)) continue;
    const bool shared = page.entry.shared;
    page.entry = kept;
    page.entry.shared = shared;
    return;
  }

  Raster raster{page.entry.width, page.entry.height};
  raster.pixels.resize(size_t(raster.width) * raster.height);
  for (size_t n = 0; const Item& item : page.items) Copy(Rasterise(svgs[n++], item.width, item.height), item, raster);
  raster = Crop(raster, page.entry);
  if (page.items.size() == 1) page.entry.lit = FindLit(raster);
  WriteFile(file, Pack(raster.pixels));
}

AtlasIndex::Drawing Describe(const Item& item, int page, const AtlasIndex::Page& entry) {
  const Drawing& drawing = item.drawing;
  Vec2 corner{float(item.x - entry.left), float(item.y - entry.top)}, size{float(item.width), float(item.height)};
  Vec2 pageSize{float(entry.width), float(entry.height)};
  return {drawing.size,      drawing.pivot.value_or(drawing.size / 2),
          drawing.cut,       drawing.rim,
          drawing.add,       page,
          corner / pageSize, (corner + size) / pageSize};
}

// Empty if there is none, or if an interrupted build left half of it.
AtlasIndex LastIndex(const fs::path& pictures) try {
  return FromJson<AtlasIndex>(Json::Parse(ReadFile(pictures / "index.json")));
} catch (const std::runtime_error&) {
  return {};
}

void RemoveUnlisted(const AtlasIndex& index, const fs::path& folder) {
  std::set<fs::path> unlisted(fs::directory_iterator(folder), {});
  for (const AtlasIndex::Page& page : index.pages) unlisted.erase(folder / page.file);
  for (const fs::path& path : unlisted) fs::remove(path);
}

void Bake(const fs::path& drawings, const fs::path& pictures) {
  auto list = FromJson<DrawingList>(Json::Parse(ReadFile(drawings / "drawings.json")));
  std::vector<Page> pages = Arrange(list);
  AtlasIndex last = LastIndex(pictures);
  fs::create_directories(pictures / "pages");
  InParallel(pages.size(), [&](size_t n) { Make(pages[n], drawings, pictures / "pages", last); });

  AtlasIndex index{{}, {}, list.names};
  for (const Page& page : pages) {
    for (const Item& item : page.items) index.drawings[item.name] = Describe(item, int(index.pages.size()), page.entry);
    index.pages.push_back(page.entry);
  }
  WriteFile(pictures / "index.json", WriteJson(index).Dump());
  RemoveUnlisted(index, pictures / "pages");
}

}  // namespace

int main(int count, char** words) try {
  if (count != 3) return std::cerr << "usage: bake DRAWINGS PICTURES\n", 2;
  Bake(words[1], words[2]);
} catch (const std::exception& error) {
  return std::cerr << "bake: " << error.what() << '\n', 1;
}
