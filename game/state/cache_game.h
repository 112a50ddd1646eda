#pragma once
#include "game/frame/game_context.h"
#include "game/state/craft.h"
#include "game/state/saved_value.h"

// The player's progress in the campaign: levels and stars, gold, gems and items, craft and upgrades, quests and log-in
// days. Keys are a stored format: each stays as it is, misspellings included.
//
// Each SAVED row defines one value: its getter, its setter, how it is stored, and the key's parameters. Setters that
// end in JorVO write a value that came from the server, and raise no change event.
class CacheGame {
 public:
  using Text = const std::string&;
  using Mode = GameContext::LevelCampaignMode;

  // --- Levels. The difficulty is "Normal", "Hard" or "Hell"; stars count from 1 to 3.

  static int32_t GetMaxLevel(Text difficult);
  static void SetMaxLevel(Text difficult, int32_t max);
  // The highest level opened in any difficulty; computed at each call.
  static int32_t GetMaxLevel3Difficult();
  static void SetMaxLevel3Difficult(int32_t) {}
  // Whether level 3 is unlocked, which opens the home screen and starts the offers.
  static bool KnowsHome() { return GetMaxLevel3Difficult() > 2; }
  static int32_t GetCurrentWorld();       // of the highest open level
  static int32_t WorldOf(int32_t level);  // from 1 to 15
  SAVED(GetCurrentLevel, SetCurrentLevel, Converted("CapDoDangChoi", "CurentLevelPlay", 1))
  static std::string GetDifficultCampaign();
  static void SetDifficultCampaign(Text difficult);

  static int32_t GetNumStarLevel(int32_t level, int32_t indexStar, Text difficult, Mode levelCampaignMode);
  static void SetNumStarLevel(int32_t level, int32_t indexStar, int32_t hideShow, Text difficult,
                              Mode levelCampaignMode);
  static void SetNumStarLevelJorVO(int32_t level, int32_t indexStar, int32_t hideShow, Text difficult,
                                   Mode levelCampaignMode);
  SAVED_AND_TOLD(GetPassedLevelExtra, SetPassedLevelExtra, Guarded("PassedLevelExtra{}_{}").For({level, difficult}),
                 int32_t level, Text difficult)
  SAVED(GetNumLoseInOneLevel, SetNumLoseInOneLevel,
        Converted("SoLanThua{}1CapDo{}", "NumLoseToGetMaxItemPower_{}{}").For({level, difficult}), int32_t level,
        Text difficult)

  SAVED(GetTotalPlayEndless, SetTotalPlayEndless, Converted("TongLanChoi_CheDo_VoTan", "SetTotalPlayEndless", 10))
  SAVED(GetMaxWavesEndlessReached, SetMaxWavesEndlessReached,
        Converted("CapDo_EnNet_CaoNhat_DaChoi", "SetMaxWavesEndlessReached"))

  // The server's factor on a level's difficulty.
  static float GetValueLevelModifiServer(int32_t level);
  static void SetValueLevelModifiServer(int32_t level, float coeff);

  // --- The first session, days, and settings.

  SAVED(GetFirtSessionGame, SetFirtSessionGame, Plain("SetFirtSessionGame"))
  static bool HasFirstSessionGame();  // has ever played
  // The migration of older versions' wingmen, in game/player/craft/bonus_wingman_init.cpp.
  SAVED_FLAG(AreWingmenMigrated, SetWingmenMigrated, Plain("TrawingmanchoUser"))
  SAVED(GetTutorialGame, SetTutorialGame, Plain("userchoiTutorial"))
  SAVED(GetLastDayOpenGame, SetLastDayOpenGame, Converted("NgayCuoiCungBatGame", "LastDayOpenGame"))
  SAVED(GetNumShowStarterPackInLose, SetNumShowStarterPackInLose,
        Converted("SoLanHienThiStarterPack_KhiThua", "NumShowStarterPackInLose"))

  static float GetRatioScreen();  // height divided by width
  static void SetRatioScreen(float ratio);
  static float GetSpeedPlayer();  // the slider of the settings
  static void SetSpeedPlayer(float speed);
  static bool HasSpeedPlayer();  // was ever set
  static constexpr const char* KEY_VALUE_BUTTONSKILL = "Value_Position_ButtonSkill";
  static constexpr SavedVariable ValueColtrolButtonSkill{KEY_VALUE_BUTTONSKILL, 1};  // where the skill button sits

  // --- Gold, gems and energy. Why and where name the reason and the place of a change.

