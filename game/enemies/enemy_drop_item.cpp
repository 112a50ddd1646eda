#include "game/enemies/enemy_drop_item.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "game/enemies/item_controller.h"
#include "game/frame/const.h"
#include "game/frame/game_context.h"
#include "game/frame/mode_rules.h"
#include "game/levels/data_change_ui.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/state/cache_game.h"
#include "game/state/cache_remote_config.h"
#include "game/state/vip_bonus_value.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(EnemyDropItem)

namespace {

using enum GameContext::ModeGamePlay;

constexpr int kHeightMin = -8, kHeightMax = 9;  // the spread of coins up and down, in tenths of a unit

bool InMode(GameContext::ModeGamePlay mode) { return GameContext::modeGamePlay == mode; }

// Matches and trial levels drop nothing that the player could keep.
bool KeepsNothing() { return ModeRules::Now().isMatch || InMode(TryPlane); }

int PerMille() { return Random::Below(1000); }

// Picks a random entry, each with its own percentage as its chance; nullptr when the roll falls beyond their sum.
template <class Entry>
const Entry* Roll(const std::vector<Entry>& table, int Entry::*rate) {
  float dice = float(PerMille()) / 10;
  int sum = 0;
  for (const Entry& entry : table) {
    sum += entry.*rate;
    if (float(sum) >= dice && entry.*rate != 0) return &entry;
  }
  return nullptr;
}

float LeftEdge() { return MainScene::Instance()->posAnchorLeft->localPosition().x + EnemyDropItem::kEdge; }
float RightEdge() { return MainScene::Instance()->posAnchorRight->localPosition().x - EnemyDropItem::kEdge; }

}  // namespace

void EnemyDropItem::OnFirstFrame() {
  if (rateDropCoin > 0) rateDropCoin = int(float(rateDropCoin) * (1 + VipBonusValue::goldDropChangeRate));
}

void EnemyDropItem::Drop() {
  int dice = PerMille();
  if (InMode(ClanWarCollection)) return;
  if (dice / 10 <= rateDropCoin && !KeepsNothing()) DropCoins();
  GetItemDrop();
  if (!KeepsNothing()) {
    DropGem();
    GetCardDrop();
  }
  if (MayDropItemEvents()) DropItemEvents();
  DropItemEnergy();
  GetItemBullet();
}

// ---- coins

void EnemyDropItem::DropCoins() {
  posXObjWhenDrop = object().localPosition().x + (parent() ? parent()->localPosition().x : 0);
  std::tie(randomPosXCoinMin, randomPosXCoinMax) = posXObjWhenDrop <= LeftEdge()    ? std::pair(3, 15)
                                                   : posXObjWhenDrop >= RightEdge() ? std::pair(-15, -3)
                                                                                    : std::pair(-8, 8);
  GetCoinDrop();
}

// The more an enemy is worth, the more valuable its coins.
void EnemyDropItem::GetCoinDrop() {
  int value = Random::Through(valueDropMin, valueDropMax);
  auto portion = [&](const Template& coin, int worth, int least, int most) {
    if (value < worth * least) return;
    int count = Random::Through(least, std::min(most, value / worth));
    value -= worth * count;
    DropScattered(coin, count);
  };
  if (valueDropMax <= 8) {
    if (valueDropMin < 1 || valueDropMax > 4) portion(coinSilverPrefab, 2, 1, 3);
    return DropScattered(coinCopperPrefab, value);
  }
  if (valueDropMax > 20) {
    portion(coinDiamondPrefab, 5, 2, 5);
    portion(coinGoldPrefab, 3, 2, 5);
  } else {
    if (valueDropMax > 12) portion(coinDiamondPrefab, 5, 1, 3);
    portion(coinGoldPrefab, 3, 1, 4);
  }
  DropScattered(coinSilverPrefab, (value + 1) / 2);
}

// ---- drops from tables

