// Flings through lists of 100 and of 10,000 players, and lets lines arrive in chat rooms of 200 and of 5,000. It prints
// what a frame costs, and fails when the long list costs more.
#include <algorithm>
#include <cstdio>
#include <ctime>

#include "engine/object/engine.h"
#include "game/chat/chat_list.h"
#include "game/lists/record_list.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/net/records/player.h"
#include "game/social/player_card.h"
#include "tools/rehearsal.h"

namespace {

class BenchRow : public RowOf<Mp::Pvp::Player> {
 public:
  void SetData(const Mp::Pvp::Player& player) override { Get<PlayerCard>()->Show(player); }
};
class BenchList : public ListOf<Mp::Pvp::Player> {};
COMPONENT(BenchRow)
COMPONENT(BenchList)

// Microseconds a frame, at 2000 units a second down and up again.
double FrameTime(int players) {
  Engine engine;
  auto list = Instantiate(Template::FromData(Json::Parse(R"({ "name": "root", "UIRoot": {}, "children": [
    { "name": "list", "template": "lists/list", "BenchList": { "cellHeight": 115, "enableLog": false,
      "itemPrefab": { "name": "row", "template": "lists/player", "BenchRow": {} } } }] })")))
                  ->GetInChildren<BenchList>();
  std::vector<Mp::Pvp::Player> records(players);
  for (int i = 0; i < players; ++i) {
    records[i].code = std::to_string(i);
    records[i].name = "player " + records[i].code;
    records[i].country = i % 2 ? "fr" : "vn";
  }
  list->InitTableView(records);
  constexpr int kFrames = 600;
  double best = 1e9;
  for (int round = 0; round < 5; ++round) {
    std::clock_t start = std::clock();  // of the processor, since other load must not count
    for (int i = 0; i < kFrames; ++i) {
      list->draggablePanel->MoveBy({0, i / 150 % 2 ? -33.f : 33.f});
      engine.Frame(1 / 60.0);
    }
    best = std::min(best, double(std::clock() - start) * 1e6 / CLOCKS_PER_SEC / kFrames);
  }
  return best;
}

// Microseconds for a new line and the frame that shows it.
double NewLineTime(int lines) {
  Engine engine;
  Instantiate(Template::FromData(Json::Parse(R"({ "name": "root", "UIRoot": {}, "children": [
    { "name": "room", "template": "chat/lines", "active": true, "InfiniteListChatWorldPopulator": {
      "itemPrefab": "chat/player_line", "cellHeight": 56, "padding": 10, "enableLog": false } }] })")));
  SCClanJoinChat room;
  room.type = CSClanChat::CHAT_WORLD;
  for (int i = 0; i < lines; ++i)
    room.histories.push_back(
        {.type = room.type, .code = std::to_string(i % 7), .content = "What a flight!", .time = i});
  double best = 1e9;
  for (int round = 0; round < 5; ++round) {
    Messages::Send(EventName::Clan::LoadedChat, room);
    constexpr int kArrivals = 100;
    auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < kArrivals; ++i) {
      Messages::Send(EventName::Clan::InputChatSubmitClan, SCClanChat{.chat = room.histories[i]});
      engine.Frame(1 / 60.0);
    }
    std::chrono::duration<double, std::micro> time = std::chrono::steady_clock::now() - start;
    best = std::min(best, time.count() / kArrivals);
  }
  return best;
}

}  // namespace

int main() {
  Rehearsal rehearsal;
  double few = FrameTime(100), many = FrameTime(10000);
  std::printf("a frame of a list: %.0f us with 100 players, %.0f us with 10,000\n", few, many);
  double quiet = NewLineTime(200), busy = NewLineTime(5000);
  std::printf("a new line of a chat: %.0f us in a room of 200, %.0f us in one of 5,000\n", quiet, busy);
  return many > few * 1.5 || busy > quiet * 1.5;  // the rest is noise
}
