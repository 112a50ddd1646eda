// What the player asks of the tournament's server. The replies tell the state; what they take and give, the order does.

#include <algorithm>

#include "engine/object/messages.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/tournament_messages.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/get_card_in_box.h"
#include "game/state/save_together.h"
#include "game/state/tormek_mail.h"
#include "game/tournament/tournament.h"

BIND_MESSAGE(SCMegaTournamentInfo)
BIND_MESSAGE(SCMegaTournamentClaim)
BIND_MESSAGE(SCMegaTournamentUnlockBonus)

namespace {

constexpr const char* kWhyTournament = FirebaseLogVexnor::Tournament_why;
constexpr const char* kForGems = "tournament gems";  // these orders wait for each other, since they spend the same gems

// A box is opened at once, so that the player sees its cards.
ItemVolumeTormekMail OpenedReward(const Item& item) {
  // Anything but a card box passes through unchanged. An opened box leaves its result in static
  // fields of GetCardInBox, so they must be read before another box is opened.
  const Reward reward = Reward::OfKey(item.key, item.value);
  if (!reward.IsCardBox()) return {item.key, item.value};
  GetCardInBox::GetCardInBoxByRate(kWhyTournament, reward.name(), 1, false);
  return {SCMegaTournamentClaim::ChangeTypeToTormekMail(int32_t(GetCardInBox::typeItemPopupItemReward)),
          GetCardInBox::numItemPopupItemReward};
}

// If several steps have the same count of wins, the last one has the reward.
Item RewardOf(int32_t win, bool bonus) {
  // A later step with the same wins overrides an earlier one even if it has no item on this line:
  // the result is then an empty Item, as it is when no step matches.
  Item found;
  for (const MegaTournamentReward& step : Tournament::Track()) {
    if (step.win == win) found = (bonus ? step.bonus : step.free).value_or(Item());
  }
  return found;
}

}  // namespace

// ---- orders

void TournamentOrders::Claim(int32_t win, bool bonus) {
  // The item is looked up when the order is placed and captured by value, since a new reply may
  // replace the track before the answer comes.
  auto pay = [item = RewardOf(win, bonus)](const SCMegaTournamentClaim&) {
    SaveTogether([&] { PopupManager::Instance()->ShowClaimPopup({OpenedReward(item)}, kWhyTournament); });
  };
  KeepRunning(PlaceOrder(CSMegaTournamentClaim{.key = win, .bonus = bonus}, pay, kSilent));
}

// The server answers it with the tournament's state, which it tells at other times, too.
static Routine BuyTickets(int32_t tickets) {
  // Held in the coroutine's frame, so it lasts until the order is over.
  auto loading = ShowLoading();
  // A success without ticketBought is just news of the state and must not end the order. A failure
  // counts as the answer. Thanks to this test, pay may read ticketBought on a success.
  auto isMine = [](const SCMegaTournamentInfo& reply) {
    return reply.status != SCMessage::SUCCESS || reply.ticketBought;
  };
  auto pay = [](const SCMegaTournamentInfo& reply) {
    // The price comes from the reply, not from the pack shown. A price of 50 takes 50 gems; a
    // negative one is raised to 0, so buying can't add gems.
    Purse::Add(Purse::Gem, -std::max(reply.ticketBought->gem, 0), "buy_ticket", "buy_ticket");
  };
  co_await Order(CSMegaTournamentBuyTicket{.ticket = tickets}, pay).If(isMine).OfKind(kForGems);
}

// Takes the price by value, so that the sum checked by the caller is the one paid, even if the
// state is replaced meanwhile.
static Routine UnlockBonusRow(int32_t price) {
  auto loading = ShowLoading();
  auto pay = [price](const SCMegaTournamentUnlockBonus&) {
    Purse::Add(Purse::Gem, -std::max(price, 0), "Tournament_Unlock_Bonus", "unknown");
  };
  co_await Order(CSMegaTournamentUnlockBonus{}, pay, kSilent).OfKind(kForGems);
}

void TournamentOrders::Buy(const Ticket& pack) {
  // Passes on only the number of tickets: the pack may lie in the cached reply, which can be
  // replaced while the coroutine waits.
  if (Gates::CanPay(Purse::Gem, pack.gem)) KeepRunning(BuyTickets(pack.ticket));
}

void TournamentOrders::UnlockBonus() {
  if (Tournament::Info() && Gates::CanPay(Purse::Gem, Tournament::Info()->unlockBonusGem))
    KeepRunning(UnlockBonusRow(Tournament::Info()->unlockBonusGem));
}

// ---- replies

void SCMegaTournamentInfo::OnData() {
  // A failure, or a reply without info, leaves the last known state in place. Listeners are told
  // either way, after the cache is set, so they can draw from it but have to check the status
  // themselves.
  if (status == SUCCESS && info) CachePvp::megaTournamentInfo = std::make_shared<SCMegaTournamentInfo>(*this);
  Messages::Send(EventName::Tournament::MegaTournamentInfo, *this);
}

// Listeners hear of refusals, too. A success is noted in the cached state, or the whole state is
// asked for if there is none to note it in.
void SCMegaTournamentClaim::OnData() {
  const Refusal kRefusals[] = {{TOURNAMENT_REWARD_RECEIVED, ScriptTerms::msg_you_claimed}};
  if (status == TOURNAMENT_REWARD_NOT_EXIST)
    ShowRefusal("reward not exists");
  else if (!Refused(*this, kRefusals))
    Tournament::Info() ? AddReward() : CSMegaTournamentInfo{}.Send();
  Messages::Send(EventName::Tournament::MegaTournamentClaim, *this);
}

void SCMegaTournamentClaim::AddReward() const {
  // Needs a known tournament, which OnData has checked.
  std::vector<MegaTournamentReward>& reached = CachePvp::megaTournamentInfo->info->rewards;
  auto step = std::ranges::find(reached, key, &MegaTournamentReward::win);
  // An unlisted step is added, which makes it count as reached. The iterator is taken from insert
  // because growing the vector invalidates the old one.
  if (step == reached.end())
    step = reached.insert(step, {.win = key, .free = Item{.key = key}, .bonus = Item{.key = key}});
  (bonus ? step->bonusRewarded : step->rewarded) = true;
}

int32_t SCMegaTournamentClaim::ChangeTypeToTormekMail(int32_t itemKind) {
  // Only the key is wanted, so the amount of 1 has no effect on the caller's count.
  return Reward::OfPopupKind(Reward::PopupKind(itemKind), 1).key();
}

void SCMegaTournamentUnlockBonus::OnData() {
  const Refusal kRefusals[] = {{TOURNAMENT_WAS_END, ScriptTerms::msg_tourmanet_not_start_yet}};
  if (Refused(*this, kRefusals)) return;
  // With no state to change, the whole one is requested, and its own reply tells the listeners
  // instead of the message below.
  if (!Tournament::Info()) return CSMegaTournamentInfo{}.Send();
  CachePvp::megaTournamentInfo->info->unlocked = true;
  Messages::Send(EventName::Tournament::MegaTournamentUnlockBonus, *this);
}
