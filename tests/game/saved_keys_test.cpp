/*
 * Pins down the names and forms under which the saved game is stored. Each value is a row in a
 * table: its key, an older key if there is one, its default, and two functions that read and write
 * it through CacheGame or VuroCacheGame. One test walks the table with an empty store for each
 * row, writes through the setter and looks straight into the store, so a changed key or form fails
 * here even if getter and setter still agree.
 */
#include <gtest/gtest.h>

#include <functional>

#include "engine/data/store.h"
#include "engine/object/engine.h"
#include "game/state/cache_game.h"
#include "game/state/config_loader_init.h"
#include "game/state/sheets.h"
#include "game/state/vuro_cache_game.h"

// Saved games of all versions rely on these keys and forms.

namespace {

using G = CacheGame;
using V = VuroCacheGame;

// How a value lies in the store. Plain: the number as it is, without a checksum. Guarded: the
// number as it is, under the key with "not_fake" added, with a checksum. Converted: a changed
// number under the key itself, with a checksum; 1 is kept as -14.
enum Form { Plain, Guarded, Converted };

// One row of the table. The two functions hide how the accessors differ, so the test can treat
// flags, ranks and counters alike as integers.
struct Value {
  Form form;
  // Without the "not_fake" that a Guarded value gets in the store; the test adds it.
  std::string key;
  // Empty if the value has no such key; the test then skips that step.
  std::string olderKey;  // where older versions kept it plain
  // What the getter must return from an empty store. It isn't zero for some, such as the coins
  // with 1000.
  int32_t fallback;
  std::function<int32_t()> read;
  std::function<void(int32_t)> write;
};

// Wraps two expressions in functions, so that they run only when the test calls them. `write` has
// to name its number v, the parameter of the second function, and may be a statement such as an
// assignment. The functions capture nothing, so a row can use constants and static members but no
// local variables. The cast lets getters that return bool fit too.
#define ROW(form, key, olderKey, fallback, read, write)                                   \
  Value {                                                                                 \
    form, key, olderKey, fallback, [] { return int32_t(read); }, [](int32_t v) { write; } \
  }
// Builds both calls from one name, with the extra arguments first and the number last: MaxLevel
// with "Hard" gives GetMaxLevel("Hard") and SetMaxLevel("Hard", v). Without extra arguments
// __VA_OPT__ leaves out the comma, so CurrentLevel gives SetCurrentLevel(v). An accessor whose
// setter wants something after the number, as SetNumStarLevel does with the mode, needs ROW.
#define GAME(form, key, olderKey, fallback, name, ...) \
  ROW(form, key, olderKey, fallback, G::Get##name(__VA_ARGS__), G::Set##name(__VA_ARGS__ __VA_OPT__(, ) v))
// The same for VuroCacheGame. The cards use ROW instead, because the setters chosen for them end
// in JorVO while the getters don't.
#define VURO(form, key, olderKey, fallback, name, ...) \
  ROW(form, key, olderKey, fallback, V::Get##name(__VA_ARGS__), V::Set##name(__VA_ARGS__ __VA_OPT__(, ) v))
// For flags that their setter can only raise: the getter begins with Is, and the setter takes no
// number. Hence the `if (v)`: writing 1 calls the setter, writing 0 would do nothing. Extra
// arguments go to both calls alike. A flag whose setter takes a value, such as the one for the
// royal pack, needs ROW.
#define FLAG(form, key, olderKey, fallback, name, ...) \
  ROW(form, key, olderKey, fallback, V::Is##name(__VA_ARGS__), if (v) V::Set##name(__VA_ARGS__))

// clang-format off
std::vector<Value> AllValues() {
  // A key often contains the arguments of its accessor: 12, 2 and "Hard" end up in
  // "LevelExtra_StarNum_12_2Hard", IceShard in "IceShard_Aicraft_Level". Another text for a
  // difficulty or a ship would thus lose saved values. The spelling of the keys has to stay as it
  // is, odd or not, since existing saves hold it. The ranks take their defaults from the sheets
  // while this list is being built.
  return {
    GAME(Converted, "CapDo_Lon_Nhat_Tung_DoKhoChe_Do_BinhThuong", "MaxLevelHard", 1, MaxLevel, "Hard"),
    GAME(Converted, "CapDoDangChoi", "CurentLevelPlay", 1, CurrentLevel),
    ROW(Converted, "SoLuongSao_1CapDo12_2HardDaNhanDuoc", "NumStarLevel_12_2Hard", 0, G::GetNumStarLevel(12, 2,
        "Hard", G::Mode::Normal), G::SetNumStarLevel(12, 2, v, "Hard", G::Mode::Normal)),
    ROW(Guarded, "LevelExtra_StarNum_12_2Hard", "", 0, G::GetNumStarLevel(12, 2, "Hard", G::Mode::Extra),
        G::SetNumStarLevelJorVO(12, 2, v, "Hard", G::Mode::Extra)),
    GAME(Guarded, "PassedLevelExtra12_Hard", "", 0, PassedLevelExtra, 12, "Hard"),
    GAME(Converted, "SoLanThua121CapDoHard", "NumLoseToGetMaxItemPower_12Hard", 0, NumLoseInOneLevel, 12, "Hard"),
    GAME(Converted, "TongLanChoi_CheDo_VoTan", "SetTotalPlayEndless", 10, TotalPlayEndless),
    GAME(Converted, "CapDo_EnNet_CaoNhat_DaChoi", "SetMaxWavesEndlessReached", 0, MaxWavesEndlessReached),
    GAME(Converted, "SoLanHienThiStarterPack_KhiThua", "NumShowStarterPackInLose", 0, NumShowStarterPackInLose),
    GAME(Converted, "NgayCuoiCungBatGame", "LastDayOpenGame", 0, LastDayOpenGame),
    GAME(Plain, "SetFirtSessionGame", "", 0, FirtSessionGame),
    GAME(Plain, "userchoiTutorial", "", 0, TutorialGame),
    ROW(Plain, "Value_Position_ButtonSkill", "", 1, G::ValueColtrolButtonSkill, G::ValueColtrolButtonSkill = v),
    ROW(Guarded, "TongSoVangDangCo", "", 1000, G::GetTotalCoin(), G::SetTotalCoinJorVO(v)),
    ROW(Converted, "TongSoGemmDangCo", "TotalGemInGame", 100, G::GetTotalGem(), G::SetTotalGemJorVO(v)),
    ROW(Guarded, "TotalEnergyInGame", "", 0, G::GetTotalEnergy(), G::SetTotalEnergyJorVO(v)),
    GAME(Guarded, "TotalEnergyGetPerDay", "", 0, NumEnergyGetToday),
    GAME(Converted, "TongSoGemmRoiRaHomNay", "SoGemmRoiRaHomNay", 0, NumGemGetToday),
    GAME(Converted, "TongSoCardRoiRaHomNay", "SoCardRoiRaHomNay", 0, NumCardGetToday),
    GAME(Guarded, "Circuit_7_2019", "", 0, NumItemEvent),
    GAME(Converted, "Tong_So_VatPham_Mang", "TotalItemLife", 0, TotalItemLife),
    GAME(Converted, "Tong_So_VatPham_SucManh", "TotalItemPowerUp", 0, TotalItemPowerUp),
    GAME(Converted, "Tong_So_VatPham_LamCham", "TotalItemTimeSphere", 0, TotalItemActiveSkill),
    ROW(Plain, "NUM_ITEM_LIFE_USING", "", 0, G::numLifeUpUse, G::numLifeUpUse = v),
    ROW(Plain, "NUM_ITEM_POWERUP_USING", "", 0, G::numItemPowerUpUse, G::numItemPowerUpUse = v),
    ROW(Plain, "NUM_ITEM_SKILL_USING", "", 0, G::numUsingSkill, G::numUsingSkill = v),
    GAME(Converted, "DaNapTien_HayChua", "UsedInapp", 0, UsedInapp),
    GAME(Guarded, "UsedInappGemFirst2", "", 0, InappGemOneTime, 2),
    GAME(Guarded, "UsedInappGoldFirst2", "", 0, InappGoldOneTime, 2),
    GAME(Converted, "DaNapTien_Goi_Infi", "UsedInappGoldFirstInfi", 0, BuyInfinityPack),
    GAME(Converted, "DaMuaGoiKhoiDau", "PurchasedStarterPack", 0, PurchasedStarterPack),
    GAME(Converted, "DaMuaGoiVipThanhCong", "PurchasedVIPPack", 0, PurchasedVIPPack),
    ROW(Plain, "KEY_BUYED_STANDARD_COMBO", "", 0, G::ValueBuyedStandardCombo, G::ValueBuyedStandardCombo = v),
    ROW(Plain, "KEY_BUYED_MEGA_COMBO", "", 0, G::ValueBuyedMegaCombo, G::ValueBuyedMegaCombo = v),
    ROW(Plain, "PopupCardPackIsSelling", "", 0, G::PopupCardPackIsSelling, G::PopupCardPackIsSelling = v),
    GAME(Converted, "SoLanHienThiX3Vang", "TotalShowX3Coin", 0, TotalShowX3Coin),
    GAME(Converted, "SoLanSuDungVideoHangNgay_MoiNgay", "NumUseHourlyRewardOneDay", 0, NumUseHourlyRewardOneDay),
    GAME(Converted, "SoLanDaSuDungVideoEndGameMoiNgay", "", 0, NumUseVideoEndGameOneDay),
    GAME(Converted, "ValueRandomVideoEndGameFirst", "", 1, IndexRandomVideoEndGameFirst),
    GAME(Converted, "SoLanDaXemAdsDeNhanGoiKhuyenMai", "SoLanDaXemAdsDeNhanGoiKhuyenMaiOld", 0,
        NumberWatchAdsToGetPack),
    GAME(Converted, "SoLanDuocXemAdNhanGoiKhuyenMai1Ngay", "SoLanDuocXemAdNhanGoiKhuyenMai1NgayOld", 5,
        RemainWatchAdsToGetPackToday),
    GAME(Converted, "NgayUseVideoQuayMayMan", "NgayUseVideoQuayMayManOld", 0, DayUseVideoLuckyWheel),
    GAME(Converted, "NgayUseFreeQuayMayMan", "NgayUseFreeQuayMayManOlds", 0, DayUseFreeLuckyWheel),
    GAME(Converted, "MoKhoa31MayBay", "SpaceShipIsUnlocked_3", 0, SpaceShipIsUnlocked, 3),
    GAME(Guarded, "UnlockWing_3", "", 0, WingIsUnlocked, 3),
    GAME(Converted, "DaMoKhoaMayBayPhu3HayChua", "SetWingManIsUnlocked_3", 0, WingManIsUnlocked, 3),
    ROW(Converted, "VuKhiThu2MoKhoa3HayChua", "SetSecondaryWeaponIsUnlocked3", 0,
        G::GetSecondaryWeaponIsUnlocked(3), G::SetSecondaryWeaponIsUnlockedJorVO(3, v)),
    GAME(Guarded, "1maybayrankIceShardcapdonangcap", "", AircraftSheet::Get(9).begin_rank, SpaceShipRank,
        AircraftTypeEnum::IceShard),
    GAME(Guarded, "IceShard_Aicraft_Level", "", 0, SpaceShipLevel, AircraftTypeEnum::IceShard),
    GAME(Guarded, "Splasher_Wingman_Rank", "", WingmanSheet::Get(6).begin_rank, WingmanRank, WingmanTypeEnum::Splasher),
    GAME(Guarded, "Splasher_Wingman_Level", "", 0, WingmanLevel, WingmanTypeEnum::Splasher),
    GAME(Guarded, "WingRank_WingOfRedemption", "", WingSheet::Get(2).begin_rank, WingRank,
        WingTypeEnum::WingOfRedemption),
    GAME(Guarded, "WingLevel_WingOfRedemption", "", 0, WingLevel, WingTypeEnum::WingOfRedemption),
    GAME(Converted, "MayBayMangVaoChoi", "SpaceShipUserSelected", 1, SpaceShipUserSelected),
    GAME(Guarded, "MayBayMangVaoChoi_ExtraLevel", "", 1, SpaceShipUserSelectedExtraLevel),
    GAME(Guarded, "WingUserSelected", "", 0, WingUserSelected),
    GAME(Converted, "NguoiChoiThuMayBayNao", "SpaceShipUserTry", 0, SpaceShipUserTry),
    GAME(Guarded, "WingUserTry", "", 0, WingUserTry),
    GAME(Converted, "SetSpaceShipTournament", "", 1, SpaceShipTournament),
    GAME(Converted, "SetWingTournament", "", 0, WingTournament),
    GAME(Converted, "MayBayphuTraiNguoiChoiSuDung", "SetWingManUserSelectedTrai", 0, WingManLeftUserSelected),
    GAME(Converted, "MayBayphuPhaiNguoiChoiSuDung", "SetWingManUserSelectedPhai", 0, WingManRightUserSelected),
    GAME(Converted, "MayBayphuChonChoiThu", "SettWingManUserTry", 0, WingManUserTry),
    GAME(Converted, "SetWingManLeftTournament", "", 0, WingManLeftTournament),
    GAME(Converted, "SetWingManRightTournament", "", 0, WingManRightTournament),
    GAME(Converted, "VuKhiThu2DangSuDung", "SetSecondaryWeaponSelected", 0, SecondaryWeaponSelected),
    GAME(Converted, "ThuVuKhiThu2Nao", "SettSecondaryWeaponUserTry", 0, SecondaryWeaponUserTry),
    GAME(Converted, "CapDoMissileLoaiVuKhithemTiChoDaiSpeedXkpTorvaNelo", "Cur_Missile_Speed", 0,
        CurrentLvShopUpgrade, "Missile", "Speed"),
    GAME(Plain, "PowerShopUpgradeBackup", "", 0, PowerShopUpgradeBackup),
    GAME(Converted, "HienTaiKillBossEasySoNhiemVu", "Cur_Level_Achi_KillBossEasy", 0, CurrentLevelAchievement,
        "KillBossEasy"),
    GAME(Converted, "SoLuongAchiKillBossEasyDaHoanThanh", "NumberAchiCompleteInMission_KillBossEasy", 0,
        NumberAchievementAchieved, "KillBossEasy"),
    GAME(Converted, "DaHoanThanhKillBossEasyToanBoNhiemVuNew", "CompleteAllLevelItemAchievement_KillBossEasy", 0,
        CompleteAllLevelAchievement, "KillBossEasy"),
    GAME(Converted, "DaHoanThanhKillBossEasyTrenMoiNhiemVu", "NumberDailyQuest_KillBossEasy", 0,
        NumberDailyQuestAchieved, "KillBossEasy"),
    GAME(Converted, "NhiemVuKillBossEasyCoDuocSuDungKhong", "ItemDailyQuestChooseShow_KillBossEasy", 0,
        ItemDailyQuestChooseShow, "KillBossEasy"),
    GAME(Converted, "DaHoanThanhKillBossEasy1NhiemVuHangNgay", "CompleteItemDailyQuest_KillBossEasy", 0,
        CompleteItemDailyQuest, "KillBossEasy"),
    GAME(Converted, "TrangThai3HopQua", "TypeShowGiftBoxDailyQuest_3", 0, TypeShowGiftBoxDailyQuest, 3),
    GAME(Converted, "NgayDangSuDung_NhiemVuHangNgay", "DateOpenDailyQuest", 0, DateOpenDailyQuest),
    GAME(Converted, "TrangThaiNhanQuaDangNhapMoiNgay3", "StatusClaimDailyLogin_3", 1, StatusClaimDailyLogin, 3),
    GAME(Converted, "NgayCuoiCungDangNhap", "LastDayLogin_DailyLogin", 0, LastDayLogin),
    GAME(Converted, "TongSoNgayDangNhap", "TotalDayLogin", 0, TotalDayLogin),
    GAME(Converted, "DaNhanHetQua7Ngay", "ClaimedAllGiftDailyLogin", 0, ClaimedAllGiftDailyLogin),
    VURO(Plain, "DayCountRate", "", 0, DayCountRate),
    FLAG(Plain, "AlreadyRateM", "", 0, AlreadyRate),
    FLAG(Plain, "LuckyWheelTutorialM", "", 0, AlreadyShowTutorialLuckyWheel),
    VURO(Converted, "Ve_Choi_Vong_Quay_May_Man", "SpinTicketsM", 1, SpinTickets),
    FLAG(Plain, "AlreadyRewardFanpageFB_M", "", 0, AlreadyRewardFanpageFB),
    ROW(Converted, "Da_Tra_Tien_Goi_Cao_Cap", "PremiumPackPurchasedM", 0, V::IsAlreadyPurchasePremiumPack(),
        V::SetAlreadyPurchasePremiumPack(v)),
    ROW(Guarded, "M_AlreadyBuyRoyalPack_", "", 0, V::IsAlreadyBuyRoyalPack(), V::SetAlreadyBuyRoyalPack(v)),
    VURO(Guarded, "M_RoyalPackRandomNumber", "", 0, RoyalPackRandomNumber),
    VURO(Guarded, "M_IsRoyalPackSubscribedBefore", "", 0, IsRoyalPackSubscribedBefore),
    VURO(Plain, "M_BettingAmountPvP", "", 100, BettingAmountPvP),
    VURO(Plain, "M_BettingAmountPvP2v2", "", 100, BettingAmountPvP2v2),
    FLAG(Guarded, "M_UnlockStarsLevelHard12", "", 0, AlreadyUnlockLevel, 12, "Hard"),
    FLAG(Plain, "M_AlreadyNotifyLeftWingman", "", 0, AlreadyNotifyLeftWingman),
    FLAG(Plain, "M_IsAlreadyUnlockRightWingman", "", 0, AlreadyUnlockWeapon),
    VURO(Plain, "M_GameVersion", "", -1, Version),
    FLAG(Plain, "M_AlreadyDataConverted1", "", 0, AlreadyDataConverted1),
    VURO(Guarded, "RewardIndexOf30DaysM", "", 1, RewardIndexOf30Days),
    VURO(Guarded, "IceCream_4_2019_resources_M", "", 0, EventResources, "IceCream_4_2019"),
    VURO(Guarded, "IceCream_4_2019_accumulated_resources_M", "", 0, EventAccumulatedResources, "IceCream_4_2019"),
    VURO(Guarded, "M_ExchangeUsedTimesOfEvent_Event_5", "", 0, ExchangeUsedTimesOfEvent, "Event", 5),
    FLAG(Guarded, "M_AlreadyClaimAccumulatedOfEvent_IceCream_4_2019_5", "", 0, AlreadyClaimAccumulatedOfEvent,
        "IceCream_4_2019", 5),
    FLAG(Guarded, "M_PromoteEventClaimed_Event5", "", 0, PromoteEventClaimed, 5, "Event"),
    VURO(Guarded, "M_SummerHolidayMission_5", "", 0, EventMissionProgress, 5),
    FLAG(Guarded, "M_StarChestClaimed_4_Hard_2", "", 0, StarChestClaimed, 4, "Hard", 2),
    FLAG(Guarded, "M_StarChestExtraClaimed_4_Hard", "", 0, StarChestExtraClaimed, 4, "Hard"),
    VURO(Guarded, "M_AircraftUsedTimePerDay_IceShard", "", GameContext::CALLING_BACKUP_TIMES,
        AircraftUsedTimePerDay, AircraftTypeEnum::IceShard),
    VURO(Guarded, "M_LastCallingBackUpAircraftUsed", "", 0, LastCallingBackUpAircraftUsed),
    VURO(Guarded, "M_AircraftUsedTimeHalloween_IceShard", "", 2, AircraftUsedTimeHalloween, AircraftTypeEnum::IceShard),
    ROW(Guarded, "sothecuamoiIceShardconphithuyenspace", "", 0, V::GetSpaceShipCards(AircraftTypeEnum::IceShard),
        V::SetSpaceShipCardsJorVO(AircraftTypeEnum::IceShard, v)),
    ROW(Guarded, "tongthechungcuaphithuyen", "", 0, V::GetSpaceShipGeneralCards(), V::SetSpaceShipGeneralCardsJorVO(v)),
    ROW(Guarded, "sothecuamoimaybayphuSplasherconwingmanphithuyen", "", 0,
        V::GetWingmanCards(WingmanTypeEnum::Splasher), V::SetWingmanCardsJorVO(WingmanTypeEnum::Splasher, v)),
    ROW(Guarded, "tongthechungcuamaybayphu", "", 0, V::GetWingmanGeneralCards(), V::SetWingmanGeneralCardsJorVO(v)),
    ROW(Guarded, "WingCard_WingOfRedemption", "", 0, V::GetWingCards(WingTypeEnum::WingOfRedemption),
        V::SetWingCardsJorVO(WingTypeEnum::WingOfRedemption, v)),
    ROW(Guarded, "WingGeneralCards", "", 0, V::GetWingGeneralCards(), V::SetWingGeneralCardsJorVO(v)),
    ROW(Guarded, "LastDayOf30DaysM", "", -1, V::GetLastDayOf30Days(), V::SetLastDayOf30DaysForServer(v)),
  };
}
// clang-format on

TEST(SavedKeysTest, KeepTheirNamesAndFormats) {
  Engine engine;
  // Has to come before AllValues(), which reads the first ranks from the sheets for its defaults.
  ConfigLoaderInit::Instance();
  for (const Value& value : AllValues()) {
    // The rows share one test, so a failure has to name its key.
    SCOPED_TRACE(value.key);
    // Clears what the row before wrote; otherwise a default couldn't be told from a value left
    // over.
    Store::DeleteAll();
    EXPECT_EQ(value.read(), value.fallback);
    if (!value.olderKey.empty()) {
      // The older number is plain, without conversion or checksum, and the getter has to take it
      // as it is while the newer key is missing.
      Store::SetInt(value.olderKey, 1);
      EXPECT_EQ(value.read(), 1);
    }

    // From here on the value goes through the setter, and the store is read directly below to see
    // what was really written.
    value.write(1);
    std::string key = value.form == Guarded ? value.key + "not_fake" : value.key;
    // Reading back through the getter alone wouldn't show a changed conversion, as getter and
    // setter would change together.
    EXPECT_EQ(Store::Int(key), value.form == Converted ? -14 : 1);
    // The checksum's key is built on the stored key, so for the Guarded WingUserSelected it is
    // "CHECKSUMWingUserSelectednot_fake". A Plain value has none, and a missing text has size 0.
    EXPECT_EQ(Store::Text("CHECKSUM" + key).size(), value.form == Plain ? 0u : 47u);
    // With the older key gone, the last read can only be answered from the newer one.
    Store::Delete(value.olderKey);
    EXPECT_EQ(value.read(), 1);
  }
}

}  // namespace
