// Plays every campaign and extra level, the clan war's bosses, a duel and a match of two against two of each rank, and
// one of the tournament, without drawing, and names the frames whose logic takes longest. How long depends on the
// machine, so they are compared with a frame of the heavy fight of fight.h.
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <ctime>
#include <optional>

#include "bench/fight.h"
#include "engine/device/log.h"
#include "engine/net/network.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_balance.h"
#include "game/net/clan_war_messages.h"
#include "game/net/connect_manager.h"
#include "game/net/records/player.h"
#include "game/start/direct_start.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "tests/game/net/datagrams.h"
#include "tests/hunter.h"
#include "tests/war_fight.h"
#include "tools/campaign.h"
#include "tools/fitting_craft.h"
#include "tools/rehearsal.h"

namespace {

constexpr float kGameFrame = 1 / 60.f;
constexpr int kArrival = 210, kLongestLevel = 200 * 60, kMatch = 120 * 60;  // frames
constexpr double kMostHeavyFrames = 6;
constexpr double kReports = 200;  // that a fight against a boss of the clan war sends in a second, each with its answer

double ProcessorMilliseconds() {
  timespec now;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

constexpr int32_t kMe = 1, kPartner = 2;

// The match relay with a partner behind it, who moves and answers each hit of their harmless shots with damage.
class PartnerLine : public DatagramSocket {
 public:
  std::vector<std::string> Poll() override {
    constexpr int kFrames = 3;  // between two positions
    if (++frame_ % kFrames == 0) {
      const float x = 3 * std::sin(float(frame_) / 60);
      answers_.push_back(Datagram({CachePvp::PLAYER_MOVE, kPartner, Bits(x), Bits(-4)}));
    }
    return std::exchange(answers_, {});
  }
  bool Send(const std::string& datagram) override {
    constexpr int32_t kDamage = 20;
    auto field = [&](size_t place) {
      uint32_t number = 0;
      for (size_t i = 4 * place; i < 4 * place + 4; ++i) number = number << 8 | uint8_t(datagram.at(i));
      return int32_t(number);
    };
    if (field(0) == CachePvp::ENEMY_HP && field(4) == 0)
      answers_.push_back(Datagram({CachePvp::ENEMY_HP, kPartner, field(2), field(3) - kDamage, kDamage}));
    return true;
  }

 private:
  int frame_ = 0;
  std::vector<std::string> answers_;
};

class RelayAlone : public Network {
 public:
  RelayAlone() { Use(this); }
  ~RelayAlone() override { Use(nullptr); }
  bool Reaches(const std::string&) override { return false; }
  std::unique_ptr<Transport> Connect(const std::string& address) override { return Real().Connect(address); }
  std::unique_ptr<WebRequest> Get(const std::string& address) override { return Real().Get(address); }
  std::unique_ptr<DatagramSocket> OpenDatagrams(const std::string&, int) override {
    return std::make_unique<PartnerLine>();
  }
};

void MeetPartner() {
  CachePvp::MyCode = kMe;
  CachePvp::MyTeammateCode = kPartner;
  CachePvp::MyTeamate = CachePvp::MyInfo();
  ConnectManager::HandShake();
}

// The medal rank of "Match1" to "Match8" and of "Pair1" to "Pair8"; 0 for a level.
int RankOf(const std::string& level) {
  return level.starts_with("Match") || level.starts_with("Pair") ? level.back() - '0' : 0;
}

// The tournament lends whatever fires most.
void LoadTournament() {
  CacheGame::SetSpaceShipTournament(int32_t(AircraftTypeEnum::ThunderBolt));
  CacheGame::SetWingManLeftTournament(int32_t(WingmanTypeEnum::LightningBlade));
  CacheGame::SetWingManRightTournament(int32_t(WingmanTypeEnum::Splasher));
  CacheGame::SetWingTournament(int32_t(WingTypeEnum::WingOfResolution));
  LoadMatch(1, MatchKind::kTournament, "Tournament");
}

// The milliseconds of each frame, from the ship's arrival to the end of the fight. Every call plays the same game.
std::vector<double> TimeFrames(const std::string& level) {
  Rehearsal rehearsal;
  const bool isTournament = level == "Tournament", isPair = level.starts_with("Pair");
  const int rank = isTournament ? 8 : RankOf(level);
  const auto type = isPair ? MatchKind::kPair : MatchKind::kDuel;
  Dodger::TakeShip(rank ? FittingCraft(rank, type) : LevelBalance::Of(level));
  if (!rank) SelectLevelOfScene(level);
  Engine engine;
  Hand hand(engine);
  std::optional<WarLine> war;
  if (const WarBoss* boss = WarBossOf(level)) war.emplace(hand, *boss);
  std::optional<RelayAlone> relay;
  if (isPair) relay.emplace(), MeetPartner();
  isTournament ? LoadTournament() : rank ? LoadMatch(rank, type, MatchKind::Of(type).scene) : Scenes::Load(level);
  for (int frame = 0; frame < kArrival; ++frame) engine.Frame(kGameFrame);
  if (rank) LevelManagerCore::Instance()->NextWave();
  if (isPair) LevelManagerCore::Instance()->NextWaveTime();
  std::vector<double> times;
  for (Hunter hunter; !MainScene::Instance()->gameFinished && times.size() < (rank ? kMatch : kLongestLevel);) {
    hunter.Steer(kGameFrame);
    const size_t sent = war ? war->server.Take("clan_war_take_damage").size() : 0;
    double start = ProcessorMilliseconds();
    for (size_t report = sent; war && report < kReports * kGameFrame; ++report)
      CSClanWarTakeDamage{.damageAmount = 1}.Send();
    engine.Frame(kGameFrame);
    times.push_back(ProcessorMilliseconds() - start);
  }
  return times;
}

// The milliseconds of one frame of the heavy fight, from the least disturbed of several stretches.
double TimeHeavyFrame() {
  constexpr int kBullets = 2000, kStretches = 20, kFrames = 50;
  Rehearsal rehearsal;
  std::unique_ptr<Contestant> fight = MakeOurs(MakeFight(kBullets));
  double best = INFINITY;
  for (int stretch = 0; stretch < kStretches; ++stretch) {
    double start = ProcessorMilliseconds();
    for (int frame = 0; frame < kFrames; ++frame) fight->Frame();
    best = std::min(best, (ProcessorMilliseconds() - start) / kFrames);
  }
  return best;
}

struct SlowFrame {
  double milliseconds, second;
  std::string level;
};

// Takes each frame's best of several plays, because slower ones were disturbed by other load.
SlowFrame SlowestFrameOf(const std::string& level) {
  constexpr int kPlays = 3;
  std::vector<double> best = TimeFrames(level);
  for (int play = 1; play < kPlays; ++play) {
    std::vector<double> times = TimeFrames(level);
    for (size_t i = 0; i < std::min(best.size(), times.size()); ++i) best[i] = std::min(best[i], times[i]);
  }
  auto slowest = std::ranges::max_element(best);
  return {*slowest, double(slowest - best.begin() + kArrival) * kGameFrame, level};
}

}  // namespace

// slowest_frame [LEVEL ...]
int main(int count, char** words) {
  constexpr size_t kShown = 5;
  Log::SetOutput(false);  // some bosses log every hit
  std::vector<std::string> levels(words + 1, words + count);
  for (int world = 1; count == 1 && world <= Campaign::kWorlds; ++world)
    std::ranges::copy(Campaign::LevelsOf(world), std::back_inserter(levels));
  for (int scene = 4; count == 1 && scene <= 10; ++scene) {
    if (std::string boss = "LevelBoss" + std::to_string(scene); Scenes::Exists(boss)) levels.push_back(boss);
  }
  for (const char* kind : {"Match", "Pair"}) {
    for (int rank = 1; count == 1 && rank <= 8; ++rank) levels.push_back(kind + std::to_string(rank));
  }
  if (count == 1) levels.push_back("Tournament");
  const double heavy = TimeHeavyFrame();  // first, since it takes longer once the process has grown
  std::vector<SlowFrame> frames;
  for (const std::string& level : levels) frames.push_back(SlowestFrameOf(level));
  std::ranges::sort(frames, std::greater{}, &SlowFrame::milliseconds);
  frames.resize(std::min(frames.size(), kShown));
  std::printf("a frame of the heavy fight: %.2f ms\n", heavy);
  for (const auto& [milliseconds, second, level] : frames) {
    std::printf("slowest frame of %s: %.2f ms after %.2f s, %.1f times as long\n", level.c_str(), milliseconds, second,
                milliseconds / heavy);
  }
  return frames.front().milliseconds > kMostHeavyFrames * heavy;
}
