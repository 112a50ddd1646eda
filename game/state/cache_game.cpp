#include "game/state/cache_game.h"

#include <algorithm>

#include "engine/data/store.h"
#include "engine/object/scene.h"
#include "game/state/anti_cheat.h"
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

SavedInt PassedLevelExtra(int32_t level, Text difficult) {
  return SavedInt::Guarded("PassedLevelExtra{}_{}").For({level, difficult});
}

SavedInt ShipUnlocked(int32_t ship) {
  return SavedInt::Converted("MoKhoa{}1MayBay", "SpaceShipIsUnlocked_{}").For({ship});
}
SavedInt WingmanUnlocked(int32_t wingman) {
  return SavedInt::Converted("DaMoKhoaMayBayPhu{}HayChua", "SetWingManIsUnlocked_{}").For({wingman});
}
SavedInt WingUnlocked(int32_t wing) { return SavedInt::Guarded("UnlockWing_{}").For({wing}); }
SavedInt WeaponUnlocked(int32_t weapon) {
  return SavedInt::Converted("VuKhiThu2MoKhoa{}HayChua", "SetSecondaryWeaponIsUnlocked{}").For({weapon});
}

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

int32_t CacheGame::GetMaxLevel(Text difficult) { return MaxLevel(difficult).Get(); }
void CacheGame::SetMaxLevel(Text difficult, int32_t max) { MaxLevel(difficult).Set(max); }

int32_t CacheGame::GetMaxLevel3Difficult() {
  SavedInt highest = SavedInt::Converted("CapDo_Lon_Nhat_3DoKho", "MaxLevel3Difficult", 1);
  highest.Set(std::max({GetMaxLevel("Normal"), GetMaxLevel("Hard"), GetMaxLevel("Hell")}));
  return highest.Get();
}

int32_t CacheGame::GetCurrentWorld() { return std::min((GetMaxLevel3Difficult() - 1) / 7 + 1, 15); }

std::string CacheGame::GetDifficultCampaign() { return Store::Text("SetDifficultCampaign", "Normal"); }
void CacheGame::SetDifficultCampaign(Text difficult) { Store::SetText("SetDifficultCampaign", difficult); }

int32_t CacheGame::GetNumStarLevel(int32_t level, int32_t indexStar, Text difficult, Mode levelCampaignMode) {
  return Star(level, indexStar, difficult, levelCampaignMode).Get();
}
void CacheGame::SetNumStarLevel(int32_t level, int32_t indexStar, int32_t hideShow, Text difficult,
                                Mode levelCampaignMode) {
  Star(level, indexStar, difficult, levelCampaignMode)
      .SetAndTell(hideShow, {levelCampaignMode == Mode::Extra ? "SetNumStarLevelExtra" : "SetNumStarLevel"});
}
void CacheGame::SetNumStarLevelJorVO(int32_t level, int32_t indexStar, int32_t hideShow, Text difficult,
                                     Mode levelCampaignMode) {
  Star(level, indexStar, difficult, levelCampaignMode).Set(hideShow);
}

int32_t CacheGame::GetPassedLevelExtra(int32_t level, Text difficult) {
  return PassedLevelExtra(level, difficult).Get();
}
void CacheGame::SetPassedLevelExtra(int32_t level, Text difficult, int32_t passed) {
  PassedLevelExtra(level, difficult).SetAndTell(passed, {"SetPassedLevelExtra"});
}

float CacheGame::GetValueLevelModifiServer(int32_t level) {
  return Store::Float("DoKhothaydoimoileveltusever" + std::to_string(level), 1);
}
void CacheGame::SetValueLevelModifiServer(int32_t level, float coeff) {
  Store::SetFloat("DoKhothaydoimoileveltusever" + std::to_string(level), coeff);
}

bool CacheGame::HasFirstSessionGame() { return Store::Has("SetFirtSessionGame"); }

float CacheGame::GetRatioScreen() { return Store::Float("RatioScreen", 1280 / 720.f); }
void CacheGame::SetRatioScreen(float ratio) { Store::SetFloat("RatioScreen", ratio); }
float CacheGame::GetSpeedPlayer() { return Store::Float("SpeedPlayer_Scrollbar"); }
void CacheGame::SetSpeedPlayer(float speed) { Store::SetFloat("SpeedPlayer_Scrollbar", speed); }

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

int32_t CacheGame::GetSpaceShipIsUnlocked(int32_t indexSpaceShip) {
  return indexSpaceShip == 1 ? 1 : ShipUnlocked(indexSpaceShip).Get();
}
void CacheGame::SetSpaceShipIsUnlocked(int32_t indexSpaceShip, int32_t unlocked) {
  ShipUnlocked(indexSpaceShip).SetAndTell(unlocked, {"SetSpaceShipIsUnlocked"});
}
void CacheGame::SetSpaceShipIsUnlockedJorVO(int32_t indexSpaceShip, int32_t unlocked) {
  ShipUnlocked(indexSpaceShip).Set(unlocked);
}

int32_t CacheGame::GetWingManIsUnlocked(int32_t indexWingMan) {
  return indexWingMan == 1 ? 1 : WingmanUnlocked(indexWingMan).Get();
}
void CacheGame::SetWingManIsUnlocked(int32_t indexWingMan, int32_t unlocked) {
  WingmanUnlocked(indexWingMan).SetAndTell(unlocked, {"SetWingManIsUnlocked"});
}
void CacheGame::SetWingManIsUnlockedJorVO(int32_t indexWingMan, int32_t unlocked) {
  WingmanUnlocked(indexWingMan).Set(unlocked);
}

int32_t CacheGame::GetWingIsUnlocked(int32_t index) { return WingUnlocked(index).Get(); }
void CacheGame::SetWingIsUnlocked(int32_t index, int32_t unlocked) {
  WingUnlocked(index).SetAndTell(unlocked, {"SetWingIsUnlocked"});
}

int32_t CacheGame::GetSecondaryWeaponIsUnlocked(int32_t indexSecondaryWeapon) {
  return WeaponUnlocked(indexSecondaryWeapon).Get();
}
void CacheGame::SetSecondaryWeaponIsUnlocked(int32_t indexSecondaryWeapon, int32_t unlocked) {
  WeaponUnlocked(indexSecondaryWeapon).SetAndTell(unlocked, {"SetSecondaryWeaponIsUnlocked"});
}
void CacheGame::SetSecondaryWeaponIsUnlockedJorVO(int32_t indexSecondaryWeapon, int32_t unlocked) {
  WeaponUnlocked(indexSecondaryWeapon).Set(unlocked);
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
