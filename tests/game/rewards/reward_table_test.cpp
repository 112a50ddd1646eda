#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/draw/picture.h"
#include "engine/object/template.h"
#include "game/state/cache_game.h"
#include "game/state/card.h"
#include "game/state/config_loader_init.h"
#include "game/state/get_card_in_box.h"
#include "game/state/reward.h"
#include "game/state/serializable_set.h"
#include "game/state/tormek_mail.h"
#include "game/state/vuro_cache_game.h"
#include "tests/play.h"

namespace {

class RewardTableTest : public Play {
 public:
  RewardTableTest() { ConfigLoaderInit::Instance(); }
};

// An item in all three vocabularies, and the saved number that it raises.
struct CountedItem {
  std::string name;
  int32_t key, popupKind;
  std::function<int32_t()> owned;
};

std::vector<CountedItem> CountedItems() {
  using Cards = VuroCacheGame;
  std::vector<CountedItem> items = {
      {"Gold", 1, 1, CacheGame::GetTotalCoin},
      {"Gem", 2, 2, CacheGame::GetTotalGem},
      {"PowerUp", 3, 3, CacheGame::GetTotalItemPowerUp},
      {"ActiveSkill", 4, 4, CacheGame::GetTotalItemActiveSkill},
      {"Life", 5, 5, CacheGame::GetTotalItemLife},
      {"Energy", 31, 25, CacheGame::GetTotalEnergy},
      {"AircraftGeneralCard", 9, 6, Cards::GetSpaceShipGeneralCards},
      {"DroneGeneralCard", 15, 14, Cards::GetWingmanGeneralCards},
      {"WingGeneralCard", 28, 21, Cards::GetWingGeneralCards},
  };
  using Numbers = std::initializer_list<std::array<int32_t, 3>>;  // craft, key, popup kind
  auto add = [&]<class Craft>(const char* kind, int32_t (*cards)(Craft), Numbers numbers) {
    for (auto [craft, key, popup] : numbers)
      items.push_back({kind + std::to_string(craft) + "Card", key, popup, std::bind(cards, Craft(craft))});
  };
  add("Aircraft", Cards::GetSpaceShipCards,
      {{1, 10, 7}, {2, 11, 8}, {3, 12, 9}, {6, 13, 10}, {7, 14, 11}, {8, 24, 12}, {9, 25, 13}, {10, 38, 26}});
  add("Drone", Cards::GetWingmanCards,
      {{1, 16, 15}, {2, 17, 16}, {3, 18, 17}, {4, 19, 18}, {5, 20, 19}, {6, 32, 20}, {7, 39, 27}});
  add("Wing", Cards::GetWingCards, {{1, 29, 22}, {2, 30, 23}, {3, 37, 24}});
  return items;
}

std::vector<int32_t> EverythingOwned() {
  std::vector<int32_t> counts;
  for (const CountedItem& item : CountedItems()) counts.push_back(item.owned());
  return counts;
}

TEST_F(RewardTableTest, EachNameAndKeyRaisesItsOwnCountWithAndWithoutTheBar) {
  std::vector<CountedItem> items = CountedItems();
  for (bool bar : {false, true}) {
    if (bar) Instantiate("popups/panel_coin_gem_top");
    for (size_t i = 0; i < items.size(); ++i) {
      SCOPED_TRACE(items[i].name);
      std::vector<int32_t> expected = EverythingOwned();
      expected[i] += 12 + 5 + 30;
      GameContext::AddGiftToPlayer(items[i].name, 12, true, "Chest", "");
      GameContext::AddGiftToPlayer(items[i].name, 5, false, "Chest", "");
      Reward::OfKey(items[i].key, 30).Grant("Mail");
      EXPECT_EQ(EverythingOwned(), expected);
      EXPECT_EQ(int(GameContext::typeItemPopupItemReward), items[i].popupKind);
      EXPECT_EQ(TormekMail::ItemIndex().at(items[i].name), items[i].key);
    }
  }
}

TEST_F(RewardTableTest, OtherNamesOfAnItemGrantTheSame) {
  for (auto [other, name] : {std::pair{"EMP", "ActiveSkill"}, {"Gold3", "Gold"}, {"Wingman2Card", "Drone2Card"}})
    EXPECT_EQ(Reward(other, 2).Grant("").key(), Reward(name).key()) << other;
  EXPECT_EQ(CacheGame::GetTotalItemActiveSkill(), 2);
  EXPECT_EQ(CacheGame::GetTotalCoin(), 1002);
}

TEST_F(RewardTableTest, UnknownItemsAndNegativeAmountsChangeNothing) {
  GameContext::AddGiftToPlayer("Life", 1, true, "", "");
  std::vector<int32_t> before = EverythingOwned();
  for (const char* name : {"gold", "", "Aircraft4Card", "BoxCard", "BoxCard5", "XMasBell", "unknown"}) {
    GameContext::AddGiftToPlayer(name, 3, true, "", "");
    EXPECT_EQ(GameContext::numItemPopupItemReward, 3) << name;
    EXPECT_EQ(GameContext::typeItemPopupItemReward, Reward::PopupKind::Life) << name;
  }
  for (int32_t key : {-1, 0, 8, 40, 41, 42, 43}) EXPECT_FALSE(Reward::OfKey(key, 1).Grant("")) << key;
  for (int32_t key : {1, 5, 9}) EXPECT_FALSE(Reward::OfKey(key, -1).Grant("")) << key;
  EXPECT_EQ(EverythingOwned(), before);
}

TEST_F(RewardTableTest, KeysUnlockCraftAndPacks) {
  CacheGame::SetWingManLeftUserSelected(1);
  CacheGame::SetWingManRightUserSelected(3);
  for (auto [key, value] : {std::pair{6, 5}, {7, 2}, {27, 2}, {22, 4}, {23, 0}, {23, 0}, {26, 0}})
    EXPECT_TRUE(Reward::OfKey(key, value).Grant("")) << key;
  EXPECT_TRUE(CacheGame::GetSpaceShipIsUnlocked(6) && CacheGame::GetWingManIsUnlocked(3));
  EXPECT_EQ(CacheGame::GetSpaceShipUserSelected(), 6);
  EXPECT_EQ(CacheGame::GetWingManLeftUserSelected(), 3);
  EXPECT_EQ(CacheGame::GetWingManRightUserSelected(), 1);
  EXPECT_TRUE(CacheGame::GetWingIsUnlocked(3));
  EXPECT_EQ(CacheGame::GetWingUserSelected(), 0);
  EXPECT_EQ(VuroCacheGame::GetSpinTickets(), 5);
  EXPECT_TRUE(VuroCacheGame::IsAlreadyPurchasePremiumPack() && CacheGame::GetBuyInfinityPack());
  EXPECT_NEAR((VuroCacheGame::GetPremiumPackTimeExpiredTime() - Calendar::Now()).totalDays(), 14, 0.01);

  for (auto [key, value] : {std::pair{6, 3}, {6, 10}, {6, -1}, {7, 7}, {27, 3}, {6, INT32_MAX}})
    EXPECT_FALSE(Reward::OfKey(key, value)) << key << ' ' << value;
}

TEST_F(RewardTableTest, EveryItemHasItsPictureAndTexts) {
  std::vector<Reward> rewards;
  for (int i = 0; i <= int(ItemInfoEnumType::Drone7Card); ++i) rewards.emplace_back(EnumName(ItemInfoEnumType(i)));
  for (int32_t key = 1; key <= 42; ++key) rewards.push_back(Reward::OfKey(key, 1));
  for (const Reward& reward : rewards) {
    SCOPED_TRACE(reward.name() + std::to_string(reward.key()));
    EXPECT_TRUE(Picture::Find(reward.Picture()) && Picture::Find(reward.WheelPicture()));
    for (const std::string& text : {reward.Title(), reward.Description()})
      EXPECT_TRUE(!text.empty() && text.find("%{") == text.npos) << text;
  }
  EXPECT_EQ(TormekMail::GetSpriteName(6, 8), "hangar_main_xmas_1");
  for (auto [key, value] : {std::pair{27, 2}, {6, 10}, {6, -1}, {43, 0}})
    EXPECT_EQ(TormekMail::GetSpriteName(key, value), "");
}

TEST_F(RewardTableTest, ACardPromisesToUnlockOnlyWhatItUnlocks) {
  EXPECT_EQ(Reward("Aircraft8Card").Description(), "Evolves Starbomb.");
  EXPECT_EQ(Reward("Aircraft9Card").Description().find("Unlocks"), 0u);
}

TEST_F(RewardTableTest, ARollThatNoRowReachesGivesNothing) {
  GameContext::AddGiftToPlayer("BoxCard1", 1, true, "", "");
  std::vector<int32_t> before = EverythingOwned();
  SerializableSet set = SerializableSet::BuiltIn();
  for (RateCardBoxSheet& row : *set.RateCardBoxs) row.BoxCard1 = 0;
  Deserializer::Clear();
  Deserializer::Deserialize(set);
  GameContext::AddGiftToPlayer("BoxCard1", 1, true, "", "");
  EXPECT_EQ(GameContext::typeItemPopupItemReward, Reward::PopupKind::unknown);
  EXPECT_EQ(GameContext::numItemPopupItemReward, 0);
  EXPECT_EQ(EverythingOwned(), before);
}

TEST_F(RewardTableTest, ACardBoxCanBeDrawnWithoutGrantingIt) {
  std::vector<int32_t> before = EverythingOwned();
  Random::Seed(3);
  Reward single = GetCardInBox::GetCardInBoxByRate("", "BoxCard3", 1, false);
  Random::Seed(3);
  Reward tripled = GetCardInBox::GetCardInBoxByRate("", "BoxCard3", 3, false);
  EXPECT_EQ(tripled, Reward(*single.card(), 3 * single.amount));
  EXPECT_EQ(EverythingOwned(), before);
}

}  // namespace
