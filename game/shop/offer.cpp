#include "game/shop/offer.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/net/event_name.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/craft_entry.h"
#include "game/state/home_init_data.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"
#include "game/state/vuro_cache_game.h"

namespace {

// The gold and gems that come with a membership count as the reward of its first day. The days themselves belong to the
// buyer, who may not be the one that plays by now.
void NoteMembership() {
  if (!HomeInitData::isRoyalPackSubscribed()) return;
  VuroCacheGame::SetIsRoyalPackSubscribedBefore(1);
  VuroCacheGame::SetRoyalPackRewardTime(CachePvp::dateTime());
}

void GrantGood(const Good& good, int32_t amount) {
  const CraftEntry craft(good.craft, good.type);
  switch (good.kind) {
    case Good::Gold: return Purse::Add(Purse::Gold, amount, FirebaseLogVexnor::IAP_why, good.where);
    case Good::Gem: return Purse::Add(Purse::Gem, amount, FirebaseLogVexnor::IAP_why, good.where);
    case Good::PowerUp: return CacheGame::SetTotalItemPowerUp(CacheGame::GetTotalItemPowerUp() + amount);
    case Good::ActiveSkill: return CacheGame::SetTotalItemActiveSkill(CacheGame::GetTotalItemActiveSkill() + amount);
    case Good::SpinTickets: return VuroCacheGame::AddSpinTickets(amount);
    case Good::Cards: return Card{good.craft, good.type}.Add(amount, FirebaseLogVexnor::IAP_why, good.where);
    case Good::Craft: return craft.Unlock();
    case Good::Equipped: return craft.Equip(CraftEntry::Place(amount));
    case Good::CraftLevel: return craft.SetLevel(std::max(craft.level(), amount));
    case Good::EventItems:
      return VuroCacheGame::AddRemoveEventResources(EnumText(EventItemType(good.type)), amount, true);
    case Good::PremiumDays: return VuroCacheGame::AddPremiumDays(amount);
    case Good::MembershipDays: return NoteMembership();
  }
}

void MarkBought(Offer::Mark mark, int32_t pack) {
  switch (mark) {
    case Offer::None: break;
    case Offer::GoldPack: CacheGame::SetInappGoldOneTime(pack, 1); break;
    case Offer::GemPack: CacheGame::SetInappGemOneTime(pack, 1); break;
    case Offer::InfinityPack: CacheGame::SetBuyInfinityPack(1); break;
    case Offer::StarterPack: CacheGame::SetPurchasedStarterPack(1); break;
    case Offer::StandardCombo: CacheGame::ValueBuyedStandardCombo = 1; break;
    case Offer::MegaCombo: CacheGame::ValueBuyedMegaCombo = 1; break;
    case Offer::CardOffer: CacheGame::PopupCardPackIsSelling = 0; break;
    case Offer::VipPack:
      CacheGame::SetPurchasedVIPPack(1);
      VuroCacheGame::SetAlreadyUnlockWeapon();
      break;
  }
}

}  // namespace

const Good* Offer::Find(Good::Kind kind) const {
  auto found = std::ranges::find(goods, kind, &Good::kind);
  return found == goods.end() ? nullptr : &*found;
}

int32_t Offer::Amount(Good::Kind kind) const {
  const Good* good = Find(kind);
  return good ? good->amount * (doubled ? 2 : 1) : 0;
}

void Offer::Grant() const {
  SaveTogether([this] {
    MarkBought(mark, pack);
    for (const Good& good : goods) GrantGood(good, good.amount * (doubled ? 2 : 1));
  });
  if (Find(Good::Craft)) Messages::Send(EventName::OnSelectDeviceItemChange);
  if (const Good* items = Find(Good::EventItems)) {
    Messages::Send(EventName::OnChangeEventResourceAmount, EventItemType(items->type));
  }
}
