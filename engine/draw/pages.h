#pragma once
#include <cstdint>
#include <future>
#include <memory>
#include <string>

// A texture page. Atlas pages from the build stay compressed in their files until background threads unpack them, and
// their pixels are freed after the upload to the GPU. Pages made at run time keep their pixels.
struct Page {
  using Pixels = std::unique_ptr<uint32_t[]>;

  int width = 0, height = 0;
  Pixels pixels;     // an atlas page includes its mipmap levels
  std::string file;  // empty for a page made at run time
  std::future<Pixels> unpacking;
  int changedFrom = 0, changedTo = 0;  // rows that still need uploading
  bool removed = false;
  int wanted = 0;  // the last frame in which one of its pictures was looked up or drawn

  // Starts unpacking the file in the background; Finish waits for the pixels.
  void Request();
  void Finish();
  bool Unpacked() const;
};

class Pages {
 public:
  static int Count();
  static Page& At(int page);
  static int Add(Page page);

  static inline int frame = 1;
};