  static int32_t GetTotalCoin();
  static void SetTotalCoin(int32_t coin, Text why, Text where);
  static void SetTotalCoinJorVO(int32_t coin);
  static int32_t GetTotalGem();
  static void SetTotalGem(int32_t gem, Text why, Text where);
  static void SetTotalGemJorVO(int32_t gem);
  static int32_t GetTotalEnergy();
  static void SetTotalEnergy(int32_t energy, Text why, Text where);
  static void SetTotalEnergyJorVO(int32_t energy);

  // --- What enemies dropped today, and items owned.

  SAVED(GetNumEnergyGetToday, SetNumEnergyGetToday, Guarded("TotalEnergyGetPerDay"))
  SAVED(GetNumGemGetToday, SetNumGemGetToday, Converted("TongSoGemmRoiRaHomNay", "SoGemmRoiRaHomNay"))
  SAVED(GetNumCardGetToday, SetNumCardGetToday, Converted("TongSoCardRoiRaHomNay", "SoCardRoiRaHomNay"))
  SAVED(GetNumItemEvent, SetNumItemEvent, Guarded("Circuit_7_2019"))

  SAVED(GetTotalItemLife, SetTotalItemLife, Converted("Tong_So_VatPham_Mang", "TotalItemLife"))
  SAVED(GetTotalItemPowerUp, SetTotalItemPowerUp, Converted("Tong_So_VatPham_SucManh", "TotalItemPowerUp"))
  SAVED(GetTotalItemActiveSkill, SetTotalItemActiveSkill, Converted("Tong_So_VatPham_LamCham", "TotalItemTimeSphere"))

  // 1 when such an item is taken into the coming level.
  static constexpr const char *NUM_ITEM_LIFE_USING = "NUM_ITEM_LIFE_USING",
                              *NUM_ITEM_POWERUP_USING = "NUM_ITEM_POWERUP_USING",
                              *NUM_ITEM_SKILL_USING = "NUM_ITEM_SKILL_USING";
  static constexpr SavedVariable numLifeUpUse{NUM_ITEM_LIFE_USING}, numItemPowerUpUse{NUM_ITEM_POWERUP_USING},
      numUsingSkill{NUM_ITEM_SKILL_USING};

  // --- Purchases: 1 once made.

  SAVED(GetUsedInapp, SetUsedInapp, Converted("DaNapTien_HayChua", "UsedInapp"))
  SAVED(GetInappGemOneTime, SetInappGemOneTime, Guarded("UsedInappGemFirst{}").For({indexPack}), int32_t indexPack)
  SAVED(GetInappGoldOneTime, SetInappGoldOneTime, Guarded("UsedInappGoldFirst{}").For({indexPack}), int32_t indexPack)
  SAVED(GetBuyInfinityPack, SetBuyInfinityPack, Converted("DaNapTien_Goi_Infi", "UsedInappGoldFirstInfi"))
  SAVED(GetPurchasedStarterPack, SetPurchasedStarterPack, Converted("DaMuaGoiKhoiDau", "PurchasedStarterPack"))
  SAVED(GetPurchasedVIPPack, SetPurchasedVIPPack, Converted("DaMuaGoiVipThanhCong", "PurchasedVIPPack"))
  static constexpr const char *KEY_BUYED_STANDARD_COMBO = "KEY_BUYED_STANDARD_COMBO",
                              *KEY_BUYED_MEGA_COMBO = "KEY_BUYED_MEGA_COMBO",
                              *CACHE_POPUP_CARD_SEELING = "PopupCardPackIsSelling";
  static constexpr SavedVariable ValueBuyedStandardCombo{KEY_BUYED_STANDARD_COMBO},
      ValueBuyedMegaCombo{KEY_BUYED_MEGA_COMBO}, PopupCardPackIsSelling{CACHE_POPUP_CARD_SEELING};

  // --- Videos and offers.

