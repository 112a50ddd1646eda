// duels PLAYER [--kind KIND] [--rank NUMBER] [--OPTION N] [--film FILE.png]: see the script tools/duels.
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <map>
#include <string>

#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/device/files.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/calendar.h"
#include "engine/time/time.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/match_messages.h"
#include "game/net/tournament_messages.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/match_kind.h"
#include "game/state/cache_game.h"
#include "tests/duelist.h"
#include "tools/fitting_craft.h"
#include "tools/log_in.h"
#include "tools/problems.h"
#include "tools/rehearsal.h"
#include "tools/sheet.h"
#include "tools/stand_in.h"

namespace {

constexpr double kSeconds = 120;

struct Kind {
  const char* name;
  MatchKind::Type type;
  const char* scene;  // those without a match screen are in tests/content
  std::vector<int> rows;
};
const Kind kKinds[] = {{"duel", MatchKind::kDuel, "PVPLevel", {1, 2, 3, 4, 5, 6, 7, 8}},
                       {"pair", MatchKind::kPair, "PairWaves", {1, 2, 3, 4, 5, 6, 7, 8}},
                       {"tournament", MatchKind::kTournament, "TournamentWaves", {1, 2, 3, 6, 7, 8, 9, 10}}};

// A picture of each second.
class Film {
 public:
  // Can be called as often as one likes: it draws only when a second has passed since the last
  // picture, and nothing more once the sheet is full. The sheet fills row by row, so the picture
  // after the first 17 goes to column 2 of row 1, both counted from 0.
  void Watch() {
    if (Time::Real() < next_ || shown_ == kColumns * kRows) return;
    next_ = Time::Real() + 1;
    sheet_.Add(shown_ % kColumns, shown_ / kColumns);
    ++shown_;
  }
  bool Save(const std::string& file) { return sheet_.Save(file.c_str()); }

 private:
  // Room for 165 pictures, more than the seconds of a flight in Fly.
  static constexpr int kColumns = 15, kRows = 11;

  Sheet sheet_{kColumns, kRows, 180, 320};
  int shown_ = 0;
  double next_ = 0;
};

// Deals 0.8 times the damage that the player does, to enemies on the side that the player leaves free.
class Partner {
 public:
  int kills = 0, score = 0;

  Partner() {
    // Hits only add to a debt, which Fight pays out later. A hit of 10 adds 8. The listener keeps
    // `this`, so a partner has to stay where it was made.
    CoopEnemies::OnHit.Add([this](BaseEnemy&, int damage) { owed_ += 0.8 * damage; });
  }
  void Fight(const PlayerInit& player) {
    const float side = player.Aircraft()->position().x;
    // The first round takes the enemies on the other side of the middle from the player, the
    // second the rest. An enemy or a player exactly in the middle gives a product of 0, which
    // counts as not free.
    for (bool free : {true, false}) {
      for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
        const Vec2 at = enemy.position();
        if (std::abs(at.x) > 3.4f || std::abs(at.y) > 5.5f || (at.x * side < 0) != free) continue;
        if (enemy.currentHP <= 0 || enemy.object().tag() == "Hazzard") continue;
        const int damage = int(std::min(owed_, double(enemy.currentHP)));
        // The enemy still has hit points, so less than 1 means that the debt is used up, and no
        // other enemy could get anything either. The fraction stays for the next call.
        if (damage < 1) return;
        owed_ -= damage;
        // Compared before TakeHit, while currentHP is still what it was before the hit. With a
        // debt of 50 and enemies of 30 and 40, the first counts as a kill and the second is left
        // with 20.
        if (damage == enemy.currentHP) ++kills, score += enemy.score;
        CoopEnemies::TakeHit(enemy.uid, enemy.currentHP - damage, damage);
      }
    }
  }

 private:
  double owed_ = 0;
};

struct Flight {
  int score = 0, lives = 0, waves = 0;
  double seconds = 0, shot = 0;
};

struct Options {
  const Limits* limits = nullptr;  // none: the ship isn't steered
  // The first of the table, a duel.
  const Kind* kind = kKinds;
  // The keys are the options as they are typed, so main can look them up directly. Rank 0 stands
  // for all rows of the kind, and 0 matches for the separate flights of Fly.
  std::map<std::string, int> numbers{{"--rank", 0}, {"--seeds", 4}, {"--matches", 0},
                                     {"--wins", 0}, {"--wing", 3},  {"--wingmen", 7}};
  std::string film;
};

void TakeLentCraft(int ship, int wing, int wingmen) {
  CacheGame::SetSpaceShipTournament(ship);
  CacheGame::SetWingTournament(wing);
  CacheGame::SetWingManLeftTournament(wingmen);
  CacheGame::SetWingManRightTournament(wingmen);
}

