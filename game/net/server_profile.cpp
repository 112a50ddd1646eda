// Writes the server's copy of the player over the saved game. A profile is checked whole before anything changes, and
// then saved in one step, so that the saved game is at any moment either the old one or the new one.

#include "engine/data/store.h"
#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/time/routine.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/net/event_name.h"
#include "game/net/login.h"
#include "game/net/pvp_util.h"
#include "game/net/remote_config_fetcher.h"
#include "game/net/steering_messages.h"
#include "game/state/cache_game.h"
#include "game/state/paid_records.h"
#include "game/state/player_data_util.h"
#include "game/state/purse.h"

BIND_MESSAGE(SCForceUpdate)

namespace {

void WipeAccount() {
  Login::LeaveAccount();
  PaidRecords::HandMembershipTo(CachePvp::Code());  // also one that has waited for an account
  SavedKey::DeleteThoseOfAccount();
  RemoteConfigFetcher::StoreAgain();
}

// Runs the changes as one transaction, without sending them back to the server. False when they refuse their data.
bool ApplyFromServer(const std::function<void()>& changes) try {
  bool wasApplying = std::exchange(CachePvp::isForceUpdate, true);
  AtEnd restore([wasApplying] { CachePvp::isForceUpdate = wasApplying; });
  Store::Transaction(changes);
  Store::Save();
  for (auto currency : {Purse::Gold, Purse::Gem, Purse::Energy}) {
    int32_t total = Purse::Total(currency);
    Purse::OnChanged(currency, total, total);  // for the currency bar
  }
  Messages::Send(EventName::OnSelectDeviceItemChange);  // for the ship and the loadout on the screen
  return true;
} catch (const DataError& error) {
  Log::Error(std::string("the server's profile is refused: ") + error.what());
  return false;
}

PlayerProfileData CheckedProfile(const std::string& data) {
  PlayerProfileData profile = PlayerDataUtil::StringToObject(data);
  PlayerDataUtil::Check(profile);
  return profile;
}

}  // namespace

bool CachePvp::SetPlayerData(const Mp::Pvp::Player& player, Text token) {
  bool applied = ApplyFromServer([&] {
    PlayerProfileData profile = CheckedProfile(player.data);
    if (player.code.empty()) throw DataError("it has no player code");
    WipeAccount();
    Code(player.code);
    RestoreVipPoints(player.vip);
    Name(player.name);
    FacebookId(player.facebookId);
    GamecenterId(player.appCenterId);
    Win(player.win);
    Lose(player.lose);
    Ranking(player.ranking);
    EndlessValue(player.endlessValue);
    Login::StoreRecords(player);
    CacheGame::SetTotalCoinJorVO(player.gold);
    CacheGame::SetTotalGemJorVO(player.diamond);
    CacheGame::SetTotalEnergyJorVO(player.energy);
    PlayerDataUtil::Apply(std::move(profile));
    CacheGame::SetWingmenMigrated();  // what the account has is its own, whatever this installation did before
    PaidRecords::GrantAgain();
    Country(player.country);  // last, since it tells the screens that the profile has changed
  });
  // A crash just before this leaves the new account without a token, which the next log-in fetches by the device's id.
  if (!applied) return false;
  Token(token);
  Messages::Send(EventName::LoadMailBox::ChangeNewMailNumber);
  Login::OnAccountReplaced();
  return true;
}

bool CachePvp::ForceSetPlayerData(const PlayerProfileData& profile) {
  bool applied = ApplyFromServer([&] {
    PlayerDataUtil::Check(profile);
    PlayerDataUtil::Apply(profile);
  });
  if (applied) Messages::Send(EventName::LoadProfile::LoadedProfile);
  return applied;
}

void SCForceUpdate::OnData() {
  constexpr int32_t kUnchanged = -1;
  bool applied = ApplyFromServer([this] {
    std::optional<PlayerProfileData> profile;
    if (data.size() > 10) profile = CheckedProfile(data);
    if (vipPoint != kUnchanged) CachePvp::myVipPoint(vipPoint);
    if (gold != kUnchanged) CachePvp::SetGold(gold, FirebaseLogVexnor::ServerPush_why, "unknown");
    if (gem != kUnchanged) CachePvp::SetGem(gem, FirebaseLogVexnor::ServerPush_why, "unknown");
    if (profile) CachePvp::ForceSetPlayerData(*profile);
  });
  if (applied) PvpUtil::SendUpdatePlayer("", "");
}
