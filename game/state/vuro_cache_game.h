#pragma once
#include "game/frame/game_context.h"
#include "game/state/craft.h"
#include "game/state/saved_date.h"
#include "game/state/saved_value.h"

// The resources of seasonal events. Saved keys hold these names.
enum class EventItemType { IceCream_4_2019, Circuit_7_2019 };

// The saved state of the later features: rating, lucky wheel, packs, craft cards, the 30 log-in days, events, star
// chests, backup ships, bets. Built like CacheGame.
class VuroCacheGame {
 public:
  using Text = const std::string&;

  // --- Rating and lucky wheel.

  static int32_t GetLastDayRate();  // the day of the month
  static void SetLastDayRate();     // today
  SAVED(GetDayCountRate, SetDayCountRate, Plain("DayCountRate"))
  SAVED_FLAG(IsAlreadyRate, SetAlreadyRate, Plain("AlreadyRateM"))

  SAVED_FLAG(IsAlreadyShowTutorialLuckyWheel, SetAlreadyShowTutorialLuckyWheel, Plain("LuckyWheelTutorialM"))
  SAVED(GetSpinTickets, SetSpinTickets, Converted("Ve_Choi_Vong_Quay_May_Man", "SpinTicketsM", 1))
  static void AddSpinTickets(int32_t amount) { SetSpinTickets(GetSpinTickets() + amount); }
  static void RemoveSpinTickets(int32_t amount) { SetSpinTickets(std::max(0, GetSpinTickets() - amount)); }
  // When the next spin for a video, and the next free one, are ready.
  SAVED_DATE(GetCountdownVideoTime, SetCoundownVideoTime, "CoundownVideoTimeM", Interval::Days(-200))
  SAVED_DATE(GetCountdownFreeTime, SetCoundownFreeTime, "CoundownFreeTimeM_2", Interval::Days(-200))

  SAVED_DATE(GetFacebookShareDate, SetFacebookShareDate, "FacebookShareDateM_2", Interval::Days(-200))
  SAVED_FLAG(IsAlreadyRewardFanpageFB, SetAlreadyRewardFanpageFB, Plain("AlreadyRewardFanpageFB_M"))

  // --- Packs and sales.

  static bool IsAlreadyPurchasePremiumPack();
  static void SetAlreadyPurchasePremiumPack(bool isPurchased);
  SAVED_DATE(GetPremiumPackTimeExpiredTime, SetPremiumPackExpiredTime, "PremiumPackTimeM")
  // Extends the running pack, or starts one.
  static void AddPremiumDays(int32_t days);

  static bool IsAlreadyBuyRoyalPack();
  static void SetAlreadyBuyRoyalPack(bool isBuy);
  // When the day's reward was last taken.
  SAVED_DATE(GetRoyalPackRewardTime, SetRoyalPackRewardTime, "M_RoyalPackRewardTime", Interval::Days(-200))
  // Drawn once for each player, from 1 to 100: decides who sees the royal pack.
  SAVED(GetRoyalPackRandomNumber, SetRoyalPackRandomNumber, Guarded("M_RoyalPackRandomNumber"))
  static bool HasRoyalPackRandomNumber();
  SAVED(GetIsRoyalPackSubscribedBefore, SetIsRoyalPackSubscribedBefore, Guarded("M_IsRoyalPackSubscribedBefore"))

  // The countdown of these two offers starts when they are first read.
  static DateTime GetExpiredRemoteVipPackTime(int32_t testDay);
  static DateTime GetLuckyBoxExpiredDate();
  static void SetLuckyBoxExpiredDate(DateTime time);
  static DateTime GetTimeFinishSaleCardPack();
  static void SetTimeFinishSaleCardPack();  // in 24 hours
  // When the next hourly gift is ready.
  SAVED_DATE(GetNextTimeReward, SetNextTimeReward, "M_NextTimeReward")

  // --- Matches against players.

  static std::string GetPrivateRoomNamePvP();
  static void SetPrivateRoomNamePvP(Text roomName);
  SAVED(GetBettingAmountPvP, SetBettingAmountPvP, Plain("M_BettingAmountPvP", 100))
  SAVED(GetBettingAmountPvP2v2, SetBettingAmountPvP2v2, Plain("M_BettingAmountPvP2v2", 100))

  // --- One-time notices and actions.

  SAVED_FLAG(IsAlreadyUnlockLevel, SetAlreadyUnlockLevel, Guarded("M_UnlockStarsLevel{}{}").For({difficult, level}),
             int32_t level, Text difficult)
  SAVED_FLAG(IsAlreadyNotifyLeftWingman, SetAlreadyNotifyLeftWingman, Plain("M_AlreadyNotifyLeftWingman"))
  SAVED_FLAG(IsAlreadyUnlockWeapon, SetAlreadyUnlockWeapon, Plain("M_IsAlreadyUnlockRightWingman"))
  SAVED_FLAG(IsAlreadyDataConverted1, SetAlreadyDataConverted1, Plain("M_AlreadyDataConverted1"))
  SAVED(GetVersion, SetVersion, Plain("M_GameVersion", -1))  // of the game when it was first started

