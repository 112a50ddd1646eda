#pragma once
#include <cstdint>
#include <span>
#include <string>

// A kind of rune. The order is that of the armory.
struct RuneRow {
  const char *name, *colour;  // of its pictures
  const char *title, *description;
  bool isPercent;  // else its value is a count

  static std::span<const RuneRow> All();
  // Null for an unknown name.
  static const RuneRow* Of(const std::string& name);

  // "+2 lives", with the value between these marks.
  std::string Describe(int32_t value, const std::string& before = "", const std::string& after = "") const;
  std::string ItemPicture() const { return std::string("ClanWar_Item_Rune_") + colour; }
  std::string SetUpPicture() const { return std::string("ClanWar_Prepaire_Rune_") + colour; }
};

// A league of clans.
struct LeagueRow {
  const char *code, *title, *badge, *chest;

  static std::span<const LeagueRow> All();
  // Null for an unknown code.
  static const LeagueRow* Of(const std::string& code);
  // "Gold II". An unknown league shows its code.
  static std::string Name(const std::string& code, const std::string& tier);
};

// What a season brings in each tier of a league.
struct SeasonRow {
  int32_t gold, gem, chests;

  // Null for an unknown league or tier.
  static const SeasonRow* Of(const std::string& league, const std::string& tier);
};
