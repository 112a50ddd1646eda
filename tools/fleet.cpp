// fleet FILE.png: draws all ships at all ranks, side by side, as they fire in a running level.
#include <SDL_image.h>

#include <cstdio>
#include <filesystem>

#include "engine/data/content.h"
#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/hand.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "game/state/cache_game.h"

namespace {

constexpr int kWidth = 150, kHeight = 300;
constexpr float kPixelsPerUnit = 66;

// One ship in its own level, drawn into a file.
void Draw(AircraftTypeEnum ship, int rank, const std::string& file) {
  constexpr int kLevelsOfRank = 30;
  CacheGame::SetSpaceShipUserSelected(int(ship));
  CacheGame::SetSpaceShipRank(ship, rank);
  CacheGame::SetSpaceShipLevel(ship, rank * kLevelsOfRank - kLevelsOfRank / 2);
  Engine engine;
  Hand hand(engine);
  Scenes::Load("Ship");
  hand.Wait(4);
  auto camera = SceneObject::Make("eye")->Add<Camera>();
  camera->SetPosition({0, -3.3f});
  camera->zoom = kPixelsPerUnit / Screen::Panels().pixelsPerUnit;
  camera->background = Colour::Hex(0x0b1030);
  DrawToFile(file, kWidth, kHeight);
}

}  // namespace

int main(int count, char** words) {
  if (count != 2) return std::fprintf(stderr, "fleet FILE.png\n"), 1;
  std::filesystem::path folder = std::filesystem::temp_directory_path() / "fleet";
  std::filesystem::create_directories(folder);
  Device::Rehearse(folder);
  Content::AddFolder(SOURCE_DIR "/tests/content");
  Screen::SetPixels({kWidth, kHeight});

  using enum AircraftTypeEnum;
  constexpr AircraftTypeEnum kShips[] = {BataFD, SkyWraith, FuryOfAres, MacBird, TwilightX, StarBomb, IceShard, ThunderBolt};
  constexpr int kRanks = 6;
  SDL_Surface* sheet = SDL_CreateRGBSurfaceWithFormat(0, kWidth * int(std::size(kShips)), kHeight * kRanks, 32, SDL_PIXELFORMAT_RGBA32);
  std::string file = folder / "ship.png";
  for (int column = 0; AircraftTypeEnum ship : kShips) {
    for (int rank = 1; rank <= kRanks; ++rank) {
      Draw(ship, rank, file);
      SDL_Surface* drawn = IMG_Load(file.c_str());
      SDL_Rect place{column * kWidth, (rank - 1) * kHeight, kWidth, kHeight};
      SDL_BlitSurface(drawn, nullptr, sheet, &place);
      SDL_FreeSurface(drawn);
    }
    ++column;
  }
  int failed = IMG_SavePNG(sheet, words[1]);
  SDL_FreeSurface(sheet);
  return failed ? 1 : 0;
}
