#pragma once
#include <cstdint>
#include <future>
#include <memory>
#include <string>

// A page that pictures lie on, as the window needs it. The build's pages wait packed in their files and are unpacked by
// other threads; once the screen has one, its pixels go. Those made at run time keep theirs.
struct Page {
  using Pixels = std::unique_ptr<uint32_t[]>;

  int width = 0, height = 0;
  Pixels pixels;     // of a page from the build with its smaller levels
  std::string file;  // of a page from the build
  std::future<Pixels> unpacking;
  int changedFrom = 0, changedTo = 0;  // rows that the screen doesn't have yet
  bool removed = false;
  int wanted = 0;  // the last frame in which something on it was named or drawn

  // Begins to unpack the file; pixels come with Finish, which waits for them.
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
