#include "game/state/vuro_cache_game.h"

#include "engine/data/store.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"
#include "game/state/state_change.h"

namespace {

using Text = VuroCacheGame::Text;

// Dates are kept as text. What is no date reads as the earliest one, which is over.
class SavedDate {
 public:
  // Without a value the date lies so far from now.
  explicit SavedDate(const char* key, Interval fromNow = {}) : key_(key), fromNow_(fromNow) {}

  DateTime Get() const {
    return Store::Has(key_) ? DateTime::Parse(Store::Text(key_)).value_or(DateTime()) : Calendar::Now() + fromNow_;
  }
  void Set(DateTime time) const { Store::SetText(key_, time.Text("yyyy-MM-ddTHH:mm:ss")); }
  // The first question settles it.
  DateTime GetAndKeep() const {
    if (!Store::Has(key_)) Set(Calendar::Now() + fromNow_);
    return Get();
  }

 private:
  const char* key_;
  Interval fromNow_;
};

constexpr Interval kLongAgo = Interval::Days(-200);

const SavedDate kVideoSpin("CoundownVideoTimeM", kLongAgo), kFreeSpin("CoundownFreeTimeM_2", kLongAgo),
    kShared("FacebookShareDateM_2", kLongAgo), kRoyalReward("M_RoyalPackRewardTime", kLongAgo),
    kPremiumEnd("PremiumPackTimeM"), kNextGift("M_NextTimeReward"),
    kCardSaleEnd("M_TimeFinishSaleCardPack", Interval::Hours(24)),
    kLuckyBoxEnd("LuckyBoxExpiredDate_M", Interval::Days(3));

const SavedInt kRateDay = SavedInt::Plain("LastDayShowPopupRateM", -1),
               kGiftDay = SavedInt::Guarded("LastDayOf30DaysM", -1),
               kHalloweenDay = SavedInt::Guarded("M_LastDayPlayLevelHalloween", -1),
               kPremium = SavedInt::Converted("Da_Tra_Tien_Goi_Cao_Cap", "PremiumPackPurchasedM"),
               kRoyal = SavedInt::Guarded("M_AlreadyBuyRoyalPack_");

SavedInt InEvent(Text resource) { return SavedInt::Guarded("M_IsInEvent_{}").For({resource}); }

// The cards of one craft, or those that serve all craft of a kind.
struct Cards {
  SavedInt saved;
  std::string what, card;

  int32_t Get() const { return saved.Get(); }
  void Set(int32_t amount, Text why, Text where) const {
    std::string counted = StateChange::Counted("Card", int64_t(amount) - Get(), 1, 1);
    saved.SetAndTell(amount, {what, why, where, counted, card});
  }
  void SetQuietly(int32_t amount) const {
    saved.Set(amount);
    if (!GameContext::isInGameCampaign) Store::Save();
  }
};

Cards CardsOf(AircraftTypeEnum type) {
  std::string name = NameOf(type);
  return {SavedInt::Guarded("sothecuamoi{}conphithuyenspace").For({name}), "SetSpaceShipCards:" + name, name};
}
Cards CardsOf(WingmanTypeEnum type) {
  std::string name = NameOf(type);
  return {SavedInt::Guarded("sothecuamoimaybayphu{}conwingmanphithuyen").For({name}), "SetWingmanCards:" + name, name};
}
Cards CardsOf(WingTypeEnum type) {
  std::string name = NameOf(type);
  return {SavedInt::Guarded("WingCard_{}").For({name}), "SetWingCards:" + name, name};
}
const Cards kShipCards = {SavedInt::Guarded("tongthechungcuaphithuyen"), "SetSpaceShipGeneralCards",
                          "SpaceShipGeneralCards"},
            kWingmanCards = {SavedInt::Guarded("tongthechungcuamaybayphu"), "SetWingmanGeneralCards",
                             "WingmanGeneralCards"},
            kWingCards = {SavedInt::Guarded("WingGeneralCards"), "SetWingGeneralCards", "WingGeneralCards"};

}  // namespace

int32_t VuroCacheGame::GetLastDayRate() { return kRateDay.Get(); }
void VuroCacheGame::SetLastDayRate() { kRateDay.Set(Calendar::Now().day()); }

DateTime VuroCacheGame::GetCountdownVideoTime() { return kVideoSpin.Get(); }
void VuroCacheGame::SetCoundownVideoTime(DateTime time) { kVideoSpin.Set(time); }
DateTime VuroCacheGame::GetCountdownFreeTime() { return kFreeSpin.Get(); }
void VuroCacheGame::SetCoundownFreeTime(DateTime time) { kFreeSpin.Set(time); }
DateTime VuroCacheGame::GetFacebookShareDate() { return kShared.Get(); }
void VuroCacheGame::SetFacebookShareDate(DateTime time) { kShared.Set(time); }

bool VuroCacheGame::IsAlreadyPurchasePremiumPack() { return kPremium.Get() == 1; }
void VuroCacheGame::SetAlreadyPurchasePremiumPack(bool isPurchased) { kPremium.Set(isPurchased); }
DateTime VuroCacheGame::GetPremiumPackTimeExpiredTime() { return kPremiumEnd.Get(); }
void VuroCacheGame::SetPremiumPackExpiredTime(DateTime expiredTime) { kPremiumEnd.Set(expiredTime); }

