#include "game/state/player_data_util.h"

#include <algorithm>
#include <functional>

#include "game/state/cache_game.h"
#include "game/state/extra_levels.h"
#include "game/state/sheets.h"
#include "game/state/social_manager.h"
#include "game/state/vuro_cache_game.h"

namespace snapshot {
namespace {

using Profile = PlayerProfileData;
using List = Profile::List;
using Game = CacheGame;
using Vuro = VuroCacheGame;

constexpr const char* kDifficulties[] = {"Normal", "Hard", "Hell"};
constexpr const char *kPromotion = "promote_event_ver1_drone6", *kCircuit = "Circuit_7_2019",
                     *kIceCream = "IceCream_4_2019", *kShareDateForm = "dd/MM/yyyy";
constexpr int kWorlds = GameContext::TOTAL_LEVEL / GameContext::LEVELS_OF_WORLD, kGiftBoxes = 5, kSocialEntries = 9;
constexpr int kHighestLevel = GameContext::TOTAL_LEVEL + 1;  // after the last one has been won
constexpr int kHighestRank = 6;

// Copies values between the stores and a snapshot, in either direction. The functions below name each field once, with
// its getter and its setter, so that taking and applying can't drift apart.
class Copier {
 public:
  enum Direction { Take, Apply };
  explicit Copier(Direction direction) : taking(direction == Take) {}
  const bool taking;

  void Number(int32_t& field, std::function<int32_t()> get, std::function<void(int32_t)> set) const {
    if (taking)
      field = get();
    else
      set(field);
  }

  // A 0 in the snapshot leaves the saved value as it is.
  void Choice(int32_t& field, int32_t (*get)(), void (*set)(int32_t)) const {
    if (taking || field != 0) Number(field, get, set);
  }

  void Time(int64_t& field, DateTime (*get)(), void (*set)(DateTime)) const {
    constexpr int64_t kBeyondAnyDate = 1'000'000'000'000'000;
    if (taking)
      field = get().Since1970();
    else
      set(DateTime::From1970(std::clamp(field, -kBeyondAnyDate, kBeyondAnyDate)));
  }

  // Calls `each(entry, index)` for so many entries, or for as many of them as the applied list has.
  void Entries(List& list, int count, std::function<void(int32_t&, int)> each) const {
    if (taking) list.resize(size_t(count));
    for (int i = 0; i < std::min(count, int(list.size())); ++i) each(list[size_t(i)], i);
  }

  // One entry of a value that depends on keys: Keyed(entry, GetWingLevel, SetWingLevel, wing).
  template <class Get, class Set, class... Keys>
  void Keyed(int32_t& entry, Get get, Set set, const Keys&... keys) const {
    if (taking)
      entry = get(keys...);
    else
      set(keys..., entry);
  }

  // The same for a flag, which can only be set.
  template <class Get, class Set, class... Keys>
  void Flag(int32_t& entry, Get isSet, Set set, const Keys&... keys) const {
    if (taking)
      entry = isSet(keys...);
    else if (entry == 1)
      set(keys...);
  }

