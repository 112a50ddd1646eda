#include "game/clan_war/war_tables.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "engine/ui/label.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"

std::span<const RuneRow> RuneRow::All() {
  using Term = ScriptTerms;
  static constexpr RuneRow kRunes[] = {
      {"might", "Purple", Term::title_might_rune, Term::msg_might_rune, true},
      {"dimension", "Blue", Term::title_dimension_rune, Term::msg_dimension_rune, true},
      {"reality", "Red", Term::title_reality_rune, Term::msg_reality_rune, false},
      {"intelligent", "Yellow", Term::title_intelligent_rune, Term::msg_intelligent_rune, true},
      {"eternal", "Green", Term::title_eternal_rune, Term::msg_eternal_rune, false},
      {"spirit", "Orange", Term::title_spirit_rune, Term::msg_spirit_rune, false}};
  return kRunes;
}

const RuneRow* RuneRow::Of(const std::string& name) {
  auto found = std::ranges::find(All(), name, &RuneRow::name);
  return found == All().end() ? nullptr : &*found;
}

std::string RuneRow::Describe(int32_t value, const std::string& before, const std::string& after) const {
  return Filled(Texts::Get(description), "value", before + std::to_string(value) + (isPercent ? "%" : "") + after);
}

std::span<const LeagueRow> LeagueRow::All() {
  using Term = ScriptTerms;
  static constexpr LeagueRow kLeagues[] = {
      {"BRONZE", Term::rank_pvp_bronze, "ClanWar_Rank_Bronze_0", "item_goldchest"},
      {"SILVER", Term::rank_pvp_silver, "ClanWar_Rank_Sliver_0", "item_goldchest"},
      {"GOLD", Term::rank_pvp_gold, "ClanWar_Rank_Gold_0", "item_diamonchest"},
      {"LEGEND", Term::rank_pvp_legend, "ClanWar_Rank_Legend_0", "item_diamonchest"}};
  return kLeagues;
}

const LeagueRow* LeagueRow::Of(const std::string& code) {
  auto found = std::ranges::find(All(), code, &LeagueRow::code);
  return found == All().end() ? nullptr : &*found;
}

std::string LeagueRow::Name(const std::string& code, const std::string& tier) {
  const LeagueRow* row = Of(code);
  return (row ? Texts::Get(row->title) : Label::Literal(code)) + ' ' + Label::Literal(tier);
}

const SeasonRow* SeasonRow::Of(const std::string& league, const std::string& tier) {
  static constexpr SeasonRow kSeasons[][3] = {{{17500, 50, 1}, {19000, 55, 2}, {20000, 60, 3}},
                                              {{23000, 70, 4}, {25000, 75, 5}, {27000, 80, 6}},
                                              {{30500, 95, 5}, {33500, 100, 6}, {36000, 110, 7}},
                                              {{38000, 120, 8}, {41500, 130, 9}, {45000, 140, 10}}};
  constexpr std::string_view kTiers[] = {"I", "II", "III"};
  const LeagueRow* row = LeagueRow::Of(league);
  auto place = std::ranges::find(kTiers, tier);
  if (!row || place == std::end(kTiers)) return nullptr;
  return &kSeasons[row - LeagueRow::All().data()][place - kTiers];
}