int Sum(const std::unordered_map<std::string, int>& counts) {
  int sum = 0;
  for (const auto& [kind, count] : counts) sum += count;
  return sum;
}

// `row` is the rank, or in the tournament the ship.
Flight Fly(const Options& options, int row, unsigned seed) {
  // In the tournament the rank plays no part: craft and match are those of rank 1, and `row`
  // chooses the lent ship that is flown instead.
  const bool lent = options.kind->type == MatchKind::kTournament;
  const Limits* limits = options.limits;
  Rehearsal rehearsal;
  std::filesystem::current_path(rehearsal.folder());
  Store::Open(rehearsal.folder());
  Dodger::TakeShip(FittingCraft(lent ? 1 : row, options.kind->type));
  if (lent) TakeLentCraft(row, options.numbers.at("--wing"), options.numbers.at("--wingmen"));
  Engine engine;
  // The same number seeds the game and the dodger, so a flight can be repeated.
  Random::Seed(seed);
  Hand hand(engine);
  LoadMatch(lent ? 1 : row, options.kind->type, options.kind->scene);
  hand.Wait(2);
  auto& level = static_cast<LevelManager&>(*LevelManagerCore::Instance());
  level.NextWave(), level.NextWaveTime();  // of which the one does nothing that doesn't suit these waves
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  // An idle player gets a dodger too, but the loop below never lets it play.
  Dodger dodger(hand, player, limits ? *limits : Limits(), seed);
  Partner partner;
  std::optional<Film> film;
  if (!options.film.empty()) film.emplace();
  Flight flight;
  // The time is taken after each step, so a flight can last a little longer than kSeconds. It ends
  // early when the last life is gone.
  for (double start = Time::Real(); player.Life() > 0 && flight.seconds < kSeconds;
       flight.seconds = Time::Real() - start) {
    limits ? void(dodger.Play(limits->interval)) : hand.Wait(0.5);
    if (options.kind->type == MatchKind::kPair) partner.Fight(player);
    if (film) film->Watch();
  }
  // Each flight writes to the same file, so of several flights the last one's film remains.
  if (film && !film->Save(options.film)) throw std::runtime_error("can't write " + options.film);
  flight.score = PanelUITop::Instance()->curScore + partner.score;
  flight.lives = player.Life();
  flight.waves = level.currentWave;
  flight.shot = double(Sum(LevelManagerCore::enemyKilled) + partner.kills) / Sum(LevelManagerCore::enemySpawned);
  return flight;
}

// Changes the account in the stand-in's file, and logs in again.
void ChangeAccount(StandIn& server, Hand& hand, const std::function<void(Json& account)>& change) {
  // The server must be down while its file changes, so that it can't write over the change and
  // reads it when it starts.
  server.Kill();
  Json accounts = server.Accounts();
  change(accounts.Items().at(0));
  Files::Replace(server.folder() + "/accounts.json", accounts.Dump());
  server.Start();
  // First the game has to notice that the connection is gone. Without that, the second wait would
  // be content with the old connection.
  if (!hand.WaitUntil([] { return !CachePvp::isConnectServer; }, 5) ||
      !hand.WaitUntil([] { return CachePvp::isConnectServer; }, 20))
    throw std::runtime_error("the game doesn't log in again");
  hand.Wait(0.5);
}

