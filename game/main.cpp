#include <span>

#include "engine/app.h"
#include "engine/device/files.h"
#include "engine/net/network.h"
#include "game/start/direct_start.h"

// tormek-vashu [--offline] [SCENE]: plays the game, or begins with another scene.
int main(int count, char** words) {
  std::string scene = "LoadStart";
  for (std::string word : std::span(words + 1, words + count)) {
    if (word == "--offline")
      Network::Use(&Network::Offline());
    else
      scene = word;
  }
  // A sample must not touch the player's own save.
  if (AddSamplesFor(scene)) Folders::Use(Folders::Data() + "/samples");
  return RunApp(scene, [&] { SelectLevelOfScene(scene); });
}