  SAVED(GetTotalShowX3Coin, SetTotalShowX3Coin, Converted("SoLanHienThiX3Vang", "TotalShowX3Coin"))
  SAVED(GetNumUseHourlyRewardOneDay, SetNumUseHourlyRewardOneDay,
        Converted("SoLanSuDungVideoHangNgay_MoiNgay", "NumUseHourlyRewardOneDay"))
  SAVED(GetNumUseVideoEndGameOneDay, SetNumUseVideoEndGameOneDay, Converted("SoLanDaSuDungVideoEndGameMoiNgay", ""))
  SAVED(GetIndexRandomVideoEndGameFirst, SetIndexRandomVideoEndGameFirst,
        Converted("ValueRandomVideoEndGameFirst", "", 1))
  SAVED(GetNumberWatchAdsToGetPack, SetNumberWatchAdsToGetPack,
        Converted("SoLanDaXemAdsDeNhanGoiKhuyenMai", "SoLanDaXemAdsDeNhanGoiKhuyenMaiOld"))
  SAVED(GetRemainWatchAdsToGetPackToday, SetRemainWatchAdsToGetPackToday,
        Converted("SoLanDuocXemAdNhanGoiKhuyenMai1Ngay", "SoLanDuocXemAdNhanGoiKhuyenMai1NgayOld", 5))
  SAVED(GetDayUseVideoLuckyWheel, SetDayUseVideoLuckyWheel,
        Converted("NgayUseVideoQuayMayMan", "NgayUseVideoQuayMayManOld"))
  SAVED(GetDayUseFreeLuckyWheel, SetDayUseFreeLuckyWheel,
        Converted("NgayUseFreeQuayMayMan", "NgayUseFreeQuayMayManOlds"))

  // --- Craft owned: 1 when unlocked. The first ship and the first wingman always are.

  SAVED_AND_TOLD(
      GetSpaceShipIsUnlocked, SetSpaceShipIsUnlocked,
      Converted("MoKhoa{}1MayBay", "SpaceShipIsUnlocked_{}").For({indexSpaceShip}).AlwaysOneIf(indexSpaceShip == 1),
      int32_t indexSpaceShip)
  SAVED_AND_TOLD(GetWingManIsUnlocked, SetWingManIsUnlocked,
                 Converted("DaMoKhoaMayBayPhu{}HayChua", "SetWingManIsUnlocked_{}")
                     .For({indexWingMan})
                     .AlwaysOneIf(indexWingMan == 1),
                 int32_t indexWingMan)
  SAVED_AND_TOLD(GetWingIsUnlocked, SetWingIsUnlocked, Guarded("UnlockWing_{}").For({index}), int32_t index)
  SAVED_AND_TOLD(GetSecondaryWeaponIsUnlocked, SetSecondaryWeaponIsUnlocked,
                 Converted("VuKhiThu2MoKhoa{}HayChua", "SetSecondaryWeaponIsUnlocked{}").For({indexSecondaryWeapon}),
                 int32_t indexSecondaryWeapon)

  // A craft that was never evolved has the first rank of its sheet.
  SAVED(GetSpaceShipRank, SetSpaceShipRank, Guarded("1maybayrank{}capdonangcap", FirstRank(type)).For({NameOf(type)}),
        AircraftTypeEnum type)
  SAVED(GetWingmanRank, SetWingmanRank, Guarded("{}_Wingman_Rank", FirstRank(type)).For({NameOf(type)}),
        WingmanTypeEnum type)
  SAVED(GetWingRank, SetWingRank, Guarded("WingRank_{}", FirstRank(type)).For({NameOf(type)}), WingTypeEnum type)
  SAVED(GetSpaceShipLevel, SetSpaceShipLevel, Guarded("{}_Aicraft_Level").For({NameOf(type)}), AircraftTypeEnum type)
  SAVED(GetWingmanLevel, SetWingmanLevel, Guarded("{}_Wingman_Level").For({NameOf(type)}), WingmanTypeEnum type)
  SAVED(GetWingLevel, SetWingLevel, Guarded("WingLevel_{}").For({NameOf(type)}), WingTypeEnum type)

  // --- Craft chosen for play, for extra levels, for a try-out and for the tournament; 0 is none.

  SAVED(GetSpaceShipUserSelected, SetSpaceShipUserSelected, Converted("MayBayMangVaoChoi", "SpaceShipUserSelected", 1))
  SAVED(GetSpaceShipUserSelectedExtraLevel, SetSpaceShipUserSelectedExtraLevel,
        Guarded("MayBayMangVaoChoi_ExtraLevel", 1))
  SAVED(GetSpaceShipUserTry, SetSpaceShipUserTry, Converted("NguoiChoiThuMayBayNao", "SpaceShipUserTry"))
  SAVED(GetSpaceShipTournament, SetSpaceShipTournament, Converted("SetSpaceShipTournament", "", 1))

  SAVED(GetWingUserSelected, SetWingUserSelected, Guarded("WingUserSelected"))
  SAVED(GetWingUserTry, SetWingUserTry, Guarded("WingUserTry"))
  SAVED(GetWingTournament, SetWingTournament, Converted("SetWingTournament", ""))

