#include "engine/draw/pages.h"

#include <zstd.h>

#include <algorithm>
#include <deque>
#include <utility>

#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/draw/atlas.h"
#include "engine/draw/canvas.h"

namespace {

std::deque<Page>& All() {
  static std::deque<Page> pages;
  return pages;
}

// Spare pages are kept only because they may be drawn again, such as those of a closed popup. They have a limit of
// their own, and give way in a scene that needs much.
constexpr size_t kMostSpare = 24 << 20, kMostWithSpare = 128 << 20;

long framesPainted = 0;

// Decompresses a file piece by piece.
class PackedFile {
 public:
  explicit PackedFile(const std::string& file) : packed_(Files::Read(file).value_or("")) {}

  // Returns false if the file is missing, damaged or too short.
  bool Read(std::vector<uint32_t>& pixels) {
    ZSTD_outBuffer out{pixels.data(), pixels.size() * sizeof pixels[0], 0};
    while (out.pos < out.size) {
      size_t before = in_.pos + out.pos;
      if (ZSTD_isError(ZSTD_decompressStream(stream_.get(), &out, &in_)) || in_.pos + out.pos == before) return false;
    }
    return true;
  }

 private:
  std::string packed_;
  ZSTD_inBuffer in_{packed_.data(), packed_.size(), 0};
  std::unique_ptr<ZSTD_DStream, decltype(&ZSTD_freeDStream)> stream_{ZSTD_createDStream(), ZSTD_freeDStream};
};

}  // namespace

void Page::Unpack(const std::function<void(int level, int top, int rows, const uint32_t* pixels)>& take) const {
  constexpr int kRows = 64;
  PackedFile packed(file);
  std::vector<uint32_t> strip;
  bool sound = true;
  for (int level = 0; level < AtlasIndex::kLevels; ++level) {
    for (int top = 0; top < height >> level; top += kRows) {
      int rows = std::min(kRows, (height >> level) - top);
      strip.assign(size_t(width >> level) * rows, 0);
      sound = sound && packed.Read(strip);
      take(level, top, rows, strip.data());
    }
  }
  if (!sound) Log::Error("the pictures in " + file + " cannot be read; build again");
}

size_t Page::Bytes() const { return AtlasIndex::PixelCount(width, height) * sizeof(uint32_t); }

int Pages::Count() { return int(All().size()); }
Page& Pages::At(int page) { return All().at(size_t(page)); }

int Pages::Add(Page page) {
  All().push_back(std::move(page));
  return Count() - 1;
}

void Pages::BeginScene() {
  for (Page& page : All()) page.held = false, page.lastDrawn = 0;
}

void Pages::ChooseFor(const Canvas& frame) {
  ++framesPainted;
  for (const Canvas::Batch& batch : frame.batches()) {
    for (int i = 0; i < batch.pageCount; ++i) At(batch.pages[i]).lastDrawn = framesPainted;
  }
  std::vector<Page*> spare;
  size_t bytes = 0;
  for (Page& page : All()) {
    if (page.file.empty()) continue;
    bool wasNeeded = std::exchange(page.needed, page.shared || page.held || page.lastDrawn == framesPainted);
    if (page.needed) bytes += page.Bytes();
    if (wasNeeded && !page.needed && page.lastDrawn) spare.push_back(&page);
  }
  std::stable_sort(spare.begin(), spare.end(),
                   [](const Page* a, const Page* b) { return a->lastDrawn > b->lastDrawn; });
  size_t limit = std::min(bytes + kMostSpare, kMostWithSpare);
  for (Page* page : spare) page->needed = (bytes += page->Bytes()) <= limit;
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
