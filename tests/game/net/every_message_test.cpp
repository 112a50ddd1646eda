// Each server message arrives in each kind of scene, wanted or not.

#include <set>
#include <sstream>

#include "engine/time/time.h"
#include "game/frame/game_context.h"
#include "game/net/message.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "tests/game/home/home_play.h"
#include "tests/game/net/server_samples.h"
#include "tests/war_fight.h"

namespace {

using Mode = GameContext::ModeGamePlay;

struct Stage {
  const char* scene;
  Mode mode = Mode::None;  // of a fight

  friend void PrintTo(const Stage& stage, std::ostream* out) { *out << stage.scene; }
};

class EveryMessageTest : public HomePlay, public testing::WithParamInterface<Stage> {
 protected:
  void Begin() {
    GameContext::modeGamePlay = GetParam().mode;
    Open(GetParam().scene);
    hand.Wait(1);
    if (Ref<PlayerInit> ship = AllPlayerManager::LocalPlayer()) ship->ChangeNumberLife(50);  // nobody steers it
  }
  // The open popups that would cover a fight. Toasts and the news may show there.
  static std::set<std::string> Covering() {
    std::istringstream keys(OpenPopups());
    std::set<std::string> open{std::istream_iterator<std::string>(keys), {}};
    open.erase("text_running");
    return open;
  }
  static Back BackOf(const std::string& key) {
    for (const auto& rows : {PopupManager::Listed::Rows(), PopupManagerPelar::Listed::Rows()}) {
      for (const PopupRow& row : rows) {
        if (row.key == key) return row.back;
      }
    }
    return Back::Passes;
  }
  // Closes the popups as a player would. Those that want an answer are closed by their manager.
  void CloseAll() {
    for (int tries = 0; tries < 8 && !Covering().empty(); ++tries) {
      for (const std::string& key : Covering()) {
        if (BackOf(key) == Back::Stays) run().Close(key);
      }
      if (Covering().empty()) break;
      hand.Back();
      hand.Wait(0.3);
    }
    EXPECT_EQ(Covering(), std::set<std::string>());
  }
};

TEST_P(EveryMessageTest, LeavesFightsAloneAndMenusUsable) {
  const auto [scene, mode] = GetParam();
  const bool isFight = mode != Mode::None;
  GoOnline();
  std::optional<WarFight> war;
  if (mode == Mode::ClanWarBoss) war.emplace(server, kWarBosses[0], 1'000'000'000);
  Begin();
  ServerSamples samples;
  for (const std::string& event : ZQNet::ServerMessages::Events()) {
    SCOPED_TRACE(event);
    const Json* sample = samples.Find(event);
    server.Push(event, sample ? sample->Dump() : "{}");
    hand.Wait(0.25);
    EXPECT_EQ(Time::Scale(), 1);
    if (Scenes::ActiveName() != scene) {
      EXPECT_TRUE(!isFight || mode == Mode::pvp) << "it has led to " << Scenes::ActiveName();
      hand.Wait(3);
      Begin();
    } else if (isFight) {
      EXPECT_EQ(Covering(), std::set<std::string>());
    } else {
      CloseAll();
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Scenes, EveryMessageTest,
                         testing::Values(Stage{"Home"}, Stage{"SelectLevel"}, Stage{"PVPMain"}, Stage{"PVPEndGame"},
                                         Stage{"Level5", Mode::Campaign}, Stage{"PVPLevel", Mode::pvp},
                                         Stage{"LevelBoss4", Mode::ClanWarBoss}),
                         [](const auto& info) { return std::string(info.param.scene); });

class StartUpMessagesTest : public HomePlay {};

TEST_F(StartUpMessagesTest, LeadToTheHomeScreen) {
  ServerSamples samples;
  for (int first = 0; first < 4; ++first) {
    SCOPED_TRACE(first);
    Restart();
    hand.WaitUntil([&] { return !server.Take("get_token").empty() || !server.Take("validate_token").empty(); }, 5);
    const std::vector<std::string> events = ZQNet::ServerMessages::Events();
    for (size_t i = size_t(first); i < events.size(); i += 4) {
      if (samples.CallsToAMatch(events[i])) continue;
      const Json* sample = samples.Find(events[i]);
      server.Push(events[i], sample ? sample->Dump() : "{}");
      hand.Wait(0.02);
    }
    EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home"; }, 20)) << Scenes::ActiveName();
  }
}

}  // namespace