  // A list with one entry for each of the keys 1, 2, 3 ...
  template <class Key>
  void Numbered(List& list, int count, int32_t (*get)(Key), void (*set)(Key, int32_t)) const {
    Entries(list, count, [&](int32_t& entry, int i) { Keyed(entry, get, set, Key(i + 1)); });
  }
};

void CopyItemsAndPacks(const Copier& copy, Profile& p) {
  copy.Number(p.numberItemLife, Game::GetTotalItemLife, Game::SetTotalItemLife);
  copy.Number(p.numberItemEmp, Game::GetTotalItemActiveSkill, Game::SetTotalItemActiveSkill);
  copy.Number(p.numberItemPowerUp, Game::GetTotalItemPowerUp, Game::SetTotalItemPowerUp);
  copy.Number(p.buyInfinityPack, Game::GetBuyInfinityPack, Game::SetBuyInfinityPack);
  copy.Number(p.removeAds, Game::GetUsedInapp, Game::SetUsedInapp);
  copy.Number(p.vipPack, Game::GetPurchasedVIPPack, Game::SetPurchasedVIPPack);
  copy.Number(p.starterPack, Game::GetPurchasedStarterPack, Game::SetPurchasedStarterPack);
  copy.Number(p.alreadyPurchasePremiumPack, Vuro::IsAlreadyPurchasePremiumPack,
              [](int32_t flag) { Vuro::SetAlreadyPurchasePremiumPack(flag == 1); });
  copy.Time(p.premiumPackExpiredTime, Vuro::GetPremiumPackTimeExpiredTime, Vuro::SetPremiumPackExpiredTime);
  copy.Time(p.royalPackRewardTime, Vuro::GetRoyalPackRewardTime, Vuro::SetRoyalPackRewardTime);
  copy.Number(p.isRoyalPackSubscribedBefore, Vuro::GetIsRoyalPackSubscribedBefore,
              Vuro::SetIsRoyalPackSubscribedBefore);
  copy.Number(p.versionVuroQXT, Vuro::GetVersion, Vuro::SetVersion);
  copy.Flag(p.hasConvertedNewDataVuroQXT, Vuro::IsAlreadyDataConverted1, Vuro::SetAlreadyDataConverted1);
}

void CopyCraft(const Copier& copy, Profile& p) {
  copy.Numbered(p.listAirCraft, p.kShips, Game::GetSpaceShipIsUnlocked, Game::SetSpaceShipIsUnlockedJorVO);
  copy.Numbered(p.listLevelPlane, p.kShips, Game::GetSpaceShipLevel, Game::SetSpaceShipLevel);
  copy.Numbered(p.listRankPlane, p.kShips, Game::GetSpaceShipRank, Game::SetSpaceShipRank);
  copy.Numbered(p.listSpaceShipCard, p.kShips, Vuro::GetSpaceShipCards, Vuro::SetSpaceShipCardsJorVO);
  copy.Numbered(p.listAircraftUsedTimePerDay, p.kShips, Vuro::GetAircraftUsedTimePerDay,
                Vuro::SetAircraftUsedTimePerDay);
  copy.Number(p.spaceShipGeneralCard, Vuro::GetSpaceShipGeneralCards,
              [](int32_t cards) { Vuro::SetSpaceShipGeneralCards(cards, "ServerPush", ""); });

  copy.Numbered(p.listWingman, p.kWingmen, Game::GetWingManIsUnlocked, Game::SetWingManIsUnlockedJorVO);
  copy.Numbered(p.listLevelWingmanNew, p.kWingmen, Game::GetWingmanLevel, Game::SetWingmanLevel);
  copy.Numbered(p.listRankWingman, p.kWingmen, Game::GetWingmanRank, Game::SetWingmanRank);
  copy.Numbered(p.listWingmanCard, p.kWingmen, Vuro::GetWingmanCards, Vuro::SetWingmanCardsJorVO);
  copy.Number(p.wingmanGeneralCard, Vuro::GetWingmanGeneralCards, Vuro::SetWingmanGeneralCardsJorVO);

  copy.Numbered(p.listWing, p.kWings, Game::GetWingIsUnlocked, Game::SetWingIsUnlocked);
  copy.Numbered(p.listLevelWing, p.kWings, Game::GetWingLevel, Game::SetWingLevel);
  copy.Numbered(p.listRankWing, p.kWings, Game::GetWingRank, Game::SetWingRank);
  copy.Numbered(p.listWingCard, p.kWings, Vuro::GetWingCards, Vuro::SetWingCardsJorVO);
  copy.Number(p.wingGeneralCard, Vuro::GetWingGeneralCards,
              [](int32_t cards) { Vuro::SetWingGeneralCards(cards, "ServerPush", ""); });

  copy.Choice(p.selectedShipTournament, Game::GetSpaceShipTournament, Game::SetSpaceShipTournament);
  copy.Choice(p.selectedLeftWingman, Game::GetWingManLeftUserSelected, Game::SetWingManLeftUserSelected);
  copy.Choice(p.selectedRightWingman, Game::GetWingManRightUserSelected, Game::SetWingManRightUserSelected);
  if (copy.taking) {  // other players see these two, but they are never applied
    p.selectedShip = Game::GetSpaceShipUserSelected();
    p.selectedWing = Game::GetWingUserSelected();
  }
}

void CopyStar(const Copier& copy, int32_t& entry, int level, int star, const char* difficulty, Game::Mode mode) {
  int32_t saved = Game::GetNumStarLevel(level, star, difficulty, mode);
  if (copy.taking)
    entry = saved;
  else if (entry != saved)  // a thousand zeros would only swell the saved game
    Game::SetNumStarLevelJorVO(level, star, entry, difficulty, mode);
}

// An applied list that doesn't fit the highest level is ignored. One that does also clears the levels above.
void CopyCampaignStars(const Copier& copy, List& stars, const char* difficulty) {
  int count = 3 * std::clamp(Game::GetMaxLevel(difficulty), 0, kHighestLevel);
  if (!copy.taking) {
    if (stars.empty() || int(stars.size()) != count) return;
    count = std::max(count, 3 * GameContext::TOTAL_LEVEL);
    stars.resize(size_t(count));
  }
  copy.Entries(stars, count, [&](int32_t& entry, int i) {
    CopyStar(copy, entry, i / 3 + 1, i % 3 + 1, difficulty, Game::Mode::Normal);
  });
}

struct LevelLists {
  List &stars, &chests, &extraStars, &extraPassed, &extraChests;
};

void CopyDifficulty(const Copier& copy, const char* difficulty, LevelLists lists) {
  CopyCampaignStars(copy, lists.stars, difficulty);
  copy.Entries(lists.chests, 3 * kWorlds, [&](int32_t& entry, int i) {
    copy.Flag(entry, Vuro::IsStarChestClaimed, Vuro::SetStarChestClaimed, i / 3 + 1, difficulty, i % 3 + 1);
  });
  copy.Entries(lists.extraStars, 3 * ExtraLevels::kCount, [&](int32_t& entry, int i) {
    CopyStar(copy, entry, ExtraLevels::At(i / 3), i % 3 + 1, difficulty, Game::Mode::Extra);
  });
  copy.Entries(lists.extraPassed, ExtraLevels::kCount, [&](int32_t& entry, int i) {
    copy.Keyed(entry, Game::GetPassedLevelExtra, Game::SetPassedLevelExtra, ExtraLevels::At(i), difficulty);
  });
  copy.Entries(lists.extraChests, kWorlds, [&](int32_t& entry, int i) {
    copy.Flag(entry, Vuro::IsStarChestExtraClaimed, Vuro::SetStarChestExtraClaimed, i + 1, difficulty);
  });
}

void CopyLevels(const Copier& copy, Profile& p) {
  copy.Entries(p.currentLevel3Mode, 3, [&](int32_t& entry, int i) {
    copy.Keyed(entry, Game::GetMaxLevel, Game::SetMaxLevel, kDifficulties[i]);
  });
  CopyDifficulty(
      copy, "Normal",
      {p.starsNormal, p.starsChestNormal, p.starsNormalExtra, p.passedLevelExtraNormal, p.starsChestExtraNormal});
  CopyDifficulty(copy, "Hard",
                 {p.starsHard, p.starsChestHard, p.starsHardExtra, p.passedLevelExtraHard, p.starsChestExtraHard});
  CopyDifficulty(copy, "Hell",
                 {p.starsHell, p.starsChestHell, p.starsHellExtra, p.passedLevelExtraHell, p.starsChestExtraHell});
}

void CopySocial(const Copier& copy, Profile& p) {
  using Social = SocialManager;
  List& list = p.listSocial;
  if (copy.taking) list.resize(kSocialEntries);
  if (list.size() < kSocialEntries) return;
  copy.Flag(list[0], Social::FBIsAlreadyLike, Social::FBSetAlreadyLike);
  copy.Flag(list[1], Social::FBIsAlreadyJoinGroup, Social::FBSetAlreadyJoinGroup);
  copy.Flag(list[2], Social::InstagramIsAlreadyFollow, Social::InstagramSetAlreadyFollow);
  copy.Flag(list[3], Social::TwitterIsAlreadyFollow, Social::TwitterSetAlreadyFollow);
  for (size_t place = 4; int friends : {1, 5, 10, 20}) {
    copy.Flag(list[place++], Social::FBIsAlreadyClaimFriendsReward, Social::FBSetAlreadyClaimFriendsReward, friends);
  }
  copy.Number(list[8], Social::FBGetNumberOfFriends, Social::FBSetNumberOfFriends);
  if (copy.taking)
    p.dateShareSocial = Vuro::GetFacebookShareDate().Text(kShareDateForm);
  else if (std::optional<DateTime> day = DateTime::Parse(p.dateShareSocial, kShareDateForm))
    Vuro::SetFacebookShareDate(*day);
}

// A list with three values for each of the tasks 1, 2, 3 ..., which are saved under their names.
struct TaskValue {
  int32_t (*get)(Game::Text name);
  void (*set)(Game::Text name, int32_t value);
};
template <class Task>
void CopyTasks(const Copier& copy, List& list, int tasks, const TaskValue (&values)[3]) {
  copy.Entries(list, 3 * tasks, [&](int32_t& entry, int i) {
    copy.Keyed(entry, values[i % 3].get, values[i % 3].set, EnumText(Task(i / 3 + 1)));
  });
}

void CopyQuests(const Copier& copy, Profile& p) {
  if (!copy.taking && p.listDailyQuest.empty()) return;
  CopyTasks<GameContext::TypeItemDailyQuest>(copy, p.listDailyQuest, GameContext::TOTAL_TYPE_DAILYQUEST,
                                             {{Game::GetItemDailyQuestChooseShow, Game::SetItemDailyQuestChooseShow},
                                              {Game::GetCompleteItemDailyQuest, Game::SetCompleteItemDailyQuest},
                                              {Game::GetNumberDailyQuestAchieved, Game::SetNumberDailyQuestAchieved}});
  CopyTasks<GameContext::TypeItemAchievements>(
      copy, p.listAchievements, GameContext::TOTAL_TYPE_ACHIEVEMENTS,
      {{Game::GetCompleteAllLevelAchievement, Game::SetCompleteAllLevelAchievement},
       {Game::GetCurrentLevelAchievement, Game::SetCurrentLevelAchievement},
       {Game::GetNumberAchievementAchieved, Game::SetNumberAchievementAchieved}});
  copy.Numbered(p.listTypeShowGiftBoxDailyQuest, kGiftBoxes, Game::GetTypeShowGiftBoxDailyQuest,
                Game::SetTypeShowGiftBoxDailyQuest);
  copy.Number(p.dateOpenDailyQuest, Game::GetDateOpenDailyQuest, Game::SetDateOpenDailyQuest);
}

void CopyDailyCounters(const Copier& copy, Profile& p) {
  copy.Number(p.lastDayOpenGame, Game::GetLastDayOpenGame, Game::SetLastDayOpenGame);
  copy.Number(p.spinTickets, Vuro::GetSpinTickets, Vuro::SetSpinTickets);
  copy.Time(p.countdownVideoTime, Vuro::GetCountdownVideoTime, Vuro::SetCoundownVideoTime);
  copy.Time(p.countdownFreeTime, Vuro::GetCountdownFreeTime, Vuro::SetCoundownFreeTime);
  copy.Number(p.lastDayUseVideoSpin, Game::GetDayUseVideoLuckyWheel, Game::SetDayUseVideoLuckyWheel);
  copy.Number(p.lastDayUseFreeSpin, Game::GetDayUseFreeLuckyWheel, Game::SetDayUseFreeLuckyWheel);
  copy.Number(p.numUseHourlyRewardOneDay, Game::GetNumUseHourlyRewardOneDay, Game::SetNumUseHourlyRewardOneDay);
  copy.Number(p.numCardGetToday, Game::GetNumCardGetToday, Game::SetNumCardGetToday);
  copy.Number(p.numGemGetToday, Game::GetNumGemGetToday, Game::SetNumGemGetToday);
  copy.Number(p.numEnergyGetToday, Game::GetNumEnergyGetToday, Game::SetNumEnergyGetToday);
  copy.Number(p.numUseVideoEndGameOneDay, Game::GetNumUseVideoEndGameOneDay, Game::SetNumUseVideoEndGameOneDay);
  copy.Choice(p.lastDayOf30Days, Vuro::GetLastDayOf30Days, Vuro::SetLastDayOf30DaysForServer);
  copy.Choice(p.rewardIndexDayOf30Days, Vuro::GetRewardIndexOf30Days, Vuro::SetRewardIndexOf30Days);
  if (copy.taking) {
    p.countNumberCantConnect = CachePvp::numberCantConnect();
    p.dateStartCountDown = CachePvp::dateTimeStartCountDown();
  } else {
    CachePvp::numberCantConnect(p.countNumberCantConnect);
    CachePvp::dateTimeStartCountDown(p.dateStartCountDown);
  }
}

void CopyEvents(const Copier& copy, Profile& p) {
  copy.Entries(p.listPromoteEventClaimed, 4, [&](int32_t& entry, int i) {
    copy.Flag(entry, Vuro::IsPromoteEventClaimed, Vuro::SetPromoteEventClaimed, i + 1, kPromotion);
  });
  copy.Keyed(p.accumulated_ThunderBlade, Vuro::GetEventAccumulatedResources, Vuro::SetEventAccumulatedResources,
             kCircuit);
  int lastStep = int(EventAccumulatedSheet::GetDictionary().size());
  copy.Entries(p.accumulatedClaim_ThunderBlade, lastStep + 1, [&](int32_t& entry, int step) {
    copy.Flag(entry, Vuro::IsAlreadyClaimAccumulatedOfEvent, Vuro::SetAlreadyClaimAccumulatedOfEvent, kCircuit, step);
  });
  copy.Number(p.itemEvent_ThunderBlade, Game::GetNumItemEvent, Game::SetNumItemEvent);
  copy.Keyed(p.eventResourceSummer_Holiday_2019_end, Vuro::GetEventResources, Vuro::SetEventResources, kIceCream);
  copy.Numbered(p.eventMissionProgressSummer_Holiday_2019_end, 4, Vuro::GetEventMissionProgress,
                Vuro::SetEventMissionProgress);
}

void CopyAll(Copier::Direction direction, Profile& profile) {
  for (auto part : {CopyItemsAndPacks, CopyCraft, CopyLevels, CopySocial, CopyQuests, CopyDailyCounters, CopyEvents})
    part(Copier(direction), profile);
}

// The lists of one kind of craft. Ranks and cards are applied as far as there are levels.
struct CraftLists {
  const char* group;  // as a refusal names it
  List Profile::*levels, Profile::*ranks, Profile::*cards;
};
constexpr CraftLists kCraftLists[] = {
    {"Error group 2", &Profile::listLevelPlane, &Profile::listRankPlane, &Profile::listSpaceShipCard},
    {"Error group 3", &Profile::listLevelWingmanNew, &Profile::listRankWingman, &Profile::listWingmanCard},
    {"Error group Wing", &Profile::listLevelWing, &Profile::listRankWing, &Profile::listWingCard}};

void Require(bool holds, const char* group, const char* fault) {
  if (!holds) throw DataError(std::string(group) + ": " + fault);
}

bool AllWithin(const List& list, int32_t highest) {
  return std::ranges::all_of(list, [&](int32_t entry) { return 0 <= entry && entry <= highest; });
}

}  // namespace
}  // namespace snapshot

