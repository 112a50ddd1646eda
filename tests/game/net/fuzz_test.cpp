// Sends the game 100,000 mutated server messages. Under ./test --sanitize this also finds what doesn't crash at once.

#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/device/log.h"
#include "game/clans/popup_clan.h"
#include "game/frame/game_context.h"
#include "game/net/message.h"
#include "game/net/net_manager.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/config_loader_init.h"
#include "game/state/player_data_util.h"
#include "tests/scripted_server.h"

namespace {

// Makes sound messages from the samples of tests/content/server_messages.json, and damages them.
class Mutator {
 public:
  Mutator() {
    samples_["player"]["data"] = PlayerDataUtil::GetPlayerProfileData().ToString();
    samples_["messages"]["force_update"]["data"] = samples_["player"]["data"];
  }

  std::string Packet(const std::string& event) {
    // An event without a sample borrows the fields of another.
    const Json* sample = samples_["messages"].Find(event);
    Json fields = sample ? *sample : Random::Pick(samples_["messages"].Members()).value;
    if (fields.Find("player")) fields["player"] = samples_["player"];
    if (Random::Chance(0.1f)) fields["status"] = Random::Through(0, 40);
    for (int count = Random::Through(1, 3); count > 0; --count) Mutate(fields);
    std::string packet = "42[" + Json(event).Dump() + ',' + fields.Dump() + ']';
    if (Random::Chance(0.1f)) MutateBytes(packet, 2);
    return packet;
  }

 private:
  void Mutate(Json& value) {
    bool goesDeeper = Random::Chance(0.9f);
    if (goesDeeper && value.IsObject() && !value.Members().empty())
      return MutateOneOf(value.Members(), &Json::Member::value);
    if (goesDeeper && value.IsList() && !value.Items().empty()) return MutateOneOf(value.Items(), std::identity());
    if (goesDeeper && value.IsText() && !value.Text().empty()) return MutateText(value);
    value = Random::Pick(samples_["values"].Items());
  }

  void MutateOneOf(auto& parts, auto valueOf) {
    auto part = parts.begin() + Random::Below(int(parts.size()));
    switch (Random::Below(10)) {
      case 0: return void(parts.erase(part));
      case 1: return parts.push_back(std::decay_t<decltype(*part)>(*part));
      default: return Mutate(std::invoke(valueOf, *part));
    }
  }

  // A snapshot is JSON within a text.
  void MutateText(Json& value) {
    std::string text = value.Text();
    if (text != samples_["player"]["data"].Text() || Random::Chance(0.2f)) {
      MutateBytes(text, 0);
      value = text;
      return;
    }
    Json inner = Json::Parse(text);
    for (int count = Random::Through(1, 5); count > 0; --count) Mutate(inner);
    value = inner.Dump();
  }

  static void MutateBytes(std::string& text, int from) {
    auto at = size_t(Random::Below(from, int(text.size())));
    if (Random::Chance(0.3f)) return text.resize(at);
    text[at] = char(Random::Below(256));
  }

  Json samples_ = *Content::ReadJson("server_messages.json");
};

class FuzzTest : public OnlinePlay, public testing::WithParamInterface<const char*> {
 protected:
  ~FuzzTest() override { Log::SetOutput(true); }
};

TEST_P(FuzzTest, MutatedMessagesNeitherCrashNorHang) {
  ConfigLoaderInit::Instance();
  Open(GetParam());
  GoOnline();
  for (const char* event : {"validate_token", "validate_device_id", "get_token"}) server.Ignore(event);
  if (GetParam() == std::string("Popups")) {  // with the screen that listens to most messages
    PopupManager::Instance()->ShowClanPopup();
    PopupClan::Instance()->bMyClan();
  }
  Random::Seed(std::hash<std::string>()(GetParam()));
  Mutator mutator;
  std::vector<std::string> events = ZQNet::ServerMessages::Events();
  for (int frame = 0; frame < 1250; ++frame) {
    Log::SetOutput(false);
    // Most of the time would go into pushing the player after each log-in, so most frames do without.
    GameContext::isInGameCampaign = frame % 50 != 0;
    for (int i = 0; i < 20; ++i) server.PushPacket(mutator.Packet(Random::Pick(events)));
    hand.Wait(1 / 60.0);
    server.TakeEvents();
    ASSERT_FALSE(HasFailure());
  }
  EXPECT_EQ(server.connections.size(), 1u) << "no message may cost the connection";
  EXPECT_FALSE(CachePvp::isForceUpdate);
  server.Push("level_modify", R"({"message": "still listening"})");
  hand.Wait(0.05);
  EXPECT_TRUE(Logged("still listening"));
}

INSTANTIATE_TEST_SUITE_P(Scenes, FuzzTest,
                         testing::Values("Home", "SelectLevel", "Level1", "Popups", "PVPMain", "PVPLevel"),
                         [](const auto& info) { return info.param; });

}  // namespace
