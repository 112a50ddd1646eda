// Sends the game 100,000 mutated server messages, and a match 30,000 random datagrams. Under ./test --sanitize this
// also finds what doesn't crash at once.

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "game/clans/popup_clan.h"
#include "game/frame/game_context.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/connect_manager.h"
#include "game/net/message.h"
#include "game/net/net_manager.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/config_loader_init.h"
#include "tests/game/net/datagrams.h"
#include "tests/game/net/server_samples.h"
#include "tests/scripted_server.h"

namespace {

// Damages sound messages.
class Mutator {
 public:
  // Draws the fields from the event's own sample if it has one, damages them one to three times
  // while they are still JSON, and only then turns them into a packet such as 42["my_clan",{...}].
  // Most packets therefore stay readable and get past the parser to the code that handles them.
  std::string Packet(const std::string& event) {
    // An event without a sample borrows the fields of another.
    const Json* sample = samples_.Find(event);
    Json fields = sample ? *sample : Random::Pick(samples_.messages()).value;
    // LoadLiveScore is set by the test before it opens the live score popup, so the sample carries
    // the type that the game holds at that moment. The mutations that follow may still change it.
    if (fields.Find("rooms")) fields["type"] = CachePvp::LoadLiveScore;
    if (Random::Chance(0.1f)) fields["status"] = Random::Through(0, 40);
    for (int count = Random::Through(1, 3); count > 0; --count) Mutate(fields);
    std::string packet = "42[" + Json(event).Dump() + ',' + fields.Dump() + ']';
    // One packet in ten is damaged as raw text too. Starting at 2 spares the leading 42.
    if (Random::Chance(0.1f)) MutateBytes(packet, 2);
    return packet;
  }

 private:
  // Walks down from the value and goes one level deeper nine times in ten, so damage may land at
  // any depth. Where it stops, the value gives way to an odd one; numbers, truth values, null and
  // anything empty offer no way down and are always replaced.
  void Mutate(Json& value) {
    bool goesDeeper = Random::Chance(0.9f);
    if (goesDeeper && value.IsObject() && !value.Members().empty())
      return MutateOneOf(value.Members(), &Json::Member::value);
    if (goesDeeper && value.IsList() && !value.Items().empty()) return MutateOneOf(value.Items(), std::identity());
    if (goesDeeper && value.IsText() && !value.Text().empty()) return MutateText(value);
    value = Random::Pick(samples_.oddValues());
  }

  // The parts must not be empty, which Mutate checks. Of ten draws one erases the part, one
  // appends a copy of it and eight go on into it. For an object the copy repeats a name. valueOf
  // leads from a part to its Json: a member pointer for objects, the identity for lists, and
  // std::invoke takes both.
  void MutateOneOf(auto& parts, auto valueOf) {
    auto part = parts.begin() + Random::Below(int(parts.size()));
    switch (Random::Below(10)) {
      case 0: return void(parts.erase(part));
      // The copy is complete before the container grows, since growing may move the element that
      // part points to.
      case 1: return parts.push_back(std::decay_t<decltype(*part)>(*part));
      default: return Mutate(std::invoke(valueOf, *part));
    }
  }

  // A snapshot is JSON within a text.
  void MutateText(Json& value) {
    std::string text = value.Text();
    // Only a text equal to the untouched snapshot is opened up. One in five of those, and every
    // other text, is damaged byte by byte, which for a snapshot mostly means JSON that no longer
    // parses.
    if (text != snapshot_ || Random::Chance(0.2f)) {
      MutateBytes(text, 0);
      value = text;
      return;
    }
    // The inner JSON is changed as a tree and written out again, so the text stays well-formed and
    // the damage reaches the code that reads the snapshot's fields.
    Json inner = Json::Parse(text);
    for (int count = Random::Through(1, 5); count > 0; --count) Mutate(inner);
    value = inner.Dump();
  }

  // The text must be longer than from. Three times in ten it is cut off at the chosen place,
  // otherwise one byte there becomes any of 256 values, including zero and bytes that are not
  // valid UTF-8.
  static void MutateBytes(std::string& text, int from) {
    auto at = size_t(Random::Below(from, int(text.size())));
    if (Random::Chance(0.3f)) return text.resize(at);
    text[at] = char(Random::Below(256));
  }