void EnemyDropItem::GetItemDrop() {
  const RateItemDrop* drop = Roll(listRateItemDrop, &RateItemDrop::rateDropItem);
  if (!drop || PosNotDropItem()) return;
  if (drop->name != "Power-up") {
    if (drop->itemObj && drop->itemObj.name() != "items/SpeedShot") DropHere(drop->itemObj);
    return;
  }
  // The limit is tested before the count grows, so a level drops one more than its limit.
  bool limited = !isSpecial && InMode(Campaign) && !GameContext::inSceneTutorial();
  if (limited && GameContext::numItemPowerDrop > DataChangeUI::Instance()->GetNumItemPowerMax()) return;
  DropHere(drop->itemObj);
  ++GameContext::numItemPowerDrop;
}

void EnemyDropItem::GetCardDrop() {
  int today = CacheGame::GetNumCardGetToday();
  if (today >= CacheRemoteConfig::GetMaxCardDropOneDay()) return;
  const RateCardDrop* drop = Roll(listRateCardDrop, &RateCardDrop::rateDropCard);
  if (!drop || !drop->cardObj || PosNotDropItem()) return;
  DropHere(drop->cardObj);
  CacheGame::SetNumCardGetToday(today + 1);
}

void EnemyDropItem::GetItemBullet() {
  const RateItemBulletDrop* drop = Roll(listRateItemBulletDrop, &RateItemBulletDrop::rateDropItem);
  DataChangeUI& level = *DataChangeUI::Instance();
  if (!drop || !drop->itemObj || PosNotDropItem() || level.isDropItemBullet) return;
  DropHere(drop->itemObj, Random::Between(-1.5f, 1.5f));
  level.ResetTimeDropitembullet();
}

// ---- gems, event items, energy

// The daily limit is tested once for the whole drop.
void EnemyDropItem::DropGem() {
  int today = CacheGame::GetNumGemGetToday();
  if (today >= CacheRemoteConfig::GetMaxGemDropOneDay()) return;
  int count = Random::Through(valueDropGemMin, valueDropGemMax);
  if (!gemPrefab || count < 1) return;
  DropScattered(gemPrefab, count);
  CacheGame::SetNumGemGetToday(today + count);
}

bool EnemyDropItem::MayDropItemEvents() const {
  constexpr int kMostItems = 250;
  if (isSpecial) return true;
  if (InMode(Events)) return PanelUITop::Instance()->numResourcesBonusEvent < Random::Below(125, 150);
  return (InMode(Campaign) || InMode(EndLess)) && CacheGame::GetNumItemEvent() <= kMostItems;
}

void EnemyDropItem::DropItemEvents() {
  if (!VuroCacheGame::IsInEvent(EnumText(EventItemType::Circuit_7_2019))) return;
  if (PerMille() <= rateDropItemEvents) DropScattered(itemEventsPrefab, numItemEventDrop);
}

void EnemyDropItem::DropItemEnergy() {
  if (PerMille() <= rateDropItemEnergy) DropHere(itemEnergyPrefab);
}

// ---- drop position

bool EnemyDropItem::PosNotDropItem() const { return posXObjWhenDrop <= LeftEdge() || posXObjWhenDrop >= RightEdge(); }

void EnemyDropItem::DropScattered(const Template& item, int count) {
  if (!item) return;
  Ref<Pool> items = Pool::Named(Const::itemPoolName);
  for (int i = 0; i < count; ++i) {
    Vec2 aside{float(Random::Below(randomPosXCoinMin, randomPosXCoinMax)),
               float(Random::Below(kHeightMin, kHeightMax))};
    Ref<SceneObject> dropped = items->Take(item, {position() + aside / 10});
    if (burstRadius > 0) dropped->Get<ItemController>()->ThrowTo(PlaceInBurst());
  }
}

// The square root spreads the places evenly over the disc. Near a side of the screen the disc moves inwards.
Vec2 EnemyDropItem::PlaceInBurst() {
  float reach = std::max(RightEdge() - burstRadius, 0.f);
  Vec2 middle{std::clamp(position().x, -reach, reach), position().y};
  float distance = burstRadius * std::sqrt(dice_.Share());
  return middle + Turned({distance, 0}, 360 * dice_.Share());
}

void EnemyDropItem::DropHere(const Template& item, float aside) {
  if (item) Pool::Named(Const::itemPoolName)->Take(item, {position() + Vec2{aside, 0}});
}
