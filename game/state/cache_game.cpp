#include "game/state/cache_game.h"

#include <algorithm>

#include "engine/data/store.h"
#include "engine/draw/camera.h"
#include "engine/object/scene.h"
#include "game/state/anti_cheat.h"
#include "game/state/saved_key.h"
#include "game/state/sheets.h"
#include "game/state/state_change.h"

namespace {

using Text = CacheGame::Text;

// Values that several operations share.

SavedInt MaxLevel(Text difficult) {
  std::string key = "CapDo_Lon_Nhat_Tung_DoKho" + AntiCheat::GetString3Difficult(difficult);
  std::string olderKey = "MaxLevel" + difficult;
  return SavedInt::Converted(key.c_str(), olderKey.c_str(), 1);
}

SavedInt Star(int32_t level, int32_t star, Text difficult, CacheGame::Mode mode) {
  return (mode == CacheGame::Mode::Extra
              ? SavedInt::Guarded("LevelExtra_StarNum_{}_{}{}")
              : SavedInt::Converted("SoLuongSao_1CapDo{}_{}{}DaNhanDuoc", "NumStarLevel_{}_{}{}"))
      .For({level, star, difficult});
}

const SavedKey kDifficultyKey(Owner::Account, "SetDifficultCampaign"),
    kFactorKey(Owner::Account, "DoKhothaydoimoileveltusever"), kFirstSessionKey(Owner::Account, "SetFirtSessionGame"),
    kScreenKey(Owner::Device, "RatioScreen"), kSpeedKey(Owner::Account, "SpeedPlayer_Scrollbar");

SavedInt Coin() { return SavedInt::Guarded("TongSoVangDangCo", 1000); }
SavedInt Gem() { return SavedInt::Converted("TongSoGemmDangCo", "TotalGemInGame", 100); }
SavedInt Energy() { return SavedInt::Guarded("TotalEnergyInGame"); }

SavedInt AchievementProgress(Text name) {
  return SavedInt::Converted("SoLuongAchi{}DaHoanThanh", "NumberAchiCompleteInMission_{}").For({name});
}
SavedInt QuestProgress(Text name) {
  return SavedInt::Converted("DaHoanThanh{}TrenMoiNhiemVu", "NumberDailyQuest_{}").For({name});
}

bool FlyingLentShip() { return Scenes::ActiveName() == "LevelTryPlane"; }

template <class Sheet>
int32_t FirstRankIn(int32_t craft) {
  auto row = Sheet::GetDictionary().find(craft);
  return row == Sheet::GetDictionary().end() ? 0 : row->second.begin_rank;
}

}  // namespace

// The server's copy of a player may say 0 for a difficulty that was never played.
int32_t CacheGame::GetMaxLevel(Text difficult) { return std::max(1, MaxLevel(difficult).Get()); }
void CacheGame::SetMaxLevel(Text difficult, int32_t max) { MaxLevel(difficult).Set(max); }

int32_t CacheGame::GetMaxLevel3Difficult() {
  SavedInt highest = SavedInt::Converted("CapDo_Lon_Nhat_3DoKho", "MaxLevel3Difficult", 1);
  highest.Set(std::max({GetMaxLevel("Normal"), GetMaxLevel("Hard"), GetMaxLevel("Hell")}));
  return highest.Get();
}

int32_t CacheGame::GetCurrentWorld() { return WorldOf(GetMaxLevel3Difficult()); }
int32_t CacheGame::WorldOf(int32_t level) {
  return (std::min(level, GameContext::TOTAL_LEVEL) - 1) / GameContext::LEVELS_OF_WORLD + 1;
}

std::string CacheGame::GetDifficultCampaign() { return Store::Text(kDifficultyKey, "Normal"); }
void CacheGame::SetDifficultCampaign(Text difficult) { Store::SetText(kDifficultyKey, difficult); }

int32_t CacheGame::GetNumStarLevel(int32_t level, int32_t indexStar, Text difficult, Mode levelCampaignMode) {
  return Star(level, indexStar, difficult, levelCampaignMode).Get();
}
void CacheGame::SetNumStarLevel(int32_t level, int32_t indexStar, int32_t hideShow, Text difficult,
                                Mode levelCampaignMode) {
  Star(level, indexStar, difficult, levelCampaignMode)
      .SetAndTell(hideShow, levelCampaignMode == Mode::Extra ? "SetNumStarLevelExtra" : "SetNumStarLevel");
}
void CacheGame::SetNumStarLevelJorVO(int32_t level, int32_t indexStar, int32_t hideShow, Text difficult,
                                     Mode levelCampaignMode) {
  Star(level, indexStar, difficult, levelCampaignMode).Set(hideShow);
}