std::string PlayerProfileData::ToString() const { return WriteJson(*this).Dump(); }

PlayerProfileData PlayerDataUtil::StringToObject(const std::string& data) {
  Json json = Json::Parse(data);
  std::erase_if(json.Members(), [](const Json::Member& member) { return member.value.IsNull(); });
  return FromJson<PlayerProfileData>(json);
}

PlayerProfileData PlayerDataUtil::GetPlayerProfileData() {
  PlayerProfileData profile;
  snapshot::CopyAll(snapshot::Copier::Take, profile);
  return profile;
}

void PlayerDataUtil::Check(const PlayerProfileData& p) {
  using namespace snapshot;
  for (const auto& [group, levels, ranks, cards] : kCraftLists) {
    Require(std::min((p.*ranks).size(), (p.*cards).size()) >= (p.*levels).size(), group, "ranks or cards are missing");
    Require(AllWithin(p.*ranks, kHighestRank), group, "there is no such rank");
    Require(AllWithin(p.*levels, INT32_MAX), group, "a level is negative");
  }
  Require(p.currentLevel3Mode.empty() || p.currentLevel3Mode.size() >= 3, "error group 4", "a difficulty is missing");
  Require(AllWithin(p.currentLevel3Mode, kHighestLevel), "error group 4", "there is no such level");
  bool hasShareDate = p.listSocial.size() >= kSocialEntries && !p.dateShareSocial.empty();
  Require(!hasShareDate || DateTime::Parse(p.dateShareSocial, kShareDateForm), "error group 5",
          "dateShareSocial is no date");
  if (p.listDailyQuest.empty()) return;
  Require(p.listAchievements.size() >= 3 * GameContext::TOTAL_TYPE_ACHIEVEMENTS, "error group 7",
          "achievements are missing");
  Require(p.listTypeShowGiftBoxDailyQuest.size() >= kGiftBoxes, "error group 7", "gift boxes are missing");
}

void PlayerDataUtil::Apply(PlayerProfileData p) {
  using namespace snapshot;
  for (const auto& [group, levels, ranks, cards] : kCraftLists) {
    (p.*ranks).resize((p.*levels).size());
    (p.*cards).resize((p.*levels).size());
  }
  for (auto* triples : {&p.listDailyQuest, &p.starsNormalExtra, &p.starsHardExtra, &p.starsHellExtra})
    triples->resize(triples->size() / 3 * 3);
  CopyAll(Copier::Apply, p);
  // Whoever has a snapshot is past the first days.
  CacheGame::SetClaimedAllGiftDailyLogin(1);
  CacheGame::SetFirtSessionGame(1);
  CacheGame::SetTutorialGame(1);
  // The map of a new player can't leave another difficulty.
  if (!CacheGame::KnowsHome()) CacheGame::SetDifficultCampaign(GameContext::DIFFICULT_NOMAL);
}
