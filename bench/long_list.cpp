// Flings through lists of 100 and of 10,000 players, lets lines arrive in chat rooms of 200 and of 5,000, and scores in
// live lists of 12 and of 1,000 matches. It prints what a frame costs, and fails when the long list costs more. A list
// whose pictures never arrive must not cost more either than one with all of them.
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <optional>

#include "engine/device/log.h"
#include "engine/net/network.h"
#include "engine/object/engine.h"
#include "game/chat/chat_list.h"
#include "game/lists/record_list.h"
#include "game/net/cache_avatar_manager.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/net/records/player.h"
#include "game/net/tournament_messages.h"
#include "game/pvp/live_scores.h"
#include "game/social/player_card.h"
#include "game/state/cache_pvp.h"
#include "tools/rehearsal.h"

namespace {

class BenchRow : public RowOf<Mp::Pvp::Player> {
 public:
  void SetData(const Mp::Pvp::Player& player) override { Get<PlayerCard>()->Show(player); }
};
class BenchList : public ListOf<Mp::Pvp::Player> {};
COMPONENT(BenchRow)
COMPONENT(BenchList)

// In microseconds, of the processor, since other load must not count.
double Now() { return double(std::clock()) * 1e6 / CLOCKS_PER_SEC; }

// A network on which every HTTP request goes to a host that takes the connection and never answers.
class SilentHost : public Network {
 public:
  SilentHost() {
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof place;
    bind(listener_, reinterpret_cast<sockaddr*>(&place), size);
    listen(listener_, SOMAXCONN);
    getsockname(listener_, reinterpret_cast<sockaddr*>(&place), &size);
    address_ = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
    Use(this);
  }
  ~SilentHost() override {
    Use(nullptr);
    close(listener_);
  }
  bool Reaches(const std::string&) override { return true; }
  std::unique_ptr<Transport> Connect(const std::string& address) override { return Offline().Connect(address); }
  std::unique_ptr<WebRequest> Get(const std::string&) override { return Real().Get(address_); }
  std::unique_ptr<DatagramSocket> OpenDatagrams(const std::string& ip, int port) override {
    return Offline().OpenDatagrams(ip, port);
  }

 private:
  int listener_ = socket(AF_INET, SOCK_STREAM, 0);
  std::string address_;
};

enum class Pictures { None, Arrived, Missing };

// Microseconds a frame, at 2000 units a second down and up again.
double FrameTime(int players, Pictures pictures = Pictures::None) {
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
    if (pictures != Pictures::None) records[i].facebookId = records[i].code;
    const uint8_t pixel[4] = {};
    if (pictures == Pictures::Arrived)
      CacheAvatarManager::Instance()->DownloadImageFormUrl("", records[i].code, Photo::FromPixels(1, 1, pixel));
  }
  list->InitTableView(records);
  constexpr int kFrames = 600;
  double best = 1e9;
  for (int round = 0; round < 5; ++round) {
    const double start = Now();
    for (int i = 0; i < kFrames; ++i) {
      list->draggablePanel->MoveBy({0, i / 150 % 2 ? -33.f : 33.f});
      engine.Frame(1 / 60.0);
    }
    best = std::min(best, (Now() - start) / kFrames);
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
    const double start = Now();
    for (int i = 0; i < kArrivals; ++i) {
      Messages::Send(EventName::Clan::InputChatSubmitClan, SCClanChat{.chat = room.histories[i]});
      engine.Frame(1 / 60.0);
    }
    best = std::min(best, (Now() - start) / kArrivals);
  }
  return best;
}

// Microseconds for a second of the live scores: the news of a dozen matches of two against two, and the frame that
// shows them.
double LiveScoresTime(int matches) {
  Log::SetOutput(false);  // the list finds no server
  Engine engine;
  auto list = Instantiate(Template::FromData(Json::Parse(R"({ "name": "root", "UIRoot": {}, "children": [
    { "name": "shared", "ConfigLoaderInit": {}, "PopupManager": {} }, { "name": "total", "Label": {} }, { "name": "loading" },
    { "name": "list", "template": "lists/list", "InfiniteListPopupLiveScore": {
      "itemPrefab": "pvp/live_score", "lTotalMatch": "total", "fxLoading": "loading", "enableLog": false } }] })")))
                  ->GetInChildren<InfiniteListPopupLiveScore>();
  CachePvp::LoadLiveScore = CSLiveScoreJoin::TYPE_PVP_2VS2;
  CoopPvPTeamData team;
  for (const char* code : {"7", "8"}) team.members.push_back({.player = Mp::Pvp::Player{.code = code, .name = "Ace"}});
  SCLiveScore news;
  news.roomData = CoopPvPRoomData{.state = CoopPvPRoomData::START, .teams = {team, team}};
  std::vector<LiveMatch> shown;
  for (int i = 0; i < matches; ++i) news.roomData->id = std::to_string(i), shown.emplace_back(*news.roomData);
  list->InitTableView(shown);
  double best = 1e9;
  for (int second = 0; second < 50; ++second) {
    const double start = Now();
    for (int i = 0; i < 12; ++i) {
      news.roomData->id = std::to_string(i);
      news.roomData->teams[0].score += 10 * i;
      Messages::Send(EventName::LiveScore::LoadedRoomInfo, news);
    }
    engine.Frame(1 / 60.0);
    best = std::min(best, Now() - start);
  }
  return best;
}

}  // namespace

int main() {
  Rehearsal rehearsal;
  double few = FrameTime(100), many = FrameTime(10000);
  std::printf("a frame of a list: %.0f us with 100 players, %.0f us with 10,000\n", few, many);
  std::optional<SilentHost> host(std::in_place);
  double arrived = FrameTime(100, Pictures::Arrived), missing = FrameTime(100, Pictures::Missing);
  std::printf("a frame of a list of 100 players: %.0f us with their pictures, %.0f us while none arrives\n", arrived,
              missing);
  host.reset();
  double quiet = NewLineTime(200), busy = NewLineTime(5000);
  std::printf("a new line of a chat: %.0f us in a room of 200, %.0f us in one of 5,000\n", quiet, busy);
  double dozen = LiveScoresTime(12), thousand = LiveScoresTime(1000);
  std::printf("a second of live scores: %.0f us with 12 matches, %.0f us with 1,000\n", dozen, thousand);
  constexpr double kNoise = 1.5;
  constexpr double kTransfers = 30;  // microseconds: each of the six on their way costs a few system calls a frame
  bool failed = false;
  auto expect = [&](const char* what, double costs, double most) {
    if (costs <= most) return;
    std::printf("FAILED: %s: %.1f us, allowed are %.1f\n", what, costs, most);
    failed = true;
  };
  expect("the long list", many, few * kNoise);
  expect("the list without its pictures", missing, arrived + kTransfers);
  expect("the full chat room", busy, quiet * kNoise);
  expect("many live scores", thousand, dozen * kNoise);
  return failed;
}