float CacheGame::GetValueLevelModifiServer(int32_t level) {
  return Store::Float(kFactorKey + std::to_string(level), 1);
}
void CacheGame::SetValueLevelModifiServer(int32_t level, float coeff) {
  Store::SetFloat(kFactorKey + std::to_string(level), coeff);
}

bool CacheGame::HasFirstSessionGame() { return Store::Has(kFirstSessionKey); }

float CacheGame::GetRatioScreen() {
  Vec2 screen = Screen::Pixels();
  return Store::Float(kScreenKey, screen.y / screen.x);
}
void CacheGame::SetRatioScreen(float ratio) { Store::SetFloat(kScreenKey, ratio); }

float CacheGame::GetSpeedPlayer() { return Store::Float(kSpeedKey); }
void CacheGame::SetSpeedPlayer(float speed) { Store::SetFloat(kSpeedKey, speed); }
bool CacheGame::HasSpeedPlayer() { return Store::Has(kSpeedKey); }

int32_t CacheGame::GetTotalCoin() { return Coin().Get(); }
void CacheGame::SetTotalCoinJorVO(int32_t coin) { Coin().Set(coin); }
void CacheGame::SetTotalCoin(int32_t coin, Text why, Text where) {
  int64_t gain = int64_t(coin) - GetTotalCoin();
  Coin().SetAndTell(coin, {"SetTotalCoin", why, where, StateChange::Counted("Gold", gain, 11, 1)});
}

int32_t CacheGame::GetTotalGem() { return Gem().Get(); }
void CacheGame::SetTotalGemJorVO(int32_t gem) { Gem().Set(gem); }
void CacheGame::SetTotalGem(int32_t gem, Text why, Text where) {
  int64_t gain = int64_t(gem) - GetTotalGem();
  if (gain == 0) return Gem().Set(gem);
  Gem().SetAndTell(gem, {"SetTotalGem", why, where, StateChange::Counted("Gem", gain, 3, 3)});
}

int32_t CacheGame::GetTotalEnergy() { return Energy().Get(); }
void CacheGame::SetTotalEnergyJorVO(int32_t energy) { Energy().Set(energy); }
void CacheGame::SetTotalEnergy(int32_t energy, Text why, Text where) {
  if (energy == GetTotalEnergy()) return Energy().Set(energy);
  Energy().SetAndTell(energy, {"SetTotalEnergy", why, where});
}

int32_t CacheGame::FirstRank(AircraftTypeEnum type) { return FirstRankIn<AircraftSheet>(int32_t(type)); }
int32_t CacheGame::FirstRank(WingmanTypeEnum type) { return FirstRankIn<WingmanSheet>(int32_t(type)); }
int32_t CacheGame::FirstRank(WingTypeEnum type) { return FirstRankIn<WingSheet>(int32_t(type)); }

int32_t CacheGame::GetNumberAchievementAchieved(Text nameItem) { return AchievementProgress(nameItem).Get(); }
void CacheGame::SetNumberAchievementAchieved(Text nameItem, int32_t level) {
  if (!FlyingLentShip()) AchievementProgress(nameItem).Set(level);
}
int32_t CacheGame::GetNumberDailyQuestAchieved(Text nameItem) { return QuestProgress(nameItem).Get(); }
void CacheGame::SetNumberDailyQuestAchieved(Text nameItem, int32_t level) {
  if (!FlyingLentShip()) QuestProgress(nameItem).Set(level);
}

void CacheGame::Count(GameContext::TypeItemAchievements achievement, int32_t amount) {
  std::string name = EnumText(achievement);
  SetNumberAchievementAchieved(name, GetNumberAchievementAchieved(name) + amount);
}

void CacheGame::Count(std::initializer_list<GameContext::TypeItemDailyQuest> quests, int32_t amount) {
  for (auto quest : quests) {
    std::string name = EnumText(quest);
    SetNumberDailyQuestAchieved(name, GetNumberDailyQuestAchieved(name) + amount);
  }
}
