#include "engine/draw/pages.h"

#include <zstd.h>

#include <algorithm>
#include <deque>
#include <fstream>
#include <span>
#include <utility>

#include "engine/device/log.h"
#include "engine/draw/atlas.h"
#include "engine/draw/canvas.h"

namespace {

std::deque<Page>& All() {
  static std::deque<Page> pages;
  return pages;
}

// Spare pages are kept only because they may be drawn again, such as those of a closed popup, or soon for the first
// time. They have a limit of their own, and give way in a scene that needs much.
constexpr size_t kMostSpare = 24 << 20, kMostWithSpare = 128 << 20;
// Pages that are only expected are loaded a few at a time, or a single large one, so that no frame takes long.
constexpr size_t kMostAhead = 2 << 20;

long frameNumber = 0;
bool isComplete = true;

// Decompresses a file piece by piece. There is one for all files: memory that is new to the program costs more time
// than unpacking into it.
class PackedFile {
 public:
  void Open(const std::string& path) {
    file_.close();
    file_.clear();
    file_.open(path, std::ios::binary);
    in_.size = in_.pos = 0;
    ZSTD_initDStream(stream_);
  }

  // Returns false if the file is missing, damaged or too short.
  bool Read(std::span<uint32_t> pixels) {
    ZSTD_outBuffer out{pixels.data(), pixels.size_bytes(), 0};
    while (out.pos < out.size) {
      if (in_.pos == in_.size) Refill();
      size_t before = in_.pos + out.pos;
      if (ZSTD_isError(ZSTD_decompressStream(stream_, &out, &in_)) || in_.pos + out.pos == before) return false;
    }
    return true;
  }

 private:
  void Refill() {
    file_.read(packed_.data(), std::streamsize(packed_.size()));
    in_ = {packed_.data(), size_t(file_.gcount()), 0};
  }

  std::ifstream file_;
  std::vector<char> packed_ = std::vector<char>(ZSTD_DStreamInSize());
  ZSTD_inBuffer in_{};
  ZSTD_DStream* stream_ = ZSTD_createDStream();
};

// The mean of four pixels, each part rounded by itself.
uint32_t Mean(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
  constexpr uint32_t kTwoParts = 0xff00ff, kHalves = 0x20002;
  auto parts = [&](int shift) {
    auto part = [&](uint32_t pixel) { return pixel >> shift & kTwoParts; };
    return (part(a) + part(b) + part(c) + part(d) + kHalves) >> 2 & kTwoParts;
  };
  return parts(0) | parts(8) << 8;
}

// Makes the next mipmap level of some rows.
void Halve(const std::vector<uint32_t>& from, int width, std::vector<uint32_t>& to) {
  to.resize(from.size() / 4);
  uint32_t* next = to.data();
  for (const uint32_t* row = from.data(); next < to.data() + to.size(); row += 2 * width) {
    for (int x = 0; x < width; x += 2) *next++ = Mean(row[x], row[x + 1], row[x + width], row[x + width + 1]);
  }
}

// Notes which pages the frame draws. Those that only its hidden part needs are expected, unless they are loaded.
void NoteDrawn(const Canvas& frame) {
  ++frameNumber;
  for (size_t i = 0; i < frame.batches().size(); ++i) {
    const Canvas::Batch& batch = frame.batches()[i];
    for (int slot = 0; slot < batch.pageCount; ++slot) {
      Page& page = Pages::At(batch.pages[slot]);
      page.lastDrawn = frameNumber;
      page.expected = i < frame.hidden() && !page.needed;
    }
  }
}

}  // namespace

void Page::Unpack(const std::function<void(int level, int top, int rows, const uint32_t* pixels)>& take) const {
  constexpr int kRows = 64;
  static PackedFile packed;
  static std::vector<uint32_t> strip, smaller;
  packed.Open(file);
  bool sound = true;
  for (int top = 0; top < height; top += kRows) {
    const int rows = std::min(kRows, height - top);
    strip.resize(size_t(width) * rows);
    sound = sound && packed.Read(strip);
    if (!sound) std::ranges::fill(strip, 0);
    take(0, top, rows, strip.data());
    for (int level = 1; level < AtlasIndex::kLevels; ++level) {
      Halve(strip, width >> (level - 1), smaller);
      strip.swap(smaller);
      take(level, top >> level, rows >> level, strip.data());
    }
  }
  if (!sound) Log::Error("the pictures in " + file + " cannot be read; delete the folder of that file and build again");
}

size_t Page::Bytes() const { return AtlasIndex::PixelCount(width, height) * sizeof(uint32_t); }

int Pages::Count() { return int(All().size()); }
Page& Pages::At(int page) { return All().at(size_t(page)); }

int Pages::Add(Page page) {
  All().push_back(std::move(page));
  return Count() - 1;
}

void Pages::BeginScene() {
  for (Page& page : All()) page.held = page.expected = false, page.lastDrawn = 0;
  isComplete = true;
}

void Pages::Expect(int number) {
  Page& page = At(number);
  page.expected = !page.needed;
  page.lastDrawn = frameNumber;
}

bool Pages::IsComplete() { return isComplete; }

void Pages::ChooseFor(const Canvas& frame) {
  NoteDrawn(frame);
  std::vector<Page*> spare;
  size_t bytes = 0, loaded = 0;  // the latter in this frame
  for (Page& page : All()) {
    if (page.file.empty()) continue;
    const bool isDrawn = page.lastDrawn == frameNumber && !page.expected;
    const bool wasNeeded = std::exchange(page.needed, page.shared || page.held || isDrawn);
    if (page.needed) {
      bytes += page.Bytes();
      if (!wasNeeded) loaded += page.Bytes();
      page.expected = false;
    } else if (page.expected || (wasNeeded && page.lastDrawn)) {
      spare.push_back(&page);
    }
  }
  std::stable_sort(spare.begin(), spare.end(),
                   [](const Page* a, const Page* b) { return a->lastDrawn > b->lastDrawn; });
  isComplete = true;
  size_t limit = std::min(bytes + kMostSpare, kMostWithSpare);
  for (Page* page : spare) {
    const bool isHidden = page->lastDrawn == frameNumber;
    const bool fits = (bytes += page->Bytes()) <= limit || isHidden;
    page->needed = fits && (!page->expected || !loaded || loaded + page->Bytes() <= kMostAhead);
    if (page->needed && std::exchange(page->expected, false)) loaded += page->Bytes();
    isComplete &= page->needed || !isHidden;
  }
}

int Canvas::AddPage(int width, int height) {
  auto pixels = std::make_unique<uint32_t[]>(size_t(width) * height);
  return Pages::Add({.width = width, .height = height, .needed = true, .pixels = std::move(pixels)});
}

void Canvas::UpdatePage(int number, int x, int y, int width, int height, const uint32_t* pixels) {
  Page& page = Pages::At(number);
  if (x < 0 || y < 0 || x + width > page.width || y + height > page.height) {
    throw std::out_of_range("pixels beyond the edge of their page");
  }
  for (int row = 0; row < height; ++row) {
    std::copy_n(pixels + size_t(row) * width, width, &page.pixels[size_t(y + row) * page.width + x]);
  }
  bool clean = page.changedFrom == page.changedTo;
  page.changedFrom = clean ? y : std::min(page.changedFrom, y);
  page.changedTo = clean ? y + height : std::max(page.changedTo, y + height);
}

void Canvas::RemovePage(int number) {
  Page& page = Pages::At(number);
  page.needed = false;
  page.pixels = {};
}