  ServerSamples samples_;
  const std::string snapshot_ = PlayerDataUtil::GetPlayerProfileData().ToString();
};

// The parameter is the name of the scene to open, except for ClanWar, which opens Popups with
// other popups on it.
class FuzzTest : public OnlinePlay, public testing::WithParamInterface<const char*> {};

TEST_P(FuzzTest, MutatedMessagesNeitherCrashNorHang) {
  ConfigLoaderInit::Instance();
  const bool isWar = GetParam() == std::string("ClanWar");
  Open(isWar ? "Popups" : GetParam());
  GoOnline();
  // The scripted server no longer answers these log-in steps itself, so what the game hears about
  // them comes from the mutated packets.
  for (const char* event : {"validate_token", "validate_device_id", "get_token"}) server.Ignore(event);
  if (GetParam() == std::string("Popups")) {  // with the screen that listens to most messages
    PopupManager::Instance()->ShowClanPopup();
    PopupClan::Instance()->bMyClan();
  }
  if (GetParam() == std::string("SelectLevel")) {
    PopupManager::Instance()->ShowTournamentPopup();
    PopupManager::Instance()->ShowBonusRewardPopup(1);
    PopupManager::Instance()->ShowBuyTicketPopup();
  }
  if (isWar) {
    PopupManager& popups = *PopupManager::Instance();
    popups.ShowWardayPopup();
    popups.ShowSelectLevelClanWarPopup();
    popups.ShowLogClanWarPopup();
    popups.ShowArmoryPopup();
    popups.ShowRewardInfoClanWarPopup();
    popups.ShowHistoryClanWarPopup();
    popups.ShowLeaderboardClanWarPopup();
    popups.ShowResultWeekPopup();
    popups.ShowCompleteLevelClanWarPopup();
  }
  // Each parameter gets its own sequence of messages, and a failing scene can be run again by
  // itself with the same one.
  Random::Seed(std::hash<std::string>()(GetParam()));
  Mutator mutator;
  std::vector<std::string> events = ZQNet::ServerMessages::Events();
  // At most one pair fits the parameter. The kind has to be set before the popup opens, and Packet
  // reads it later.
  for (auto [scene, kind] : {std::pair("Home", 2), {"PVPMain", 0}}) {
    if (GetParam() != std::string(scene)) continue;
    CachePvp::LoadLiveScore = kind;
    PopupManager::Instance()->ShowLiveScorePopup();
  }
  for (int frame = 0; frame < 1250; ++frame) {
    Log::SetOutput(false);
    // Most of the time would go into pushing the player after each log-in, so most frames do without.
    GameContext::isInGameCampaign = frame % 50 != 0;
    // 1250 frames of 20 packets make 25,000 for each parameter.
    for (int i = 0; i < 20; ++i) server.PushPacket(mutator.Packet(Random::Pick(events)));
    hand.Wait(1 / 60.0);
    // Throws away the requests recorded so far, which would otherwise pile up over the run.
    server.TakeEvents();
    // Stops at the first frame with a failure, close to the messages that caused it.
    ASSERT_FALSE(HasFailure());
  }
  EXPECT_EQ(server.connections.size(), 1u) << "no message may cost the connection";
  EXPECT_FALSE(CachePvp::isForceUpdate);
  server.Drop();  // or the game may be waiting to log in to an account that a message has named
  hand.Wait(2);
  // A sound message whose text has to turn up in the log shows that the game still reads and
  // handles messages after the flood and a reconnection.
  server.Push("level_modify", R"({"message": "still listening"})");
  hand.Wait(0.05);
  EXPECT_TRUE(Logged("still listening"));
}

// The parameter becomes part of the test's name, so each value must be unique and consist of
// letters and digits.
INSTANTIATE_TEST_SUITE_P(Scenes, FuzzTest,
                         testing::Values("Home", "SelectLevel", "Level1", "Popups", "ClanWar", "PVPMain", "PVPLevel"),
                         [](const auto& info) { return info.param; });

class DatagramFuzzTest : public OnlinePlay {
 protected:
  // The one sender whose datagrams should count. The test makes it the teammate's code, and 100003
  // plays a stranger.
  static constexpr int32_t kPartner = 100002;

  static int32_t AnyNumber() {
    static const std::vector<int32_t> kOdd = {0, 1, -1, INT32_MAX, INT32_MIN, 0x7fc00000 /* not a number */};
    if (Random::Chance(0.3f)) return Random::Pick(kOdd);
    // The wide half first draws from -2147483647 to -1 and then adds INT32_MAX in half of the
    // cases, which gives 0 to 2147483646. Neither sum overflows.
    return Random::Chance(0.5f) ? Random::Through(-50, 50)
                                : Random::Through(-INT32_MAX, -1) + Random::Below(2) * INT32_MAX;
  }
  // The uid is picked from one arbitrary number and those of all living enemies, so with nine
  // enemies nine datagrams in ten name a real one.
  static std::string AnyDatagram(int32_t sender) {
    std::vector<int32_t> uids = {AnyNumber()};
    for (BaseEnemy& enemy : LevelManager::aliveEnemy) uids.push_back(enemy.uid);
    return Datagram({Random::Through(-1, 8), sender, Random::Pick(uids), AnyNumber(), AnyNumber(), AnyNumber()});
  }
  // Calls datagram anew for each of the 20 datagrams in a frame. A failure leaves only this
  // function, and the test goes on after it.
  void Flood(int frames, auto datagram) {
    for (int frame = 0; frame < frames; ++frame) {
      for (int i = 0; i < 20; ++i) server.PushDatagram(datagram());
      hand.Wait(1 / 60.0);
      server.TakeDatagrams();
      ASSERT_FALSE(HasFailure());
    }
  }
};

TEST_F(DatagramFuzzTest, RandomDatagramsDoNoHarmAndStrangersNothing) {
  Log::SetOutput(false);
  GameContext::modeGamePlay = GameContext::ModeGamePlay::PVP2vs2;
  CachePvp::MyTeammateCode = kPartner;
  Open("Level1");
  ConnectManager::HandShake();
  hand.Wait(3);
  LevelManagerCore::Instance()->NextWave();
  // Without enemies there would be no real uid to aim at, and the checks on their health would
  // mean nothing.
  ASSERT_TRUE(hand.WaitUntil([] { return !CoopEnemies::dictionaryEnemy.empty(); }, 10));
  Random::Seed(1);
  // Half come from a fixed stranger and half from arbitrary senders. The seed above keeps the draw
  // the same in each run.
  Flood(500, [] { return AnyDatagram(Random::Chance(0.5f) ? 100003 : AnyNumber()); });
  // The right sender, but at most the first 11 bytes of each datagram.
  Flood(250, [] { return AnyDatagram(kPartner).substr(0, size_t(Random::Below(12))); });
  EXPECT_TRUE(CoopEnemies::dictionaryCurrentHPEnemy.empty()) << "only the partner's whole reports count";
  Flood(750, [] { return AnyDatagram(kPartner); });
  // Whole datagrams from the partner do leave a mark, so the empty dictionary above was not due to
  // datagrams that never arrived.
  EXPECT_FALSE(CoopEnemies::dictionaryCurrentHPEnemy.empty());
}

}  // namespace
