/*
 * Draws the league badge, the boss bar, the row of ships, the tabs and the clan rows of the clan
 * war. A widget writes its data straight into its sprites and labels, so it shows a snapshot until
 * the next call. The two ship lists are gathered from the player's crafts and WarRecord and go
 * through one common fill. The tabs alone remember something between calls: which one is open.
 */
#include "game/clan_war/war_widgets.h"

#include "engine/ui/grid.h"
#include "game/clan_war/war_tables.h"
#include "game/clans/clan_card.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/select_items.h"

COMPONENT(LeagueBadge)
COMPONENT(BossBar)
COMPONENT(ShipRow)
COMPONENT(WarTabs)

void LeagueBadge::Show(const std::string& code, const std::string& tier) {
  const LeagueRow* league = LeagueRow::Of(code);
  sRank->SetPicture(league ? league->badge : "");
  // While starAlways is set, a tier other than these three counts as the first; without it such a
  // tier shows no star.
  bool isThird = tier == "III", isSecond = tier == "II", isFirst = tier == "I" || (starAlways && !isThird && !isSecond);
  const bool shown[] = {isSecond || isThird, isFirst || isThird, isSecond || isThird};
  for (size_t i = 0; i < std::size(shown) && i < listStar.size(); ++i) listStar[i]->SetActive(shown[i]);
}

void BossBar::Show(const WarRecord::Boss& boss) {
  sBoss->SetPicture(boss.Picture());
  ShowLeft(boss);
}

void BossBar::ShowLeft(const WarRecord::Boss& boss) {
  auto text = [this](int64_t number) { return grouped ? GameContext::FormatNumber(number) : std::to_string(number); };
  lDamageBoss->SetText(text(boss.Left()) + '/' + text(boss.hitPoints));
  sProgressBoss->SetFill(boss.ShareLeft());
}

void BossBar::ShowComing(const WarRecord::Boss& boss) {
  sBoss->SetPicture(boss.Picture());
  lDamageBoss->SetText("N/A");
  sProgressBoss->SetFill(1);
}

// Sets the alpha both ways, so a bar that is used again for a current round becomes opaque. The
// label with the hit points keeps its own.
void BossBar::SetPast(bool isPast) {
  for (const Ref<UISprite>& part : {sBoss, sProgressBoss}) part->SetAlpha(isPast ? 0.5f : 1);
}

// ---- ships

void ShipRow::ShowAll() {
  std::vector<int32_t> used, free, locked;
  for (CraftEntry ship : CraftEntry::All(Card::kAircraft)) {
    if (!ship.Exists()) continue;
    // A locked ship goes to the last group even if the war record has it as used.
    bool isUsed = WarRecord::IsUsed(ship.type());
    (!ship.IsUnlocked() ? locked : isUsed ? used : free).push_back(ship.type());
  }
  used.insert(used.end(), free.begin(), free.end());
  used.insert(used.end(), locked.begin(), locked.end());
  Fill(used);
}

void ShipRow::ShowUsed() {
  std::vector<int32_t> used;
  for (CraftEntry ship : CraftEntry::All(Card::kAircraft)) {
    if (ship.Exists() && ship.IsUnlocked() && WarRecord::IsUsed(ship.type())) used.push_back(ship.type());
  }
  Fill(used);
}

// The children already in the scene serve as slots, so the layout needs one for each ship. With 8
// slots and 5 ships, slots 5 to 7 are hidden.
void ShipRow::Fill(const std::vector<int32_t>& ships) {
  constexpr float kLocked = 0.27f;
  for (int i = 0; i < object().childCount(); ++i) {
    SceneObject& slot = *object().child(i);
    slot.SetActive(size_t(i) < ships.size());
    if (size_t(i) >= ships.size()) continue;
    CraftEntry ship(Card::kAircraft, ships[size_t(i)]);
    slot.Get<ItemAircraftAttemp>()->SetData(AircraftTypeEnum(ship.type()));
    Ref<UISprite> picture = slot.FindPart<UISprite>("ship");
    picture->SetPicture(ship.Picture());
    picture->SetAlpha(ship.IsUnlocked() ? 1 : kLocked);
    slot.FindBelow("used")->SetActive(ship.IsUnlocked() && WarRecord::IsUsed(ship.type()));
  }
  // Asked for after the loop, when the slots have their final visibility.
  Get<Grid>()->RepositionSoon();
}

// ---- tabs and rows

bool WarTabs::Select(int32_t tab) {
  constexpr Colour kGrey = Colour::Hex(0x93a7cf);
  if (tab == tab_) return false;
  // No click sounds for the first opening or after Reset, when tab_ is -1.
  if (tab_ >= 0) SoundManager::PlayClickButton();
  tab_ = tab;
  // Buttons and panels are matched by index, so there must be at least as many panels as buttons.
  for (int32_t i = 0; i < int32_t(buttons.size()); ++i) {
    const Ref<UISprite>& button = buttons[size_t(i)];
    const Ref<Label> words = button->object().FindPart<Label>("words");
    button->SetPicture(i == tab ? TAB_ACTIVE : TAB_DEACTIVE);
    words->SetColour(i == tab ? Colour() : kGrey);
    words->SetFontSize(i == tab ? 30 : 20);
    panels[size_t(i)]->SetActive(i == tab);
  }
  return true;
}

void ShowWarClan(SceneObject& row, int32_t avatar, const std::string& name, bool isOwn) {
  row.Get<UISprite>()->SetPicture(isOwn ? "ui_row_own" : "ui_row");
  row.FindPart<UISprite>("avatar")->SetPicture(ClanCard::EmblemOf(avatar));
  row.FindPart<Label>("name")->SetText(Label::Literal(name));
}