bool VuroCacheGame::IsAlreadyBuyRoyalPack() { return kRoyal.Get() == 1; }
void VuroCacheGame::SetAlreadyBuyRoyalPack(bool isBuy) { kRoyal.Set(isBuy); }
DateTime VuroCacheGame::GetRoyalPackRewardTime() { return kRoyalReward.Get(); }
void VuroCacheGame::SetRoyalPackRewardTime(DateTime time) { kRoyalReward.Set(time); }
bool VuroCacheGame::HasRoyalPackRandomNumber() { return Store::Has("M_RoyalPackRandomNumbernot_fake"); }

DateTime VuroCacheGame::GetExpiredRemoteVipPackTime(int32_t testDay) {
  return SavedDate("M_ExpiredRemoteVipPackTime", Interval::Days(testDay)).GetAndKeep();
}
DateTime VuroCacheGame::GetLuckyBoxExpiredDate() { return kLuckyBoxEnd.GetAndKeep(); }
void VuroCacheGame::SetLuckyBoxExpiredDate(DateTime time) { kLuckyBoxEnd.Set(time); }
DateTime VuroCacheGame::GetTimeFinishSaleCardPack() { return kCardSaleEnd.Get(); }
void VuroCacheGame::SetTimeFinishSaleCardPack() { kCardSaleEnd.Set(Calendar::Now() + Interval::Hours(24)); }
DateTime VuroCacheGame::GetNextTimeReward() { return kNextGift.Get(); }
void VuroCacheGame::SetNextTimeReward(DateTime time) { kNextGift.Set(time); }

std::string VuroCacheGame::GetPrivateRoomNamePvP() { return Store::Text("SetPrivateRoomNamePvP_M"); }
void VuroCacheGame::SetPrivateRoomNamePvP(Text roomName) { Store::SetText("SetPrivateRoomNamePvP_M", roomName); }

int32_t VuroCacheGame::GetSpaceShipCards(AircraftTypeEnum type) { return CardsOf(type).Get(); }
void VuroCacheGame::SetSpaceShipCards(AircraftTypeEnum type, int32_t amount, Text why, Text where, Text) {
  CardsOf(type).Set(amount, why, where);
}
void VuroCacheGame::SetSpaceShipCardsJorVO(AircraftTypeEnum type, int32_t amount) { CardsOf(type).SetQuietly(amount); }
int32_t VuroCacheGame::GetSpaceShipGeneralCards() { return kShipCards.Get(); }
void VuroCacheGame::SetSpaceShipGeneralCards(int32_t amount, Text why, Text where) {
  kShipCards.Set(amount, why, where);
}
void VuroCacheGame::SetSpaceShipGeneralCardsJorVO(int32_t amount) { kShipCards.SetQuietly(amount); }

int32_t VuroCacheGame::GetWingmanCards(WingmanTypeEnum type) { return CardsOf(type).Get(); }
void VuroCacheGame::SetWingmanCards(WingmanTypeEnum type, int32_t amount, Text why, Text where, Text) {
  CardsOf(type).Set(amount, why, where);
}
void VuroCacheGame::SetWingmanCardsJorVO(WingmanTypeEnum type, int32_t amount) { CardsOf(type).SetQuietly(amount); }
int32_t VuroCacheGame::GetWingmanGeneralCards() { return kWingmanCards.Get(); }
void VuroCacheGame::SetWingmanGeneralCards(int32_t amount, Text why, Text where) {
  kWingmanCards.Set(amount, why, where);
}
void VuroCacheGame::SetWingmanGeneralCardsJorVO(int32_t amount) { kWingmanCards.SetQuietly(amount); }

int32_t VuroCacheGame::GetWingCards(WingTypeEnum type) { return CardsOf(type).Get(); }
void VuroCacheGame::SetWingCards(WingTypeEnum type, int32_t amount, Text why, Text where, Text) {
  CardsOf(type).Set(amount, why, where);
}
void VuroCacheGame::SetWingCardsJorVO(WingTypeEnum type, int32_t amount) { CardsOf(type).SetQuietly(amount); }
int32_t VuroCacheGame::GetWingGeneralCards() { return kWingCards.Get(); }
void VuroCacheGame::SetWingGeneralCards(int32_t amount, Text why, Text where) { kWingCards.Set(amount, why, where); }
void VuroCacheGame::SetWingGeneralCardsJorVO(int32_t amount) { kWingCards.SetQuietly(amount); }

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
  DateTime start = DateTime::Parse(CacheRemoteConfig::GetDayStartEvent()).value_or(DateTime());
  std::optional<DateTime> finish = DateTime::Parse(CacheRemoteConfig::GetDayFinishEvent());
  DateTime now = Calendar::Now();
  InEvent(resourceName).Set(finish && start <= now && now < *finish);
}

int32_t VuroCacheGame::GetEventMissionMaxProgress(int32_t index) {
  switch (SummerHolidayMission(index)) {
    case SummerHolidayMission::Campaign:
      return 400;
    case SummerHolidayMission::DailyQuest:
      return 200;
    case SummerHolidayMission::GoldChest:
    case SummerHolidayMission::DiamondChest:
      return 600;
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
