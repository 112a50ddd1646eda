#pragma once
#include "engine/data/content.h"
#include "engine/data/fields.h"
#include "game/rewards/login/login_calendars.h"
#include "game/rewards/login/popup_thirty_days_login.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"
#include "game/state/today.h"
#include "game/state/vuro_cache_game.h"

// A player who has come some way, for plays and pictures: a file of tests/content/saves, written into the saved game.
struct PreparedSave {
  // Type 0 stands for the general cards of its kind. A craft that has a rank is unlocked.
  struct Craft {
    int32_t type = 0, level = 0, cards = 0;
    std::optional<Rank> rank;
    bool equipped = false;  // two wingmen can be
    FIELDS(type, level, cards, rank, equipped)
  };

  int32_t gold = 0, gems = 0, energy = 0;
  int32_t powerUps = 0, skills = 0;
  int32_t level = 1;  // the highest of the campaign that is open
  int32_t hardLevel = 1, hellLevel = 1;
  std::string stars;  // a digit for each completed level, repeated as often as needed: how many stars it has
  std::vector<Craft> ships, wingmen, wings;
  int32_t loginGifts = 0;                       // claimed before today: seven of the first calendar, then the second
  std::map<std::string, int32_t> quests;        // today's, with their counters
  std::map<std::string, int32_t> achievements;  // counters
  int32_t circuits = 0, circuitSteps = 0;       // of the event: collected, and steps claimed
  FIELDS(gold, gems, energy, powerUps, skills, level, hardLevel, hellLevel, stars, ships, wingmen, wings, loginGifts,
         quests, achievements, circuits, circuitSteps)

  static void Load(const std::string& name) {
    FromJson<PreparedSave>(*Content::ReadJson("saves/" + name + ".json")).Write();
  }

  void WriteProgress(const std::string& difficulty, int32_t highest) const {
    CacheGame::SetMaxLevel(difficulty, highest);
    for (int32_t each = 1; each < highest && !stars.empty(); ++each) {
      for (int32_t star = 1; star <= stars[size_t(each - 1) % stars.size()] - '0'; ++star)
        CacheGame::SetNumStarLevelJorVO(each, star, 1, difficulty, GameContext::LevelCampaignMode::Normal);
    }
  }

  // Keeps the log-in calendars from opening by themselves over the home screen in this run.
  static void SkipCalendars() {
    GameContext::showPopupDailyLogin = false;
    PopupThirtyDaysLogin::isShowed = true;
  }

  void Write() const {
    CacheGame::SetTotalCoinJorVO(gold);
    CacheGame::SetTotalGemJorVO(gems);
    CacheGame::SetTotalEnergyJorVO(energy);
    CacheGame::SetTotalItemPowerUp(powerUps);
    CacheGame::SetTotalItemActiveSkill(skills);
    WriteProgress(GameContext::DIFFICULT_NOMAL, level);
    WriteProgress(GameContext::DIFFICULT_HARD, hardLevel);
    WriteProgress(GameContext::DIFFICULT_HELL, hellLevel);
    for (auto [kind, list] : {std::pair{Card::kAircraft, &ships}, {Card::kWingman, &wingmen}, {Card::kWing, &wings}}) {
      int place = 0;
      for (const Craft& each : *list) {
        Card::Of(kind, each.type)->Add(each.cards, "PreparedSave");
        if (!each.rank) continue;
        CraftEntry craft(kind, each.type);
        craft.Unlock();
        craft.SetRank(*each.rank);
        craft.SetLevel(each.level);
        if (each.equipped) craft.Equip(CraftEntry::Place(place++));
      }
    }
    CacheGame::SetWingmenMigrated();  // or the first flight unlocks two more
    WriteRewards();
    SkipCalendars();
  }

  void WriteRewards() const {
    CacheGame::SetTotalDayLogin(std::min(loginGifts, SevenDays::kDays));
    for (int32_t day = 1; day <= SevenDays::DaysCounted(); ++day)
      CacheGame::SetStatusClaimDailyLogin(day, SevenDays::Claimed);
    CacheGame::SetClaimedAllGiftDailyLogin(loginGifts >= SevenDays::kDays);
    VuroCacheGame::SetRewardIndexOf30Days(std::max(loginGifts - SevenDays::kDays, 0) + 1);
    if (!quests.empty()) CacheGame::SetDateOpenDailyQuest(Today());
    for (const auto& [name, count] : quests) {
      CacheGame::SetItemDailyQuestChooseShow(name, 1);
      CacheGame::SetNumberDailyQuestAchieved(name, count);
    }
    for (const auto& [name, count] : achievements) CacheGame::SetNumberAchievementAchieved(name, count);
    const std::string circuit = EnumText(EventItemType::Circuit_7_2019);
    VuroCacheGame::AddRemoveEventResources(circuit, circuits, true);
    for (int32_t step = 1; step <= circuitSteps; ++step)
      VuroCacheGame::SetAlreadyClaimAccumulatedOfEvent(circuit, step);
  }
};
