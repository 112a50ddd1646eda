#include <filesystem>

#include "engine/app.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/net/network.h"
#include "engine/object/scene.h"
#include "game/frame/mode_rules.h"
#include "game/frame/numbers.h"
#include "game/frame/settings.h"
#include "game/levels/main_scene.h"
#include "game/pvp/pvp_ui_manager.h"
#include "game/start/direct_start.h"
#include "tools/prepared_save.h"

namespace {

// Gives a prepared saved game a folder of its own. Returns the save at its first use, when it has to be written there.
std::optional<PreparedSave> OpenPreparedSave(const std::string& name) {
  std::string file = SAVES_DIR "/" + name + ".json";
  std::optional<std::string> text = Files::Read(file);
  if (!text) throw DataError("there is no saved game " + file);
  Folders::Use(Folders::Data() + "/saves/" + name);
  if (std::filesystem::exists(Folders::Data() + "/store.json")) return {};
  return FromJson<PreparedSave>(Json::Parse(*text));
}

// Prints every entry, since the start-up scene switches the log's own output off.
void PrintLog() {
  Log::SetOutput(false);
  Log::Listen([](Log::Kind, std::string_view text) { std::fprintf(stderr, "%.*s\n", int(text.size()), text.data()); });
  Scenes::OnLoaded().Add([](const std::string& scene) { Log::Info("Opened the scene " + scene); });
}

bool InMenu() { return !MainScene::Instance(); }
// A player who looks for a match waits without a touch, until it begins.
bool MayRest() {
  Ref<PvPUIManager> lobby = PvPUIManager::Instance();
  return InMenu() && !(lobby && lobby->IsSearching());
}
bool InMenuOrMatch() { return InMenu() || ModeRules::Now().isMatch; }

}  // namespace

// tormek-vashu [--offline] [--port N] [--log] [--save NAME] [SCENE]: plays the game, or begins with another scene. The
// port is the server's. With a prepared saved game it also goes on in the background, so that two windows can play each
// other.
int main(int count, char** words) try {
  std::string scene = "LoadStart";
  std::optional<PreparedSave> save;
  bool isPrepared = false, isLogged = false;
  std::function<bool()> runsWithoutFocus = [] { return false; };
  for (int i = 1; i < count; ++i) {
    std::string word = words[i];
    if (word == "--offline") {
      Network::Use(&Network::Offline());
    } else if (word == "--port" && i + 1 < count) {
      Settings::port = ParseNumber<uint16_t>(words[++i]).value_or(0);
      if (!Settings::port)
        throw DataError("--port takes a number from 1 to 65535, not \"" + std::string(words[i]) + '"');
    } else if (word == "--log") {
      isLogged = true;
    } else if (word == "--save" && i + 1 < count) {
      save = OpenPreparedSave(words[++i]);
      isPrepared = true;
      runsWithoutFocus = InMenuOrMatch;
    } else {
      scene = word;
    }
  }
  // A sample must not touch the player's own saved game.
  if (AddSamplesFor(scene) && !isPrepared) Folders::Use(Folders::Data() + "/saves/samples");
  auto prepare = [&] {
    if (isLogged) PrintLog();
    if (save) save->Write();
    SelectLevelOfScene(scene);
  };
  return RunApp(scene, prepare, MayRest, runsWithoutFocus);
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
