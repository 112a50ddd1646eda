// bake DRAWINGS PICTURES: rasterises all drawings of a folder (SVG files and drawings.json, as tools/art/draw writes
// them) and packs them into atlas pages with an index. Drawings that haven't changed since the last time are kept.
#include <SDL_image.h>
#include <zstd.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/draw/atlas.h"

namespace fs = std::filesystem;

namespace {

// Phones are about 1080 pixels wide, the screen 720 units.
constexpr float kPixelsPerUnit = 1.5f;
constexpr int kPageSize = 2048;
// Each drawing's edge is repeated around it, so that smaller versions of a page don't mix neighbours.
constexpr int kGutter = 8;

struct Drawing {
  Vec2 size;
  std::optional<Vec2> pivot;
  std::vector<float> cut;
  float rim = 0, scale = 1;
  bool add = false;
  FIELDS(size, pivot, cut, rim, scale, add)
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

struct Item {
  std::string name;
  Drawing drawing;
  Raster raster;
  int page = 0, x = 0, y = 0;  // of the raster itself, inside its gutter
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

std::string Pack(const std::vector<uint32_t>& pixels) {
  std::string packed(ZSTD_compressBound(pixels.size() * 4), 0);
  packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size() * 4, 3));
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

// Rasters lie in a folder of their own, each with the drawing it was made from.
void Make(Item& item, const fs::path& drawings, const fs::path& cache) {
  std::string svg = ReadFile(drawings / (item.name + ".svg"));
  float scale = kPixelsPerUnit * item.drawing.scale;
  int width = std::max(1, int(std::lround(item.drawing.size.x * scale)));
  int height = std::max(1, int(std::lround(item.drawing.size.y * scale)));
  if (std::max(width, height) + 2 * kGutter > kPageSize)
    throw std::runtime_error(item.name + " is too large for a page");
  std::string head = std::to_string(width) + ' ' + std::to_string(height) + ' ' + svg + '\0';
  fs::path file = cache / item.name;
  if (std::string kept = fs::exists(file) ? ReadFile(file) : ""; kept.starts_with(head)) {
    item.raster = {width, height, std::vector<uint32_t>(size_t(width) * height)};
    size_t bytes = item.raster.pixels.size() * 4;
    if (ZSTD_decompress(item.raster.pixels.data(), bytes, kept.data() + head.size(), kept.size() - head.size()) ==
        bytes) {
      return;
    }
  }
  item.raster = Rasterise(svg, width, height);
  WriteFile(file, head + Pack(item.raster.pixels));
}

// A skyline packer for one page: each new piece goes where it lies highest.
class Page {
 public:
  bool Place(int width, int height, int& x, int& y) {
    int best = kPageSize;
    for (int left = 0; left + width <= kPageSize; left += kStep) {
      int top = *std::max_element(filled_ + left / kStep, filled_ + (left + width + kStep - 1) / kStep);
      if (top < best) best = top, x = left;
    }
    if (best + height > kPageSize) return false;
    y = best;
    std::fill(filled_ + x / kStep, filled_ + (x + width + kStep - 1) / kStep, best + height);
    return true;
  }

