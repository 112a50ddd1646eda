#include "engine/draw/pages.h"

#include <zstd.h>

#include <algorithm>
#include <deque>
#include <fstream>

#include "engine/device/log.h"
#include "engine/draw/atlas.h"
#include "engine/draw/canvas.h"

namespace {

std::deque<Page>& All() {
  static std::deque<Page> pages;
  return pages;
}

Page::Pixels Unpack(const std::string& file, size_t count) {
  std::ifstream in(file, std::ios::binary | std::ios::ate);
  std::string packed(size_t(std::max<std::streamoff>(in.tellg(), 0)), 0);
  in.seekg(0).read(packed.data(), std::streamsize(packed.size()));
  Page::Pixels pixels(new uint32_t[count]);
  if (ZSTD_decompress(pixels.get(), count * 4, packed.data(), packed.size()) != count * 4) {
    Log::Error("the pictures in " + file + " cannot be read; build again");
    std::fill_n(pixels.get(), count, 0);
  }
  return pixels;
}

}  // namespace

int Pages::Count() { return int(All().size()); }
Page& Pages::At(int page) { return All().at(size_t(page)); }

int Pages::Add(Page page) {
  All().push_back(std::move(page));
  return Count() - 1;
}

void Page::Request() {
  if (file.empty() || unpacking.valid() || pixels) return;
  unpacking = std::async(std::launch::async, Unpack, file, AtlasIndex::PixelCount(width, height));
}

void Page::Finish() {
  Request();
  if (unpacking.valid()) pixels = unpacking.get();
}

bool Page::Unpacked() const {
  return unpacking.valid() && unpacking.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

int Canvas::AddPage(int width, int height) {
  return Pages::Add({width, height, std::make_unique<uint32_t[]>(size_t(width) * height), {}, {}, 0, height});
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
  page.removed = true;
  page.pixels = {};
}
