#include "game/social/profile_card.h"

#include "engine/device/log.h"
#include "engine/object/template.h"
#include "game/frame/game_context.h"
#include "game/net/records/player.h"
#include "game/state/cache_pvp.h"
#include "game/state/sheets.h"

COMPONENT(CraftCell)
COMPONENT(ProfileCard)

namespace {

using List = PlayerProfileData::List;

// Where a snapshot keeps the craft of one kind. Some types in its lists can't be flown.
struct CraftLists {
  List PlayerProfileData::*owned, PlayerProfileData::*ranks, PlayerProfileData::*levels;
  int unused;
};
const CraftLists& ListsOf(Card::Craft kind) {
  using Data = PlayerProfileData;
  static const CraftLists kLists[] = {{&Data::listAirCraft, &Data::listRankPlane, &Data::listLevelPlane, 2},
                                      {&Data::listWingman, &Data::listRankWingman, &Data::listLevelWingmanNew, 0},
                                      {&Data::listWing, &Data::listRankWing, &Data::listLevelWing, 0}};
  return kLists[kind];
}

Rank FirstRankOf(CraftEntry craft) { return Rank(craft.Sheet().begin_rank); }

// The rank of a craft in a list by types; none if the list has no possible one.
std::optional<Rank> RankIn(const List& ranks, CraftEntry craft) {
  if (!craft.Exists() || size_t(craft.type()) > ranks.size()) return {};
  int32_t place = craft.type() - 1;
  bool isRank = ranks[place] >= int32_t(Rank::C) && ranks[place] <= int32_t(Rank::SSS);
  return isRank ? std::optional(Rank(ranks[place])) : std::nullopt;
}

void WriteAmount(const Ref<Label>& label, int32_t amount, bool plain) {
  if (label) label->SetText(plain ? std::to_string(amount) : GameContext::FormatNumber(amount));
}

}  // namespace

// ---- a craft

void CraftCell::ShowOwned(CraftEntry craft, Rank rank, int32_t level) {
  Get<UISprite>()->SetPicture("ui_cell_owned");
  sIcon->SetPicture(craft.Picture(rank));
  sIcon->SetColour({});
  sRank->SetPicture("hangar_rank_" + EnumText(rank));
  sRank->object().SetActive(true);
  lLevel->SetText(std::to_string(level));
  lLevel->object().SetActive(true);
  sLocked->SetActive(false);
}

void CraftCell::ShowLocked(CraftEntry craft) {
  Get<UISprite>()->SetPicture("ui_cell_locked");
  sIcon->SetPicture(craft.Picture(FirstRankOf(craft)));
  sIcon->SetColour(Colour::Hex(0x46558c, 0.7f));
  sRank->object().SetActive(false);
  lLevel->object().SetActive(false);
  sLocked->SetActive(true);
}

// ---- all of them

PlayerProfileData ProfileCard::SnapshotOf(const Mp::Pvp::Player& player) {
  try {
    return player.data.empty() ? PlayerProfileData() : PlayerDataUtil::StringToObject(player.data);
  } catch (const DataError& error) {
    Log::Warning("the record of player " + player.code + " is shown without its craft: " + error.what());
    return {};
  }
}

std::string ProfileCard::PictureOfShip(int32_t type, const List& ranks) {
  const CraftEntry ship(Card::kAircraft, type), first = AircraftTypeEnum::BataFD;
  return ship.Exists() ? ship.Picture(RankIn(ranks, ship).value_or(FirstRankOf(ship)))
                       : first.Picture(FirstRankOf(first));
}

const Ref<SceneObject>& ProfileCard::GroupOf(Card::Craft kind) const {
  return kind == Card::kAircraft ? groupPlane : kind == Card::kWingman ? groupDrone : groupWing;
}

void ProfileCard::OnCreated() {
  for (Card::Craft kind : {Card::kAircraft, Card::kWingman, Card::kWing}) {
    if (!GroupOf(kind)) continue;
    size_t count = kind == Card::kWing ? size_t(wings) : CraftEntry::All(kind).size();
    while (count-- > 0) Instantiate("social/craft", GroupOf(kind));
  }
}

void ProfileCard::Show(const Mp::Pvp::Player& player, const PlayerProfileData& data) {
  WriteAmount(lGold, player.gold, plainGold);
  WriteAmount(lGem, player.diamond, plainGem);
  WriteAmount(lEnergy, player.energy, false);
  ShowShip(data);
  for (Card::Craft kind : {Card::kAircraft, Card::kWingman, Card::kWing}) {
    if (GroupOf(kind)) ShowCraft(data, kind);
  }
}

void ProfileCard::ShowShip(const PlayerProfileData& data) {
  CraftEntry ship(Card::kAircraft, CachePvp::HighestShip(data)), first = AircraftTypeEnum::BataFD;
  if (auto rank = RankIn(data.listRankPlane, ship))
    aa->Show(ship, *rank);
  else
    aa->Show(first, FirstRankOf(first));
}

// A snapshot without ranks comes from an older version. Its craft show as on this device.
void ProfileCard::ShowCraft(const PlayerProfileData& data, Card::Craft kind) {
  const CraftLists& lists = ListsOf(kind);
  const List &owned = data.*lists.owned, &ranks = data.*lists.ranks, &levels = data.*lists.levels;
  std::vector<CraftEntry> all = CraftEntry::All(kind);
  int slots = GroupOf(kind)->childCount(), count = 0;
  for (int slot = 0; slot < slots; ++slot) {
    CraftEntry craft = all.at(size_t(slot));
    CraftCell& cell = *GroupOf(kind)->child(slot)->Get<CraftCell>();
    auto place = size_t(craft.type() - 1);
    std::optional<Rank> rank = ranks.empty() ? FirstRankOf(craft) : RankIn(ranks, craft);
    if (place >= owned.size() || owned[place] == 0 || !rank) {
      cell.ShowLocked(craft);
      continue;
    }
    ++count;
    cell.ShowOwned(craft, *rank, ranks.empty() ? craft.level() : place < levels.size() ? levels[place] : 0);
  }
  const Ref<Label>& value = kind == Card::kAircraft ? lPlaneValue : kind == Card::kWingman ? lDroneValue : lWingValue;
  value->SetText(std::to_string(count) + '/' + std::to_string(std::max(int(owned.size()) - lists.unused, slots)));
}