 private:
  static constexpr int kStep = 8;
  int filled_[kPageSize / kStep + 1] = {};
};

// Keeps pictures that appear together on the same pages, so that a scene needs few: one family, such as all ships,
// after the other. Small pictures, which every scene uses, come first; backgrounds and other large ones follow on pages
// of their own.
int Arrange(std::vector<Item>& items) {
  auto family = [](const Item& item) {
    bool large = item.raster.height > kPageSize / 3;
    return std::pair(large, item.name.substr(0, item.name.find('_')));
  };
  // Small families come first; of the large pieces, those that need the most room.
  std::map<std::pair<bool, std::string>, int64_t> turns;
  for (const Item& item : items) {
    auto pixels = int64_t(item.raster.pixels.size());
    turns[family(item)] += family(item).first ? -pixels : pixels;
  }
  auto key = [&](const Item& item) {
    auto kind = family(item);
    return std::tuple(kind.first, turns[kind], kind.second, -item.raster.height, item.name);
  };
  std::vector<Item*> order;
  for (Item& item : items) order.push_back(&item);
  std::sort(order.begin(), order.end(), [&](const Item* a, const Item* b) { return key(*a) < key(*b); });

  std::vector<Page> pages(1);
  size_t first = 0;  // of the pages for this family
  const Item* before = nullptr;
  for (Item* item : order) {
    if (before && family(*item) != family(*before)) {
      if (family(*item).first && !family(*before).first) pages.emplace_back();
      first = pages.size() - 1;
    }
    before = item;
    int width = item->raster.width + 2 * kGutter, height = item->raster.height + 2 * kGutter;
    size_t page = first;
    while (!pages[page].Place(width, height, item->x, item->y)) {
      if (++page == pages.size()) pages.emplace_back();
    }
    item->page = int(page);
    item->x += kGutter, item->y += kGutter;
  }
  return int(pages.size());
}

void Copy(const Item& item, std::vector<uint32_t>& page) {
  const Raster& from = item.raster;
  for (int y = -kGutter; y < from.height + kGutter; ++y) {
    const uint32_t* row = &from.pixels[size_t(std::clamp(y, 0, from.height - 1)) * from.width];
    uint32_t* to = &page[size_t(item.y + y) * kPageSize + item.x];
    for (int x = -kGutter; x < from.width + kGutter; ++x) to[x] = row[std::clamp(x, 0, from.width - 1)];
  }
}

// Appends the page's mipmap levels.
void AddLevels(std::vector<uint32_t>& pixels) {
  pixels.reserve(AtlasIndex::PixelCount(kPageSize, kPageSize));
  const uint8_t* from = reinterpret_cast<uint8_t*>(pixels.data());
  for (int level = 1, size = kPageSize / 2; level < AtlasIndex::kLevels; ++level, size /= 2) {
    pixels.resize(pixels.size() + size_t(size) * size);
    auto* to = reinterpret_cast<uint8_t*>(pixels.data() + pixels.size()) - size_t(size) * size * 4;
    const uint8_t* next = to;
    int row = size * 2 * 4;
    for (int y = 0; y < size; ++y, from += row) {
      for (int x = 0; x < size; ++x, from += 8) {
        for (int part = 0; part < 4; ++part) {
          *to++ = uint8_t((from[part] + from[part + 4] + from[part + row] + from[part + row + 4] + 2) / 4);
        }
      }
    }
    from = next;
  }
}

AtlasIndex::Drawing Describe(const Item& item) {
  const Drawing& drawing = item.drawing;
  Vec2 corner{float(item.x), float(item.y)}, size{float(item.raster.width), float(item.raster.height)};
  return {drawing.size,       drawing.pivot.value_or(drawing.size / 2),
          drawing.cut,        drawing.rim,
          drawing.add,        item.page,
          corner / kPageSize, (corner + size) / kPageSize};
}

void Bake(const fs::path& drawings, const fs::path& pictures) {
  auto list = FromJson<DrawingList>(Json::Parse(ReadFile(drawings / "drawings.json")));
  fs::path cache = pictures / "drawings";
  fs::create_directories(cache);
  std::vector<Item> items;
  for (auto& [name, drawing] : list.drawings) items.push_back({name, drawing});
  InParallel(items.size(), [&](size_t n) { Make(items[n], drawings, cache); });

  AtlasIndex index{{}, {}, list.names};
  int pageCount = Arrange(items);
  for (int page = 0; page < pageCount; ++page) {
    index.pages.push_back({"page" + std::to_string(page), kPageSize, kPageSize});
  }
  for (const Item& item : items) index.drawings[item.name] = Describe(item);
  InParallel(size_t(pageCount), [&](size_t page) {
    std::vector<uint32_t> pixels(size_t(kPageSize) * kPageSize);
    for (const Item& item : items) {
      if (item.page == int(page)) Copy(item, pixels);
    }
    AddLevels(pixels);
    WriteFile(pictures / index.pages[page].file, Pack(pixels));
  });
  WriteFile(pictures / "index.json", WriteJson(index).Dump());
}

}  // namespace

int main(int count, char** words) try {
  if (count != 3) return std::cerr << "usage: bake DRAWINGS PICTURES\n", 2;
  Bake(words[1], words[2]);
} catch (const std::exception& error) {
  return std::cerr << "bake: " << error.what() << '\n', 1;
}