// Whole matches of one account, one after the other. The film shows the last one, in which the win of a duel changes
// the rank. Those of the tournament all have the same number of wins behind them.
void PlayMatches(const Options& options) {
  constexpr int32_t kToNextRank = 30;
  // Rank N takes entry N - 1, so rank 3 begins at 1270. The table covers ranks 1 to 8.
  constexpr int32_t kRatings[] = {1000, 1120, 1270, 1450, 1630, 1810, 1990, 2170};  // where the ranks begin
  const bool lent = options.kind->type == MatchKind::kTournament;
  const int row = std::max(options.numbers.at("--rank"), 1), count = options.numbers.at("--matches");
  Rehearsal rehearsal;
  std::filesystem::current_path(rehearsal.folder());
  Store::Open(rehearsal.folder());
  Dodger::TakeShip(FittingCraft(lent ? 1 : row));
  if (lent) TakeLentCraft(row, options.numbers.at("--wing"), options.numbers.at("--wingmen"));
  CacheGame::SetTotalCoinJorVO(1'000'000);
  Engine engine;
  Random::Seed(unsigned(row));
  Hand hand(engine);
  Calendar::Set(Calendar::Now());
  StandIn server;
  LogIn(hand);
  Log::SetOutput(false);
  CSMegaTournamentInfo{}.Send();  // enters the account
  hand.Wait(0.5);
  int won = 0, changes = 0, changed = 0;
  for (int match = 0; match < count; ++match) {
    std::optional<Film> film;
    if (match == count - 1 && !options.film.empty()) film.emplace();
    // Done before each match, so that all start from the same wins, tickets and rating, whatever
    // the match before did to them.
    ChangeAccount(server, hand, [&](Json& account) {
      account["tournament"]["win"] = options.numbers.at("--wins");
      account["tournament"]["fullAt"] = 0;                                                   // with all tickets
      account["ratings"]["duel"] = kRatings[lent ? 0 : row - 1] + (film ? kToNextRank : 0);  // the craft suit one rank
    });
    // The server draws the same numbers after each start. A search takes one of them.
    for (int i = 0; i < match; ++i) CSFindOpponent(0, 1, options.kind->type).Send();
    CSCancelFindOpponent{.type = options.kind->type}.Send();
    CachePvp::typePVP = options.kind->type;
    PopupManager::Instance()->goToTournament = lent;  // begins the search
    Scenes::Load("PVPMain");
    hand.Wait(0.5);
    const Duel duel = FlyDuel(
        hand, options.limits, unsigned(match),
        [&] {
          if (film) film->Watch();
        },
        lent ? "" : "fight");
    // Eight more seconds, for what the game shows after the match.
    for (int i = 0; film && i < 8; ++i) hand.Wait(1), film->Watch();
    if (film && !film->Save(options.film)) throw std::runtime_error("can't write " + options.film);
    // A draw doesn't count as won.
    won += duel.score > duel.rivals;
    // Lead changes of 0, 3 and 1 in three matches make 4 changes in 2 matches, printed as 1.3
    // times a match.
    changes += duel.leadChanges, changed += duel.leadChanges > 0;
    std::printf("  %d:%d", duel.score, duel.rivals);
    std::fflush(stdout);
  }
  std::printf("\n%s %d: won %d of %d, the lead changed in %d, %.1f times a match\n", lent ? "ship" : "rank", row, won,
              count, changed, double(changes) / count);
}

}  // namespace

int main(int count, char** words) try {
  // Options points into this map, so it has to outlive the flights. The entry of "idle" is there
  // only to make the name valid.
  const std::map<std::string, Limits> players{
      {"beginner", kBeginner}, {"regular", kRegular}, {"skilled", kSkilled}, {"machine", {}}, {"idle", {}}};
  // After the program's name and the player, the words come in pairs, so their count is even. This
  // also makes sure that words[1] and each option's value exist.
  if (count % 2 != 0 || !players.contains(words[1])) throw std::runtime_error("see the head of tools/duels");
  Options options;
  if (std::string(words[1]) != "idle") options.limits = &players.at(words[1]);
  for (int i = 2; i < count; i += 2) {
    const std::string word = words[i], value = words[i + 1];
    if (word == "--film") {
      // Made absolute now, because the flights change the working folder.
      options.film = std::filesystem::absolute(value);
    } else if (word == "--kind") {
      options.kind = std::ranges::find(kKinds, value, &Kind::name);
      if (options.kind == std::end(kKinds)) throw std::runtime_error("there is no kind " + value);
    } else {
      // An option that isn't in the map throws here and ends the program with an error.
      options.numbers.at(word) = std::stoi(value);
    }
  }
  const int only = options.numbers["--rank"], seeds = options.numbers["--seeds"];
  Content::AddFolder(SOURCE_DIR "/tests/content");
  PrintOnlyProblems();
  if (options.numbers["--matches"]) {
    if (options.kind->type == MatchKind::kPair) throw std::runtime_error("whole matches are those of one against one");
    return PlayMatches(options), 0;
  }
  std::printf("%s  points/s  shot  of each flight: score, seconds, lives left, waves\n",
              options.kind->type == MatchKind::kTournament ? "ship" : "rank");
  for (int row : only ? std::vector{only} : options.kind->rows) {
    double points = 0, seconds = 0, shot = 0;
    std::string all;
    for (int seed = 1; seed <= seeds; ++seed) {
      // Rank 3 with seed 2 flies with 302, so the rows don't share their seeds.
      Flight flight = Fly(options, row, unsigned(100 * row + seed));
      points += flight.score, seconds += flight.seconds, shot += flight.shot;
      char text[64];
      std::snprintf(text, sizeof text, "  %d %.0f %d %d", flight.score, flight.seconds, flight.lives, flight.waves);
      all += text;
    }
    // Points per second are those of all flights together, so long flights weigh more: 3000 points
    // in 120 s and 600 in 30 s give 24.0. The share shot is the plain average of the flights.
    std::printf("%4d  %8.1f %4.0f %%%s\n", row, points / seconds, 100 * shot / seeds, all.c_str());
    std::fflush(stdout);
  }
} catch (const std::exception& error) {
  std::fprintf(stderr, "duels: %s\n", error.what());
  return 1;
}
