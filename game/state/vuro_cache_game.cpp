#include "game/state/vuro_cache_game.h"

#include <algorithm>

#include "engine/data/store.h"
#include "game/state/cache_pvp.h"
#include "game/state/event_dates.h"
#include "game/state/server_clock.h"
#include "game/state/state_change.h"

namespace {

using Text = VuroCacheGame::Text;

constexpr SavedDate kCardSaleEnd("M_TimeFinishSaleCardPack", Interval::Hours(24)),
    kLuckyBoxEnd("LuckyBoxExpiredDate_M", Interval::Days(3));

const SavedInt kRateDay = SavedInt::Plain("LastDayShowPopupRateM", -1),
               kGiftDay = SavedInt::Guarded("LastDayOf30DaysM", -1),
               kHalloweenDay = SavedInt::Guarded("M_LastDayPlayLevelHalloween", -1),
               kPremium = SavedInt::Converted("Da_Tra_Tien_Goi_Cao_Cap", "PremiumPackPurchasedM"),
               kRoyal = SavedInt::Guarded("M_AlreadyBuyRoyalPack_");

const SavedKey kRoomNameKey(Owner::Account, "SetPrivateRoomNamePvP_M"),
    kRoyalNumberKey(Owner::Account, "M_RoyalPackRandomNumbernot_fake");

SavedInt InEvent(Text resource) { return SavedInt::Guarded("M_IsInEvent_{}").For({resource}); }

}  // namespace

int32_t VuroCacheGame::GetLastDayRate() { return kRateDay.Get(); }
void VuroCacheGame::SetLastDayRate() { kRateDay.Set(Calendar::Now().day()); }

bool VuroCacheGame::IsAlreadyPurchasePremiumPack() { return kPremium.Get() == 1; }
void VuroCacheGame::SetAlreadyPurchasePremiumPack(bool isPurchased) { kPremium.Set(isPurchased); }
void VuroCacheGame::AddPremiumDays(int32_t days) {
  DateTime from = ServerClock::Local();
  if (IsAlreadyPurchasePremiumPack()) from = std::max(from, GetPremiumPackTimeExpiredTime());
  SetAlreadyPurchasePremiumPack(true);
  SetPremiumPackExpiredTime(from + Interval::Days(days));
}

bool VuroCacheGame::IsAlreadyBuyRoyalPack() { return kRoyal.Get() == 1; }
void VuroCacheGame::SetAlreadyBuyRoyalPack(bool isBuy) { kRoyal.Set(isBuy); }
bool VuroCacheGame::HasRoyalPackRandomNumber() { return Store::Has(kRoyalNumberKey); }

DateTime VuroCacheGame::GetExpiredRemoteVipPackTime(int32_t testDay) {
  return SavedDate("M_ExpiredRemoteVipPackTime", Interval::Days(testDay)).GetAndKeep();
}
DateTime VuroCacheGame::GetLuckyBoxExpiredDate() { return kLuckyBoxEnd.GetAndKeep(); }
void VuroCacheGame::SetLuckyBoxExpiredDate(DateTime time) { kLuckyBoxEnd.Set(time); }
DateTime VuroCacheGame::GetTimeFinishSaleCardPack() { return kCardSaleEnd.Get(); }
void VuroCacheGame::SetTimeFinishSaleCardPack() { kCardSaleEnd.Set(Calendar::Now() + Interval::Hours(24)); }

std::string VuroCacheGame::GetPrivateRoomNamePvP() { return Store::Text(kRoomNameKey); }
void VuroCacheGame::SetPrivateRoomNamePvP(Text roomName) { Store::SetText(kRoomNameKey, roomName); }

void VuroCacheGame::SetCards(const SavedInt& cards, int32_t amount, Text what, Text craft, Text why, Text where) {
  StateChange change = {what, why, where, StateChange::Counted("Card", int64_t(amount) - cards.Get(), 1, 1)};
  change.card = craft.empty() ? what.substr(3) : craft;  // "WingGeneralCards"
  if (!craft.empty()) change.what += ':' + craft;
  cards.SetAndTell(amount, change);
}

void VuroCacheGame::SetAndSave(const SavedInt& cards, int32_t amount) {
  cards.Set(amount);
  if (!GameContext::isInGameCampaign) Store::Save();
}

int32_t VuroCacheGame::GetLastDayOf30Days() { return kGiftDay.Get(); }
void VuroCacheGame::SetLastDayOf30Days() { kGiftDay.Set(CachePvp::dateTime().day()); }
void VuroCacheGame::SetLastDayOf30DaysForServer(int32_t day) { kGiftDay.Set(day); }

void VuroCacheGame::AddRemoveEventResources(Text resourceName, int32_t amount, bool isAccumulated) {
  SetEventResources(resourceName, std::max(0, GetEventResources(resourceName) + amount));
  if (amount > 0 && isAccumulated) AddEventAccumulatedResources(resourceName, amount);
}
void VuroCacheGame::AddEventAccumulatedResources(Text resourceName, int32_t amount) {
  SetEventAccumulatedResources(resourceName, GetEventAccumulatedResources(resourceName) + amount);
}

bool VuroCacheGame::IsInEvent(Text resourceName) { return InEvent(resourceName).Get() == 1; }
void VuroCacheGame::UpdateIsInEvent(Text resourceName) {
  DateTime now = Calendar::Now();
  InEvent(resourceName).Set(EventDates::Start() <= now && now < EventDates::Finish());
}

int32_t VuroCacheGame::GetEventMissionMaxProgress(int32_t index) {
  switch (SummerHolidayMission(index)) {
    case SummerHolidayMission::Campaign: return 400;
    case SummerHolidayMission::DailyQuest: return 200;
    case SummerHolidayMission::GoldChest:
    case SummerHolidayMission::DiamondChest: return 600;
  }
  return 0;
}
int32_t VuroCacheGame::GetEventMissionRemainProgress(int32_t index) {
  int32_t whole = GetEventMissionMaxProgress(index);
  return whole ? whole - GetEventMissionProgress(index) : 0;
}
int32_t VuroCacheGame::GetEventMissionCollectedToShow(int32_t index, int32_t amount) {
  return std::min(GetEventMissionRemainProgress(index), amount);
}
void VuroCacheGame::AddEventMissionCollected(int32_t index, int32_t amount) {
  int32_t collected = GetEventMissionCollectedToShow(index, amount);
  AddRemoveEventResources("IceCream_4_2019", collected, false);
  SetEventMissionProgress(index, GetEventMissionProgress(index) + collected);
}

int32_t VuroCacheGame::GetLastDayPlayLevelHalloween() { return kHalloweenDay.Get(); }
void VuroCacheGame::SetLastDayPlayLevelHalloween() { kHalloweenDay.Set(CachePvp::dateTime().day()); }
