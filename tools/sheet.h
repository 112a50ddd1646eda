/*
 * Collects screenshots in a grid on one SDL surface and writes the rows in use as a PNG. Each shot
 * passes through part.png in the working directory, which the next one overwrites.
 */
#pragma once
#include <SDL_image.h>

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/draw/window.h"

// A contact sheet: many small screenshots in one picture.
class Sheet {
 public:
  Sheet(size_t columns, int rows, int width, int height) : width_(width), height_(height) {
    sheet_ = SDL_CreateRGBSurfaceWithFormat(0, width * int(columns), height * rows, 32, SDL_PIXELFORMAT_RGBA32);
    Screen::SetPixels({float(width), float(height)});
  }
  ~Sheet() { SDL_FreeSurface(sheet_); }

  // Adds what the engine shows now.
  void Add(int column, int row) {
    DrawToFile("part.png", width_, height_);
    SDL_Surface* drawn = IMG_Load("part.png");
    SDL_Rect place{column * width_, row * height_, width_, height_};
    SDL_BlitSurface(drawn, nullptr, sheet_, &place);
    SDL_FreeSurface(drawn);
    rows_ = std::max(rows_, row + 1);
  }
  // Without the rows that nothing was added to.
  bool Save(const char* file) {
    // This surface borrows the pixels of sheet_, so freeing it leaves the sheet usable for more
    // shots. If the lowest shot is in row 2, rows_ is 3 and the picture is 3 * height_ high.
    SDL_Surface* used = SDL_CreateRGBSurfaceWithFormatFrom(sheet_->pixels, sheet_->w, rows_ * height_, 32,
                                                           sheet_->pitch, sheet_->format->format);
    bool saved = IMG_SavePNG(used, file) == 0;
    SDL_FreeSurface(used);
    return saved;
  }

 private:
  int width_, height_, rows_ = 0;
  SDL_Surface* sheet_;
};
