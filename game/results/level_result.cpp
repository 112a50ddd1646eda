#include "game/results/level_result.h"

#include "engine/ui/sprite.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/pelar_utils.h"
#include "game/events/event_missions.h"
#include "game/levels/level_news.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/locale/sprite_name_const.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/results/level_flow.h"
#include "game/rewards/pane_first_rewards.h"
#include "game/state/cache_game.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"

using Quest = GameContext::TypeItemDailyQuest;
using Achievement = GameContext::TypeItemAchievements;
using Mode = GameContext::ModeGamePlay;

static std::string Place() { return "level" + std::to_string(CacheGame::GetCurrentLevel()); }

void GrantGold(int amount, const std::string& why) {
  SaveTogether([&] { Purse::Add(Purse::Gold, amount, why, Place()); });
}

// ---- the played level

PlayedLevel PlayedLevel::Now() {
  return {CacheGame::GetCurrentLevel(), CacheGame::GetDifficultCampaign(), GameContext::levelCampaignMode};
}

std::array<bool, 3> PlayedLevel::Stars() const {
  std::array<bool, 3> stars;
  for (int i = 0; i < 3; ++i) stars[i] = CacheGame::GetNumStarLevel(number, i + 1, difficulty, kind) == 1;
  return stars;
}

std::string PlayedLevel::Title() const {
  if (GameContext::inSceneTutorial()) return ScriptLocalization::tutorial_flight();
  std::string count = std::to_string(number);
  switch (GameContext::modeGamePlay) {
    case Mode::EndLess: return ScriptLocalization::endless();
    case Mode::pvp: return "PvP";
    case Mode::TryPlane: return ScriptLocalization::lTry();
    case Mode::Events: return ScriptLocalization::title_drone_craft_event();
    case Mode::Tournament: return ScriptLocalization::tournament();
    case Mode::PVP2vs2: return "PvP 2vs2";
    case Mode::ClanWarCollection: return ScriptLocalization::title_collection_day();
    case Mode::ClanWarBoss: return ScriptLocalization::title_war_day();
    default:
      if (IsExtra()) return Filled(ScriptLocalization::level_extra_name(), "number", count);
      return ScriptLocalization::level() + " " + count;
  }
}

const char* PlayedLevel::StarPicture() const {
  if (IsExtra()) return "icon_viostar_ingame";
  if (difficulty == GameContext::DIFFICULT_HELL) return SpriteNameConst::HELL_STAR_SPRITE;
  return difficulty == GameContext::DIFFICULT_HARD ? SpriteNameConst::HARD_STAR_SPRITE
                                                   : SpriteNameConst::NORMAL_STAR_SPRITE;
}

void PlayedLevel::ShowStars(const std::array<Ref<UISprite>, 3>& sprites) const {
  for (size_t i = 0; bool earned : Stars()) sprites[i++]->SetPicture(earned ? StarPicture() : "icon_blackstar_ingame");
}

// ---- quests, achievements and analytics

static void TallyEarnings(int coins, int gems, int kills) {
  FirebaseLogVexnor::LogGoldIn(coins, FirebaseLogVexnor::Mission_why, Place());
  FirebaseLogVexnor::LogGemIn(gems, FirebaseLogVexnor::Mission_why, Place());
  CacheGame::Count(Achievement::GetGold, coins);
  CacheGame::Count({Quest::GetGoldEasy, Quest::GetGoldHard}, coins);
  CacheGame::Count(Achievement::KillEnemy, kills);
  CacheGame::Count({Quest::KillEnemyEasy, Quest::KillEnemyHard}, kills);
}

void TallyLevel(bool won) {
  const PanelUITop& earned = *PanelUITop::Instance();
  const MainScene& level = *MainScene::Instance();
  if (won) {
    FirebaseLogVexnor::LogLevelComplete();
    FirebaseLogVexnor::LogLevelCompleteLv5();
    FirebaseLogVexnor::LogLevelCompleteLv10();
  } else {
    FirebaseLogVexnor::LogLevelFail();
  }
  TallyEarnings(earned.curCoin, earned.curGem, level.numEnemyKilled);
  FirebaseLogVexnor::LogTimePlayLevel(std::to_string(CacheGame::GetCurrentLevel()), level.timePlayLevel);
}

void ReportLevelEnd(bool won, const std::string& stars) {
  if (GameContext::modeGamePlay != Mode::Campaign) return;
  PlayedLevel level = PlayedLevel::Now();
  int difficulty = PelarUtils::ChangeDifficultCampaignToInt();
  LevelNews::End end{level.number, won, MainScene::Instance()->timePlayLevel, difficulty, stars};
  AfterSaving([end] { LevelNews::OnEnded(end); });
}

