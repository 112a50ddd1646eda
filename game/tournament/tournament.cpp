/*
 * Reads the tournament out of the last reply kept in CachePvp and turns it into reward cells, loss
 * marks and the craft of the loadout. A TrackReward is made from a step of the track, but whether
 * it is reached or claimed is looked up anew in the player's own list each time. TrackCell draws
 * that state and keeps the reward, so that a later tap judges it by the reply held then. A tap
 * ends in a refusal, in a claim through TournamentOrders or in nothing; no cell is redrawn here.
 */
#include "game/tournament/tournament.h"

#include <algorithm>

#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/tournament_messages.h"
#include "game/popups/toast.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/reward.h"
#include "game/state/tormek_mail.h"

COMPONENT(TrackCell)
COMPONENT(LossMarks)

// ---- what the server has told

static const SCMegaTournamentInfo& Told() {
  // Static, since the getters below hand out references into it when there is no reply yet.
  static const SCMegaTournamentInfo nothing;
  return CachePvp::megaTournamentInfo ? *CachePvp::megaTournamentInfo : nothing;
}

// Don't keep this pointer: the next successful reply replaces the cached object it points into.
const MegaTournamentInfo* Tournament::Info() { return Told().info ? &*Told().info : nullptr; }
const std::vector<MegaTournamentReward>& Tournament::Track() { return Told().configRewards; }
const std::vector<Ticket>& Tournament::Sales() { return Told().ticketSales; }

// ---- a reward of the track

std::optional<TrackReward> TrackReward::Of(const MegaTournamentReward& step, bool bonus) {
  // No item on this line gives an empty result, for which TrackCell hides itself.
  const std::optional<Item>& item = bonus ? step.bonus : step.free;
  if (!item) return {};
  return TrackReward{step.win, bonus, *item};
}

// Searches the steps that the player has reached, not Track(). Null therefore means either no
// tournament yet or a step still ahead, and IsPass() rests on that.
const MegaTournamentReward* TrackReward::Step() const {
  const MegaTournamentInfo* info = Tournament::Info();
  if (!info) return nullptr;
  auto step = std::ranges::find(info->rewards, win, &MegaTournamentReward::win);
  return step == info->rewards.end() ? nullptr : &*step;
}

bool TrackReward::IsGotReward() const {
  const MegaTournamentReward* step = Step();
  return step && (bonus ? step->bonusRewarded : step->rewarded);
}

// Without a known tournament the bonus line counts as locked. The free line never does.
bool TrackReward::IsLocked() const { return bonus && !(Tournament::Info() && Tournament::Info()->unlocked); }

// The order decides: a bonus reward ahead of the player is Unreached even while its line is
// locked, and a reached one is Locked before its claimed flag is looked at.
TrackReward::State TrackReward::state() const {
  if (!IsPass()) return State::Unreached;
  if (IsLocked()) return State::Locked;
  return IsGotReward() ? State::Claimed : State::Claimable;
}

void TrackReward::Tap() const {
  const MegaTournamentInfo* info = Tournament::Info();
  SoundManager::PlayClickButton();
  switch (state()) {
    case State::Unreached:
      if (!info) return ShowRefusal(ScriptLocalization::msg_tourmanet_not_start_yet());
      // With 3 wins, a step for 5 names the 5 in its refusal.
      if (info->win < win)
        ShowRefusal(Filled(ScriptLocalization::msg_win_battle_first(), "battle", std::to_string(win)));
      return;
    case State::Locked: return ShowRefusal(ScriptLocalization::msg_unlock_bonus_reward_first());
    case State::Claimed: return ShowRefusal(ScriptLocalization::notifi_claimed_reward());
    case State::Claimable: return TournamentOrders::Claim(win, bonus);
  }
}

// ---- its cell

void TrackCell::Show(const std::optional<TrackReward>& reward, bool countsBoxes) {
  using enum TrackReward::State;
  // Kept even when empty, so that a reused cell doesn't answer taps for its former reward.
  reward_ = reward;
  object().SetActive(bool(reward));
  if (!reward) return;
  const TrackReward::State state = reward->state();
  const Item& item = reward->item;
  // Only a card box can lose its number, and only where the caller doesn't count boxes.
  const bool hasAmount = countsBoxes || !Reward::OfKey(item.key, item.value).IsCardBox();
  Get<UISprite>()->SetPicture(state == Claimable ? "ui_cell_ready"
                              : state == Claimed ? "ui_cell_done"
                                                 : "ui_cell_owned");
  sIcon->SetPicture(TormekMail::GetSpriteName(item.key, item.value));
  sIcon->SetAlpha(state == Claimable ? 1 : state == Claimed ? 0.4f : 0.75f);
  lAmount->SetText(hasAmount ? GameContext::FormatNumber(item.value) : "");
  lAmount->SetColour(Colour::Hex(state == Claimable ? 0xffe9b0 : 0xbccdf0));
  shine->SetActive(state == Claimable);
  // Asks for the line and not the state, so unreached bonus cells show the lock as well.
  lock->SetActive(reward->IsLocked());
  claimed->SetActive(state == Claimed);
}

void TrackCell::Tap() const {
  if (reward_) reward_->Tap();
}

// ---- losses

void LossMarks::Show() {
  // The scene sets the number of marks. With 2 losses, children 0 and 1 turn red; without a
  // tournament all stay black.
  const MegaTournamentInfo* info = Tournament::Info();
  for (int i = 0; i < object().childCount(); ++i)
    object().child(i)->Get<UISprite>()->SetPicture(info && i < info->lose ? "radio_btn_red" : "radio_btn_black");
}

// ---- the loadout

const TournamentPlace TournamentPlace::kShip{Card::kAircraft, CacheGame::GetSpaceShipTournament,
                                             CacheGame::SetSpaceShipTournament};
const TournamentPlace TournamentPlace::kLeftWingman{Card::kWingman, CacheGame::GetWingManLeftTournament,
                                                    CacheGame::SetWingManLeftTournament};
const TournamentPlace TournamentPlace::kRightWingman{Card::kWingman, CacheGame::GetWingManRightTournament,
                                                     CacheGame::SetWingManRightTournament};
const TournamentPlace TournamentPlace::kWing{Card::kWing, CacheGame::GetWingTournament, CacheGame::SetWingTournament};

// Only the ship has a substitute, and it isn't stored as the player's choice.
CraftEntry TournamentPlace::craft() const {
  const CraftEntry chosen{kind, type()};
  return kind == Card::kAircraft && !chosen.Exists() ? AircraftTypeEnum::BataFD : chosen;
}
