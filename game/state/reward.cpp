#include "game/state/reward.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/state/craft_entry.h"
#include "game/state/get_card_in_box.h"
#include "game/state/reward_table.h"
#include "game/state/tormek_mail.h"

namespace {

template <class Test>
const RewardItem* FindItem(Test test) {
  auto found = std::ranges::find_if(RewardItem::All(), test);
  return found == RewardItem::All().end() ? nullptr : &*found;
}

const RewardItem* ItemOfKey(int32_t key) {
  return FindItem([&](const RewardItem& item) { return key != 0 && item.key == key; });
}

template <class Stock>
const Stock* StockOf(const RewardItem* item) {
  return item ? std::get_if<Stock>(&item->stock) : nullptr;
}

std::string PictureOfItem(const RewardItem* item, int32_t value) {
  if (!item) return {};
  if (item->picturesByValue.empty()) return item->picture;
  return size_t(value) < item->picturesByValue.size() ? item->picturesByValue[size_t(value)] : "";
}

CraftEntry UnlockedCraft(const RewardItem::Unlock& unlock, int32_t value) {
  return {unlock.craft, value < INT32_MAX ? value + 1 : 0};
}

// The text of a term; that of a craft's card gets the craft's name.
std::string TextOfItem(const char* term, const Card* card) {
  std::string text = Texts::Find(term).value_or("");
  if (!card || card->type == 0) return text;
  std::string craft = CraftEntry(card->craft, card->type).Name();
  for (const char* mark : {"name", "aircraft_name", "drone_name", "wing_name"}) text = Filled(text, mark, craft);
  return text;
}

// Stores a reward, by the kind of its stock.
struct Granting {
  const Reward& reward;
  const std::string &why, &where;
  Reward::Shown shown;

  Reward operator()(RewardItem::Nowhere) const { return {}; }
  Reward operator()(RewardItem::CardBox) const { return GetCardInBox::GetCardInBoxByRate(why, reward.name(), 1, true); }
  Reward operator()(RewardItem::Flag flag) const {
    flag.set();
    return reward;
  }
  Reward operator()(RewardItem::Unlock unlock) const {
    CraftEntry craft = UnlockedCraft(unlock, reward.amount);
    craft.Unlock();
    // A wingman that flies on the right changes places with the left one, which would be out otherwise.
    if (craft.kind() == Card::kWingman && craft.IsEquipped(WingmanPosType::RightWingman))
      CraftEntry::Equipped(Card::kWingman).Equip(WingmanPosType::RightWingman);
    if (craft.kind() != Card::kWing) craft.Equip();
    return reward;
  }
  // A negative amount must not take anything away.
  template <class Counted>
  Reward operator()(const Counted& stock) const {
    if (reward.amount < 0) return {};
    Add(stock);
    return reward;
  }

  void Add(RewardItem::Counter counter) const { counter.add(reward.amount); }
  void Add(const Card& card) const { card.Add(reward.amount, why); }
  void Add(Purse::Currency currency) const {
    if (shown == Reward::Shown::Now)
      Purse::Add(currency, reward.amount, why, where);
    else
      Purse::AddQuietly(currency, reward.amount, why, where);
  }
};

}  // namespace

Reward::Reward(std::string_view name, int32_t amount)
    : Reward(
          FindItem([&](const RewardItem& item) { return !name.empty() && (item.name == name || item.alias == name); }),
          amount) {}

Reward::Reward(const Card& card, int32_t amount)
    : Reward(FindItem([&](const RewardItem& item) { return StockOf<Card>(&item) && *StockOf<Card>(&item) == card; }),
             amount) {}

Reward Reward::OfKey(int32_t key, int32_t value) {
  const RewardItem* item = ItemOfKey(key);
  const auto* unlock = StockOf<RewardItem::Unlock>(item);
  return unlock && !UnlockedCraft(*unlock, value).Exists() ? Reward() : Reward(item, value);
}

Reward Reward::OfPopupKind(PopupKind kind, int32_t amount) {
  return {FindItem([&](const RewardItem& item) { return kind != PopupKind::unknown && item.popup == kind; }), amount};
}

std::string Reward::name() const { return item_ ? item_->name : ""; }
int32_t Reward::key() const { return item_ ? item_->key : 0; }
Reward::PopupKind Reward::popupKind() const { return item_ ? item_->popup : PopupKind::unknown; }
const Card* Reward::card() const { return StockOf<Card>(item_); }
bool Reward::IsCardBox() const { return StockOf<RewardItem::CardBox>(item_); }
bool Reward::IsCraft() const { return StockOf<RewardItem::Unlock>(item_); }

std::optional<Purse::Currency> Reward::currency() const {
  const auto* currency = StockOf<Purse::Currency>(item_);
  return currency ? std::optional(*currency) : std::nullopt;
}

std::string Reward::Picture() const {
  if (const auto* unlock = StockOf<RewardItem::Unlock>(item_)) return UnlockedCraft(*unlock, amount).Picture();
  return PictureOfItem(item_, amount);
}

std::string Reward::WheelPicture() const { return item_ && *item_->wheelPicture ? item_->wheelPicture : Picture(); }

std::string Reward::Title() const {
  if (const auto* unlock = StockOf<RewardItem::Unlock>(item_)) return UnlockedCraft(*unlock, amount).Name();
  return item_ ? TextOfItem(item_->texts.title, card()) : "";
}

std::string Reward::Description() const {
  if (const auto* unlock = StockOf<RewardItem::Unlock>(item_)) return UnlockedCraft(*unlock, amount).Description();
  if (!item_) return "";
  // Not every craft is unlocked with its cards.
  bool onlyEvolves = card() && card()->type != 0 && CraftEntry(card()->craft, card()->type).Sheet().card_unlock < 1;
  return TextOfItem(onlyEvolves ? ScriptTerms::info_item_card_evolves : item_->texts.description, card());
}

bool Reward::ShowsAmount() const {
  return item_ && amount >= 0 && item_->picturesByValue.empty() && key() != TormekMail::ITEM_INFINITY_PACK;
}

Reward Reward::Grant(const std::string& why, Shown shown, const std::string& where) const {
  return item_ ? std::visit(Granting{*this, why, where, shown}, item_->stock) : Reward();
}

void Reward::Announce() const {
  if (!currency()) return;
  int32_t total = Purse::Total(*currency());
  Purse::OnChanged(*currency(), std::max(0, total - amount), total);
}

// ---- the same table under the names that other parts of the game use

std::string TormekMail::GetSpriteName(int32_t key, int32_t value) { return PictureOfItem(ItemOfKey(key), value); }

const std::map<std::string, int32_t>& TormekMail::ItemIndex() {
  static const std::map<std::string, int32_t> index = [] {
    std::map<std::string, int32_t> keys;
    for (const RewardItem& item : RewardItem::All()) {
      if (*item.name && item.key) keys[item.name] = item.key;
    }
    return keys;
  }();
  return index;
}

std::string GameContext::getNameSpriteGift(const std::string& typeGift) {
  Reward gift(typeGift);
  return gift ? gift.Picture() : " ";
}