// ---- settling

// Grants the part of the gold bonus that was not granted yet.
static LevelResult::Earned EarnedGold() {
  PanelUITop& earned = *PanelUITop::Instance();
  Ref<PlayerInit> player = AllPlayerManager::LocalPlayer();
  int granted = earned.coinBonus;
  earned.coinBonus = player ? PlayerInit::BonusOn(earned.curCoin, player->CoinPercentBonus()) : 0;
  if (earned.coinBonus > granted) GrantGold(earned.coinBonus - granted, FirebaseLogVexnor::Mission_why);
  return {earned.curCoin, earned.coinBonus};
}

static LevelResult::Earned EarnedScore() {
  PanelUITop& earned = *PanelUITop::Instance();
  Ref<PlayerInit> player = AllPlayerManager::LocalPlayer();
  float share = player ? player->ScorePercentBonus() : 0;
  earned.scoreBonus = PlayerInit::BonusOn(earned.curScore, share, GameContext::modeGamePlay == Mode::Events);
  return {earned.curScore, earned.scoreBonus};
}

static void Unlock(const PlayedLevel& level) {
  if (level.IsExtra()) {
    CacheGame::SetPassedLevelExtra(level.number, level.difficulty, 1);
  } else if (level.number == CacheGame::GetMaxLevel(level.difficulty) && level.number <= GameContext::TOTAL_LEVEL) {
    CacheGame::SetMaxLevel(level.difficulty, level.number + 1);
  }
}

// The three stars: for winning, for losing no life, and for letting no enemy escape.
static std::array<bool, 3> EarnStars(const PlayedLevel& level, std::array<bool, 3> stars) {
  const MainScene& scene = *MainScene::Instance();
  const bool earned[] = {true, scene.completeWithoutDying, scene.numEnemyKilled >= scene.totalEnemyCanDie};
  for (int i = 0; i < 3; ++i) {
    if (!earned[i] || stars[i]) continue;
    CacheGame::SetNumStarLevel(level.number, i + 1, 1, level.difficulty, level.kind);
    stars[i] = true;
  }
  return stars;
}

LevelResult LevelResult::SettleVictory() {
  PlayedLevel level = PlayedLevel::Now();
  LevelResult result;
  SaveTogether([&] {
    result.firstClear = level.difficulty == GameContext::DIFFICULT_NOMAL && !PaneFirstRewards::isReceivedFirstRewards();
    if (result.firstClear) PaneFirstRewards::GrantRewards();
    Unlock(level);
    TallyLevel(true);
    if (GameContext::modeGamePlay == Mode::Campaign) EventMissions::Credit(EventMissions::Mission::Campaign);
    result.score = EarnedScore();
    result.gold = EarnedGold();
    result.gems = PanelUITop::Instance()->curGem;
    result.kills = MainScene::Instance()->numEnemyKilled;
    result.hadStars = level.Stars();
    result.stars = EarnStars(level, result.hadStars);
    if (!level.IsExtra()) {
      std::string stars;
      for (bool star : result.stars) stars += stars.empty() ? std::to_string(star) : "," + std::to_string(star);
      ReportLevelEnd(true, stars);
    }
  });
  return result;
}

void LevelResult::AddLateEarnings() {
  SaveTogether([this] {
    const PanelUITop& earned = *PanelUITop::Instance();
    const int allKills = MainScene::Instance()->numEnemyKilled;
    int lateCoins = earned.curCoin - gold.amount, lateGems = earned.curGem - gems, lateKills = allKills - kills;
    if (lateCoins || lateGems || lateKills) TallyEarnings(lateCoins, lateGems, lateKills);
    score = EarnedScore();
    gold = EarnedGold();
    gems = earned.curGem;
    kills = allKills;
  });
}

LevelResult LevelResult::SettleDefeat() {
  PlayedLevel level = PlayedLevel::Now();
  Mode mode = GameContext::modeGamePlay;
  LevelResult result;
  SaveTogether([&] {
    result.score = EarnedScore();
    result.gold = mode == Mode::Events ? Earned{PanelUITop::Instance()->curCoin} : EarnedGold();
    result.hadStars = result.stars = level.Stars();
    if (mode == Mode::EndLess) {
      CacheGame::Count({Quest::PlayEndlessEasy, Quest::PlayEndlessHard});
    } else if (mode != Mode::Events && !level.IsExtra()) {
      int lost = CacheGame::GetNumLoseInOneLevel(level.number, level.difficulty);
      CacheGame::SetNumLoseInOneLevel(level.number, level.difficulty, lost + 1);
    }
    LevelFlow::Instance()->TallyFailure();
  });
  return result;
}
