#include "game/hangar/workshop.h"

#include <algorithm>
#include <sstream>

#include "game/hangar/skill_info_description.h"
#include "game/player/rank_perks.h"
#include "game/state/cache_game.h"
#include "game/state/config_loader_init.h"
#include "game/state/hangar_value.h"
#include "game/state/sheets.h"
#include "tests/one_save.h"
#include "tests/play.h"

namespace {

using enum Workshop::Outcome;
constexpr auto kLeft = WingmanPosType::LeftWingman;

// One kind of craft: the type that is unlocked with cards, and the one that is sold for gold or gems.
struct Kind {
  CraftEntry byCards, byMoney;
};

void PrintTo(const Kind& kind, std::ostream* out) { *out << kind.byCards.KeyName(); }

class WorkshopTest : public Play, public testing::WithParamInterface<Kind> {
 protected:
  WorkshopTest() { ConfigLoaderInit::Instance(); }

  static void Hold(Purse::Currency currency, int32_t total) {
    Purse::Add(currency, total - Purse::Total(currency), "test", "");
  }
  static void Hold(const Card& card, int32_t count) { card.Add(count - card.Count(), "test"); }

  CraftEntry byCards = GetParam().byCards, byMoney = GetParam().byMoney;
};

INSTANTIATE_TEST_SUITE_P(AllKinds, WorkshopTest,
                         testing::Values(Kind{AircraftTypeEnum::MacBird, AircraftTypeEnum::SkyWraith},
                                         Kind{WingmanTypeEnum::Lazer, WingmanTypeEnum::AutoGatlingGun},
                                         Kind{WingTypeEnum::WingOfRedemption, WingTypeEnum::WingOfJustice}));

TEST_P(WorkshopTest, OnlyOwnCardsUnlockAndOnlyOnce) {
  int32_t needed = byCards.Sheet().card_unlock;
  Hold(byCards.GeneralCard(), 500);
  Hold(byCards.OwnCard(), needed - 1);
  EXPECT_EQ(Workshop::UnlockWithCards(byCards, kLeft), NeedsCards);
  EXPECT_EQ(Workshop::Buy(byCards, Purse::Gem, kLeft), NotOffered);
  EXPECT_FALSE(byCards.IsUnlocked());

  Hold(byCards.OwnCard(), 2 * needed);
  EXPECT_EQ(InOneSave([&] { return Workshop::UnlockWithCards(byCards, kLeft); }), Done);
  EXPECT_EQ(Workshop::UnlockWithCards(byCards, kLeft), NotOffered);
  EXPECT_TRUE(byCards.IsUnlocked() && byCards.IsEquipped(kLeft));
  EXPECT_EQ(byCards.OwnCard().Count(), needed);
  EXPECT_EQ(byCards.GeneralCard().Count(), 500);
}

TEST_P(WorkshopTest, BuyingNeedsTheCampaignLevelAndThePrice) {
  const CraftRow& row = byMoney.Sheet();
  Hold(Purse::Gold, row.gold_unlock - 1);
  Hold(Purse::Gem, row.gem_unlock);
  CacheGame::SetMaxLevel("Hard", row.level_unlock - 1);
  EXPECT_EQ(Workshop::Buy(byMoney, Purse::Gem, kLeft), NotOffered);
  CacheGame::SetMaxLevel("Hard", row.level_unlock);
  EXPECT_EQ(Workshop::Buy(byMoney, Purse::Gold, kLeft), NeedsGold);
  EXPECT_EQ(Workshop::UnlockWithCards(byMoney, kLeft), NotOffered);
  EXPECT_FALSE(byMoney.IsUnlocked());

  EXPECT_EQ(InOneSave([&] { return Workshop::Buy(byMoney, Purse::Gem, kLeft); }), Done);
  EXPECT_TRUE(byMoney.IsUnlocked() && byMoney.IsEquipped(kLeft));
  EXPECT_EQ(Purse::Total(Purse::Gem), 0);
  EXPECT_EQ(Purse::Total(Purse::Gold), row.gold_unlock - 1);
}

TEST_P(WorkshopTest, Upgrades) {
  const struct {
    const char* name;
    Rank rank;
    int32_t level, spareGold;
    Workshop::Outcome outcome;
  } cases[] = {
      {"exactly enough", Rank::C, 0, 0, Done},
      {"one short", Rank::C, 1, -1, NeedsGold},
      {"at the cap", Rank::C, 30, 0, AtCap},
      {"past the cap after evolving", Rank::B, 30, 7, Done},
      {"sold with a level above its cap", Rank::C, 60, 0, AtCap},
      {"at the very top", Rank::SSS, 180, 0, NotOffered},
  };
  EXPECT_EQ(Workshop::Upgrade(byCards), Locked);
  byCards.Unlock();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    byCards.SetRank(each.rank);
    byCards.SetLevel(each.level);
    int32_t gold = HangarKind::Of(byCards).priceOf(each.level + 1).amount + each.spareGold;
    Hold(Purse::Gold, gold);
    EXPECT_EQ(InOneSave([&] { return Workshop::Upgrade(byCards); }), each.outcome);
    EXPECT_EQ(byCards.level(), each.level + (each.outcome == Done));
    EXPECT_EQ(Purse::Total(Purse::Gold), each.outcome == Done ? each.spareGold : gold);
  }
  EXPECT_EQ(CacheGame::GetNumberAchievementAchieved("GetUpgrade"), 2);
}

