// look SCENE [--after SECONDS] [--tap NAME] ... [--out FILE.png] [--size 720x1280]
// Draws a scene after some time and scripted input into a picture. The script tools/look builds it first and tells
// more.
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "engine/data/content.h"
#include "engine/device/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/hand.h"
#include "engine/locale/languages.h"
#include "engine/locale/texts.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/calendar.h"
#include "engine/time/time.h"
#include "game/start/direct_start.h"
#include "tools/log_in.h"
#include "tools/prepared_save.h"
#include "tools/rehearsal.h"
#include "tools/stand_in.h"

namespace {

// The number of arguments of each command.
int WordsOf(const std::string& verb) {
  if (verb == "back" || verb == "up") return 0;
  if (verb == "tap" || verb == "after" || verb == "down" || verb == "type" || verb == "draw") return 1;
  if (verb == "hold" || verb == "drag" || verb == "move" || verb == "push") return 2;
  throw std::runtime_error("unknown option --" + verb);
}

// "push EVENT JSON"
void Push(std::optional<StandIn>& server, const std::string& order) {
  if (!server) throw std::runtime_error("--push needs --online");
  size_t event = order.find(' ') + 1, json = order.find(' ', event) + 1;
  server->Push(order.substr(event, json - event - 1), order.substr(json));
}

void Run(int count, char** words) {
  std::string scene, save, language, file = "look.png";
  std::vector<std::string> orders, folders;
  Vec2 size{720, 1280};
  std::optional<StandIn> server;
  for (int i = 1; i < count; ++i) {
    std::string word = words[i];
    if (word.rfind("--", 0) != 0) {
      scene = word;
      continue;
    }
    word.erase(0, 2);
    auto next = [&]() -> std::string {
      if (++i >= count) throw std::runtime_error("--" + word + " needs more words");
      return words[i];
    };
    if (word == "out") {
      file = next();
    } else if (word == "size") {
      if (std::sscanf(next().c_str(), "%fx%f", &size.x, &size.y) != 2)
        throw std::runtime_error("--size is like 720x1280");
    } else if (word == "save") {
      save = next();
    } else if (word == "language") {
      language = next();
    } else if (word == "online") {
      server.emplace();
    } else if (word == "content") {
      folders.push_back(std::filesystem::absolute(next()));
    } else {
      std::string order = word == "after" ? "wait" : word;
      for (int left = WordsOf(word); left > 0; --left) order += ' ' + next();
      orders.push_back(order);
    }
  }
  if (scene.empty()) throw std::runtime_error("which scene? For example: tools/look Level1 --after 12 --out fight.png");
  AddSamplesFor(scene);
  for (const std::string& folder : folders) Content::AddFolder(folder);
  if (!Scenes::Exists(scene)) throw std::runtime_error("there is no scene content/scenes/" + scene + ".json");

  Rehearsal rehearsal;
  Screen::SetPixels(size);
  Engine engine;
  Hand hand(engine);
  if (!save.empty()) PreparedSave::Load(save);
  if (!language.empty()) Texts::SetLanguage(LanguageName(language));
  Calendar::Set(Calendar::Now());  // from now on it runs with the play, which the server's timers follow
  if (server) LogIn(hand);
  SelectLevelOfScene(scene);
  Scenes::Load(scene);
  if (!hand.WaitUntil([&] { return Scenes::ActiveName() == scene; }, 1)) {
    throw std::runtime_error("the scene cannot be opened; the lines above say why");
  }
  if (orders.empty()) orders = {"wait 1"};  // screens arrange themselves in their first frames
  for (const std::string& order : orders) {
    if (order.starts_with("push "))
      Push(server, order);
    else if (order.starts_with("draw "))
      DrawToFile(order.substr(5), int(size.x), int(size.y));
    else
      hand.Do(order);
  }
  DrawToFile(file, int(size.x), int(size.y));
  std::printf("%s: %s after %.1f s\n", file.c_str(), Scenes::ActiveName().c_str(), Time::Real());
}

}  // namespace

int main(int count, char** words) try { Run(count, words); } catch (const std::exception& error) {
  std::fprintf(stderr, "look: %s\n", error.what());
  return 1;
}