  SAVED(GetWingManLeftUserSelected, SetWingManLeftUserSelected,
        Converted("MayBayphuTraiNguoiChoiSuDung", "SetWingManUserSelectedTrai"))
  SAVED(GetWingManRightUserSelected, SetWingManRightUserSelected,
        Converted("MayBayphuPhaiNguoiChoiSuDung", "SetWingManUserSelectedPhai"))
  SAVED(GetWingManUserTry, SetWingManUserTry, Converted("MayBayphuChonChoiThu", "SettWingManUserTry"))
  SAVED(GetWingManLeftTournament, SetWingManLeftTournament, Converted("SetWingManLeftTournament", ""))
  SAVED(GetWingManRightTournament, SetWingManRightTournament, Converted("SetWingManRightTournament", ""))

  SAVED(GetSecondaryWeaponSelected, SetSecondaryWeaponSelected,
        Converted("VuKhiThu2DangSuDung", "SetSecondaryWeaponSelected"))
  SAVED(GetSecondaryWeaponUserTry, SetSecondaryWeaponUserTry,
        Converted("ThuVuKhiThu2Nao", "SettSecondaryWeaponUserTry"))

  // --- The upgrade shop: GetCurrentLvShopUpgrade(GameContext::MAIN_WEAPON, GameContext::SPEED).

  SAVED(GetCurrentLvShopUpgrade, SetCurrentLvShopUpgrade,
        Converted("CapDo{}LoaiVuKhithemTiChoDai{}XkpTorvaNelo", "Cur_{}_{}").For({item, typeUpgrade}), Text item,
        Text typeUpgrade)
  SAVED(GetPowerShopUpgradeBackup, SetPowerShopUpgradeBackup, Plain("PowerShopUpgradeBackup"))

  // --- Achievements and daily quests, by the names of GameContext::TypeItemAchievements and TypeItemDailyQuest.

  SAVED(GetCurrentLevelAchievement, SetCurrentLevelAchievement,
        Converted("HienTai{}SoNhiemVu", "Cur_Level_Achi_{}").For({nameItem}), Text nameItem)
  SAVED(GetCompleteAllLevelAchievement, SetCompleteAllLevelAchievement,
        Converted("DaHoanThanh{}ToanBoNhiemVuNew", "CompleteAllLevelItemAchievement_{}").For({nameItem}), Text nameItem)
  SAVED(GetItemDailyQuestChooseShow, SetItemDailyQuestChooseShow,
        Converted("NhiemVu{}CoDuocSuDungKhong", "ItemDailyQuestChooseShow_{}").For({nameItem}), Text nameItem)
  SAVED(GetCompleteItemDailyQuest, SetCompleteItemDailyQuest,
        Converted("DaHoanThanh{}1NhiemVuHangNgay", "CompleteItemDailyQuest_{}").For({nameItem}), Text nameItem)
  // Progress counters. Nothing is written during a trial level.
  static int32_t GetNumberAchievementAchieved(Text nameItem);
  static void SetNumberAchievementAchieved(Text nameItem, int32_t level);
  static int32_t GetNumberDailyQuestAchieved(Text nameItem);
  static void SetNumberDailyQuestAchieved(Text nameItem, int32_t level);
  static void Count(GameContext::TypeItemAchievements achievement, int32_t amount = 1);
  static void Count(std::initializer_list<GameContext::TypeItemDailyQuest> quests, int32_t amount = 1);
  SAVED(GetTypeShowGiftBoxDailyQuest, SetTypeShowGiftBoxDailyQuest,
        Converted("TrangThai{}HopQua", "TypeShowGiftBoxDailyQuest_{}").For({indexBox}), int32_t indexBox)
  SAVED(GetDateOpenDailyQuest, SetDateOpenDailyQuest, Converted("NgayDangSuDung_NhiemVuHangNgay", "DateOpenDailyQuest"))

  // --- The gifts of the first seven log-in days.

  SAVED(GetStatusClaimDailyLogin, SetStatusClaimDailyLogin,
        Converted("TrangThaiNhanQuaDangNhapMoiNgay{}", "StatusClaimDailyLogin_{}", 1).For({indexDay}), int32_t indexDay)
  SAVED(GetLastDayLogin, SetLastDayLogin, Converted("NgayCuoiCungDangNhap", "LastDayLogin_DailyLogin"))
  SAVED(GetTotalDayLogin, SetTotalDayLogin, Converted("TongSoNgayDangNhap", "TotalDayLogin"))
  SAVED(GetClaimedAllGiftDailyLogin, SetClaimedAllGiftDailyLogin,
        Converted("DaNhanHetQua7Ngay", "ClaimedAllGiftDailyLogin"))

 private:
  static int32_t FirstRank(AircraftTypeEnum type);
  static int32_t FirstRank(WingmanTypeEnum type);
  static int32_t FirstRank(WingTypeEnum type);
};