TEST_P(WorkshopTest, Evolutions) {
  // Rank B costs 20 cards and 50 gems.
  const struct {
    const char* name;
    Rank rank;
    int32_t own, general, gems;
    Workshop::Outcome outcome;
    int32_t ownLeft, generalLeft;
  } cases[] = {
      {"own cards first", Rank::C, 22, 10, 50, Done, 2, 10},
      {"general cards for the rest", Rank::C, 13, 10, 50, Done, 0, 3},
      {"exactly enough of both", Rank::C, 13, 7, 50, Done, 0, 0},
      {"general cards alone", Rank::C, 0, 25, 50, Done, 0, 5},
      {"one card short", Rank::C, 13, 6, 0, NeedsCards, 13, 6},
      {"one gem short", Rank::C, 20, 0, 49, NeedsGems, 20, 0},
      {"the highest rank", Rank::SSS, 2000000, 0, 2000000, NotOffered, 2000000, 0},
  };
  EXPECT_EQ(Workshop::Evolve(byCards), Locked);
  byCards.Unlock();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    byCards.SetRank(each.rank);
    Hold(byCards.OwnCard(), each.own);
    Hold(byCards.GeneralCard(), each.general);
    Hold(Purse::Gem, each.gems);
    EXPECT_EQ(InOneSave([&] { return Workshop::Evolve(byCards); }), each.outcome);
    EXPECT_EQ(byCards.rank(), each.outcome == Done ? Rank::B : each.rank);
    EXPECT_EQ(byCards.OwnCard().Count(), each.ownLeft);
    EXPECT_EQ(byCards.GeneralCard().Count(), each.generalLeft);
    EXPECT_EQ(Purse::Total(Purse::Gem), each.outcome == Done ? 0 : each.gems);
  }
}

// The amounts in the texts are written apart from the perks that the fight applies.
TEST_P(WorkshopTest, SkillTextsNameTheAmountThatTheRankGives) {
  for (CraftEntry craft : CraftEntry::All(byCards.kind())) {
    const Craft asKind[] = {AircraftTypeEnum(craft.type()), WingmanTypeEnum(craft.type()), WingTypeEnum(craft.type())};
    size_t perksBelow = 0;
    for (Rank rank : {Rank::C, Rank::B, Rank::A, Rank::S, Rank::SS, Rank::SSS}) {
      std::string text = SkillInfoDescription::Of(craft, rank);
      SCOPED_TRACE(craft.KeyName() + ": " + text);
      EXPECT_EQ(text.find_first_of("{}"), text.npos);
      std::vector<float> amounts;
      ForEachPerk(asKind[craft.kind()], rank, [&](Perk, float amount) { amounts.push_back(std::abs(amount)); });
      if (std::exchange(perksBelow, amounts.size()) == amounts.size()) continue;  // an active skill or a second gun
      if (craft.SkillAt(rank) == 42) continue;  // the long blade is a switch without an amount
      std::ostringstream amount;
      amount << (amounts.back() < 1 ? amounts.back() * 100 : amounts.back());
      std::ranges::replace(text, '+', ' ');
      EXPECT_NE(text.find(' ' + amount.str()), text.npos) << amount.str();
    }
  }
}

TEST_F(Play, SkillTextsNameTheCraftsOwnSkillsOrFallBack) {
  using Info = SkillInfoDescription;
  EXPECT_EQ(Info::Of(AircraftTypeEnum::MacBird, Rank::SS), HangarValue::SkillNames(12) + " is ready 4 s sooner.");
  EXPECT_EQ(Info::Of(AircraftTypeEnum::ThunderBolt, Rank::SS), HangarValue::SkillNames(32) + " hits 20% harder.");
  EXPECT_EQ(Info::GetAircraftSkillDes(AircraftTypeEnum::CandyPine, Rank::C), "unknown");
  EXPECT_EQ(Info::GetWingSkillDes(WingTypeEnum::WingOfJustice, Rank(7)), "unknown");
  EXPECT_EQ(Info::GetWingmanSkillDes(WingmanTypeEnum::None, Rank(0)), "None");
}

}  // namespace
