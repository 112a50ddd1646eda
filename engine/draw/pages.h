#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class Canvas;

// A texture page. A page from the build holds one large drawing or many small ones, and stays compressed in its file
// while it is not needed. A page made at run time keeps its pixels.
struct Page {
  int width = 0, height = 0;
  bool needed = false;  // the painter keeps a texture of it

  // ---- made at run time
  std::unique_ptr<uint32_t[]> pixels;
  int changedFrom = 0, changedTo = 0;  // rows that still need uploading

  // ---- from the build
  std::string file;
  bool shared = false;    // by many small drawings
  bool held = false;      // until the scene ends
  bool expected = false;  // to be drawn soon, but not loaded yet
  long lastDrawn = 0;     // the number of a frame of this scene, or 0

  // Reads the file in strips of rows, each followed by its mipmap levels, so that no second copy of the page is needed.
  void Unpack(const std::function<void(int level, int top, int rows, const uint32_t* pixels)>& take) const;
  // The memory that its texture takes.
  size_t Bytes() const;
};

// All pages, and the rule for which of those from the build are in memory: the shared ones, those that the scene holds
// (see Preload), those that this frame draws, and a few that the scene drew last or expects to draw soon.
class Pages {
 public:
  static int Count();
  static Page& At(int page);
  static int Add(Page page);

  // Forgets what the last scene held and drew.
  static void BeginScene();
  // Loads a page soon, although nothing draws it yet. It counts as one that the scene has just drawn.
  static void Expect(int page);
  // Sets `needed` on the pages from the build, for the frame that is about to be painted. What an opaque backdrop hides
  // needn't be loaded at once, so that a new scene doesn't stall behind the loading screen.
  static void ChooseFor(const Canvas& frame);
  // Whether the last frame could be shown without its backdrop.
  static bool IsComplete();
};
