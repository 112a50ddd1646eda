/*
 * Turns changes in the saved game into messages to the server, and works out figures about a
 * player's record. At start TellServer joins StateChange::Told; a change then goes out as a
 * message of its own or, through SendUpdatePlayer, as the whole player record. The other functions
 * keep no state between calls.
 */
#include "game/net/pvp_util.h"

#include <algorithm>
#include <cstdio>

#include "engine/data/random.h"
#include "engine/data/store.h"
#include "game/net/login_messages.h"
#include "game/net/report_messages.h"
#include "game/state/cache_game.h"
#include "game/state/extra_levels.h"
#include "game/state/state_change.h"

namespace {

// Order matters: gold leaves through OnSetTotalCoin before the general "SetTotal" test can match
// it. For a tampered value, `where` holds the key.
void TellServer(const StateChange& change) {
  if (change.what == StateChange::kTampered) return CSHack{.key = change.where, .value = change.now.Text()}.Send();
  if (change.what == StateChange::kLanguage) return CSChangeLanguage(change.now.Text()).Send();
  if (change.what == "SetTotalCoin")
    return PvpUtil::OnSetTotalCoin(int32_t(change.before.Int()), int32_t(change.now.Int()), change.why, change.where);
  bool hasReason = change.what.starts_with("SetTotal") || !change.card.empty();  // currencies and cards
  PvpUtil::SendUpdatePlayer(change.what, hasReason ? change.why + "--" + change.where : "");
}

void TellServerOfChanges() { StateChange::Told.Add(TellServer); }
AT_START(TellServerOfChanges)

float WinRate(int32_t win, int32_t lose) {
  float matches = float(win) + float(lose);
  // The tests keep a record without matches from dividing by zero. 3 wins and 1 loss give 300 / 4
  // = 75.
  return win == 0 || matches == 0 ? 0 : float(win) * 100 / matches;
}

std::string PercentText(float percent) {
  char text[48];
  std::snprintf(text, sizeof text, "%.2f%%", percent);
  return text;
}

}  // namespace

void PvpUtil::SendUpdatePlayer(const std::string& why, const std::string& where) {
  if (CachePvp::isForceUpdate || GameContext::isInGameCampaign || DropsServerUpdates()) return;
  // The texts are copied because the work may run after the caller's strings are gone. MyInfo is
  // read only then, so the record holds the values of that moment.
  AfterSaving([why, where] {
    Store::Save();
    if (CachePvp::Code().empty() || !CachePvp::isConnectServer) return;
    CSUpdatePlayer{.player = CachePvp::MyInfo(), .deviceId = CachePvp::deviceId(), .why = why, .where = where}.Send();
  });
}

void PvpUtil::OnSetTotalCoin(int32_t curCoin, int32_t coin, const std::string& whyLog, const std::string& whereLog) {
  // 1250 to 1299 stays silent; 1299 to 1300 is sent. Invitations are checked only then, too.
  if (curCoin / 100 == coin / 100) return;
  SendUpdatePlayer("OnSetTotalCoin", whyLog + "--" + whereLog);
  HideInvitation(coin);
}

int64_t PvpUtil::LevelValue() {
  int64_t packed = 0;
  for (const std::string difficulty : {"Normal", "Hard", "Hell"}) {
    int64_t highest = 0, stars = 0;
    for (int32_t level = 1; level <= GameContext::TOTAL_LEVEL; ++level) {
      for (int32_t star = 1; star <= 3; ++star) {
        int64_t earned = CacheGame::GetNumStarLevel(level, star, difficulty, CacheGame::Mode::Normal);
        if (earned > 0) highest = level;
        stars += earned + CacheGame::GetNumStarLevel(level, star, difficulty, CacheGame::Mode::Extra);
      }
    }
    // Normal 12 with 30 stars, Hard 3 with 5 and Hell untouched give 13030004005001000. The clamp
    // keeps stars from spilling into the group before them.
    packed = (packed * 1000 + highest + 1) * 1000 + std::clamp<int64_t>(stars, 0, 999);
  }
  return packed;
}

std::array<int32_t, 6> PvpUtil::LevelValueDecode(int64_t levelValue) {
  std::array<int32_t, 6> groups{};
  // Hell's stars are the lowest digits, so groups fill from the back. Zero or less leaves all six
  // at 0.
  for (size_t i = groups.size(); i-- > 0 && levelValue > 0; levelValue /= 1000) groups[i] = int32_t(levelValue % 1000);
  return groups;
}

int32_t PvpUtil::MaxStar(int32_t) { return 3 * (GameContext::TOTAL_LEVEL + ExtraLevels::kCount); }

std::string PvpUtil::getRandomString() {
  constexpr std::string_view kCharacters = "abcdefghijklmnopqrstuvwxyz0123456789";
  std::string id(8, ' ');
  for (char& character : id) character = Random::Pick(kCharacters);
  return id;
}

float ZQNetExtensions::GetWinrate(const Mp::Pvp::Player& player) { return WinRate(player.win, player.lose); }
std::string ZQNetExtensions::GetWinrateText(const Mp::Pvp::Player& player) { return PercentText(GetWinrate(player)); }

float ZQNetExtensions::GetWinrate2v2(const Mp::Pvp::Player& player) {
  return player.pvP2vs2SeasonData ? WinRate(player.pvP2vs2SeasonData->win, player.pvP2vs2SeasonData->lose) : 0;
}
std::string ZQNetExtensions::GetWinrateText2v2(const Mp::Pvp::Player& player) {
  return PercentText(GetWinrate2v2(player));
}

// The last digit of the wins: 27 gives 7, and 30 gives 0.
int32_t ZQNetExtensions::GetBonus(const Mp::Pvp::Player& player) { return player.win % 10; }

std::string ZQNetExtensions::FixedCountry(const Mp::Pvp::Player& player) {
  std::string code = player.country.substr(0, 2);
  // The cast matters: tolower is undefined for a negative char.
  for (char& letter : code) letter = char(std::tolower(uint8_t(letter)));
  return code;
}

void ZQNetMethod::SetNumberByIcon(const std::vector<Ref<SceneObject>>& icons, int32_t number) {
  for (size_t i = 0; i < icons.size(); ++i) icons[i]->SetActive(int32_t(i) < number);
}