  // --- Cards, which unlock and evolve craft. The change event carries `why` and `where`; typeCard is ignored.

#define CARDS(Read, Write, kept, card, Quietly, ...)                                                       \
  static int32_t Read(__VA_ARGS__) { return SavedInt::kept.Get(); }                                        \
  static void Write##JorVO(__VA_ARGS__ __VA_OPT__(, ) int32_t amount) { Quietly(SavedInt::kept, amount); } \
  static void Write(__VA_ARGS__ __VA_OPT__(, ) int32_t amount, Text why, Text where, Text typeCard = {}) { \
    SetCards(SavedInt::kept, amount, #Write, card, why, where);                                            \
  }
  CARDS(GetSpaceShipCards, SetSpaceShipCards, Guarded("sothecuamoi{}conphithuyenspace").For({NameOf(type)}),
        NameOf(type), SetAndSave, AircraftTypeEnum type)
  CARDS(GetWingmanCards, SetWingmanCards, Guarded("sothecuamoimaybayphu{}conwingmanphithuyen").For({NameOf(type)}),
        NameOf(type), SetAndSave, WingmanTypeEnum type)
  CARDS(GetWingCards, SetWingCards, Guarded("WingCard_{}").For({NameOf(type)}), NameOf(type), SetAndSave,
        WingTypeEnum type)
  CARDS(GetSpaceShipGeneralCards, SetSpaceShipGeneralCards, Guarded("tongthechungcuaphithuyen"), "", SetOnly)
  CARDS(GetWingmanGeneralCards, SetWingmanGeneralCards, Guarded("tongthechungcuamaybayphu"), "", SetAndSave)
  CARDS(GetWingGeneralCards, SetWingGeneralCards, Guarded("WingGeneralCards"), "", SetOnly)
#undef CARDS

  // --- The gifts of 30 log-in days.

  static int32_t GetLastDayOf30Days();  // the server's day of the month at the last gift
  static void SetLastDayOf30Days();     // today
  static void SetLastDayOf30DaysForServer(int32_t day);
  SAVED(GetRewardIndexOf30Days, SetRewardIndexOf30Days, Guarded("RewardIndexOf30DaysM", 1))

  // --- Events. A resource is named like a value of EventItemType.

  SAVED(GetEventResources, SetEventResources, Guarded("{}_resources_M").For({resourceName}), Text resourceName)
  SAVED(GetEventAccumulatedResources, SetEventAccumulatedResources,
        Guarded("{}_accumulated_resources_M").For({resourceName}), Text resourceName)
  // Never below 0. Accumulated gains also count toward the total.
  static void AddRemoveEventResources(Text resourceName, int32_t amount, bool isAccumulated);
  static void AddEventAccumulatedResources(Text resourceName, int32_t amount);
  SAVED(GetExchangeUsedTimesOfEvent, SetExchangeUsedTimesOfEvent,
        Guarded("M_ExchangeUsedTimesOfEvent_{}_{}").For({eventName, index}), Text eventName, int32_t index)
  SAVED_FLAG(IsAlreadyClaimAccumulatedOfEvent, SetAlreadyClaimAccumulatedOfEvent,
             Guarded("M_AlreadyClaimAccumulatedOfEvent_{}_{}").For({resourceName, index}), Text resourceName,
             int32_t index)
  SAVED_FLAG(IsPromoteEventClaimed, SetPromoteEventClaimed,
             Guarded("M_PromoteEventClaimed_{}{}").For({eventName, index}), int32_t index, Text eventName)
  // Whether the event runs, as of the last update from the dates of remote tuning.
  static bool IsInEvent(Text resourceName);
  static void UpdateIsInEvent(Text resourceName);

  // Missions of the summer event, by their number. What they collect is ice cream.
  enum class SummerHolidayMission { Campaign = 1, DailyQuest, GoldChest, DiamondChest };
  SAVED(GetEventMissionProgress, SetEventMissionProgress, Guarded("M_SummerHolidayMission_{}").For({index}),
        int32_t index)
  static void ResetEventMissionProgress(int32_t index) { SetEventMissionProgress(index, 0); }
  static int32_t GetEventMissionMaxProgress(int32_t index);
  static int32_t GetEventMissionRemainProgress(int32_t index);
  static int32_t GetEventMissionCollectedToShow(int32_t index, int32_t amount);
  static void AddEventMissionCollected(int32_t index, int32_t amount);

  // --- Star chests: three in each world and difficulty, and one for its extra levels.

  SAVED_FLAG(IsStarChestClaimed, SetStarChestClaimed,
             Guarded("M_StarChestClaimed_{}_{}_{}").For({world, difficult, index}), int32_t world, Text difficult,
             int32_t index)
  SAVED_FLAG(IsStarChestExtraClaimed, SetStarChestExtraClaimed,
             Guarded("M_StarChestExtraClaimed_{}_{}").For({world, difficult}), int32_t world, Text difficult)

  // --- Backup ships. Until a ship's counter is first reset for a day, its calls count as used up.

  SAVED(GetAircraftUsedTimePerDay, SetAircraftUsedTimePerDay,
        Guarded("M_AircraftUsedTimePerDay_{}", GameContext::CALLING_BACKUP_TIMES).For({NameOf(aircraftType)}),
        AircraftTypeEnum aircraftType)
  SAVED(GetLastCallingBackUpAircraftUsed, SetLastCallingBackUpAircraftUsed, Guarded("M_LastCallingBackUpAircraftUsed"))
  SAVED(GetAircraftUsedTimeHalloween, SetAircraftUsedTimeHalloween,
        Guarded("M_AircraftUsedTimeHalloween_{}", 2).For({NameOf(aircraftType)}), AircraftTypeEnum aircraftType)
  static int32_t GetLastDayPlayLevelHalloween();  // the server's day of the month
  static void SetLastDayPlayLevelHalloween();     // today

 private:
  static void SetCards(const SavedInt& cards, int32_t amount, Text what, Text craft, Text why, Text where);
  // The JorVO setters of cards. SetAndSave also writes the store to disk, except during a level.
  static void SetAndSave(const SavedInt& cards, int32_t amount);
  static void SetOnly(const SavedInt& cards, int32_t amount) { cards.Set(amount); }
};
