/*
 * Turns a VIP level into lines for the player in two steps: the level gives a list of keys, and
 * each key gives a translated text in which one number or mark may be replaced. The two tables are
 * joined only by the spelling of the keys. A key that is added to a level therefore needs a row
 * among the texts as well, or the player reads the fallback line.
 */
#include "game/shop/vip/vip_benefits.h"

#include <map>

#include "engine/locale/texts.h"
#include "game/locale/script_localization.h"

namespace {

// The position is the level: the first row is level 1, the fifteenth is level 15, and a row put in
// between would shift all that follow. The popup lists the keys of a row in this order. The outer
// braces of a row are the struct, the inner ones its vector.
const RewardPopupVip kLevelBenefits[] = {
    {{"DROP_30_CHANGE_GOLD", "POWER_UP_PER_DAY", "HEART_PER_DAY"}},
    {{"LUCKY_WHEEL_FREE_PER_DAY", "REDUCE_5_GOLD_CHEST"}},
    {{"INCREASE_1_SKILL_ITEM_DAILY", "DROP_60_CHANGE_GOLD"}},
    {{"INCREASE_1_BACKUP_AIRCRAFT", "2DMG_PER_PLANES"}},
    {{"DROP_100_CHANGE_GOLD", "5DMG_PER_DRONES", "INCREASE_30_LOG_IN_REWARD"}},
    {{"REDUCE_1_COOLDOWN_DONATE", "5DMG_PER_PLANES", "INCREASE_1_SKILL_AIRCRAFT"}},
    {{"REDUCE_5_GEM_CHEST", "10DMG_PER_DRONES", "BRONZE_BACKGROUND_NAME"}},
    {{"ADD_1_POWER_UP_IN_GAME", "10DMG_PER_PLANES", "INCREASE_2_BACKUP_AIRCRAFT"}},
    {{"15DMG_PER_DRONES", "REDUCE_10_GOLD_CHEST"}},
    {{"X2_REWARDS_DAILY_TASK", "ADD_2_RUNE_LEVEL_COLLECTION", "SILVER_BACKGROUND_NAME"}},
    {{"INCREASE_1_WING_SKILL", "15DMG_PER_PLANES", "REDUCE_10_GEM_CHEST"}},
    {{"INCREASE_5_WING_DAMAGE", "INCREASE_30_TIME_CLAN_WAR_BOSS", "ADD_2_POWER_UP_IN_GAME"}},
    {{"20DMG_PER_DRONES", "20DMG_PER_PLANES", "REDUCE_2_COOLDOWN_DONATE"}},
    {{"INCREASE_10_WING_DAMAGE", "INCREASE_45_TIME_CLAN_WAR_BOSS", "30DMG_PER_DRONES"}},
    {{"GOLD_BACKGROUND_NAME", "INCREASE_60_TIME_CLAN_WAR_BOSS", "INCREASE_2_WING_SKILL"}},
};

// Several benefits share a text, in which a mark or a plain number is replaced.
struct BenefitText {
  // The term is kept instead of the finished text, because this table is built once while the text
  // is looked up at each call.
  const char* term;
  // Both stay empty in a row that gives only a term, and its text is then used unchanged.
  std::string replace, by;
};

// DROP_60_CHANGE_GOLD borrows the text for 50 percent and turns its "50" into "60", while
// REDUCE_5_GOLD_CHEST puts "5" in the place of the mark %{value}. A borrowed text works only as
// long as each translation writes the number in the same digits. ICON isn't a benefit: PopupVip
// asks for it to begin the last line of its list.
const std::map<std::string, BenefitText> kBenefitTexts = {
    {"LUCKY_WHEEL_FREE_PER_DAY", {ScriptTerms::popup_vip_1_spin_per_day}},
    {"HEART_PER_DAY", {ScriptTerms::popup_vip_1_life_per_day}},
    {"POWER_UP_PER_DAY", {ScriptTerms::popup_vip_1_power_up_per_day}},
    {"DROP_30_CHANGE_GOLD", {ScriptTerms::popup_vip_30_percent_drop_gold}},
    {"DROP_50_CHANGE_GOLD", {ScriptTerms::popup_vip_50_percent_drop_gold}},
    {"DROP_60_CHANGE_GOLD", {ScriptTerms::popup_vip_50_percent_drop_gold, "50", "60"}},
    {"DROP_100_CHANGE_GOLD", {ScriptTerms::popup_vip_100_percent_drop_gold}},
    {"2DMG_PER_PLANES", {ScriptTerms::popup_vip_2_percent_plane_damage}},
    {"5DMG_PER_PLANES", {ScriptTerms::popup_vip_5_percent_plane_damage}},
    {"10DMG_PER_PLANES", {ScriptTerms::popup_vip_10_percent_plane_damage}},
    {"15DMG_PER_PLANES", {ScriptTerms::popup_vip_10_percent_plane_damage, "10", "15"}},
    {"20DMG_PER_PLANES", {ScriptTerms::popup_vip_10_percent_plane_damage, "10", "20"}},
    {"5DMG_PER_DRONES", {ScriptTerms::popup_vip_20_percent_drone_damage, "20", "5"}},
    {"10DMG_PER_DRONES", {ScriptTerms::popup_vip_20_percent_drone_damage, "20", "10"}},
    {"15DMG_PER_DRONES", {ScriptTerms::popup_vip_20_percent_drone_damage, "20", "15"}},
    {"20DMG_PER_DRONES", {ScriptTerms::popup_vip_20_percent_drone_damage}},
    {"30DMG_PER_DRONES", {ScriptTerms::popup_vip_20_percent_drone_damage, "20", "30"}},
    {"X2_REWARDS_DAILY_TASK", {ScriptTerms::popup_vip_x2_reward_daily_task}},
    {"REDUCE_5_GOLD_CHEST", {ScriptTerms::msg_reduce_gold_chest, "%{value}", "5"}},
    {"REDUCE_10_GOLD_CHEST", {ScriptTerms::msg_reduce_gold_chest, "%{value}", "10"}},
    {"BRONZE_BACKGROUND_NAME", {ScriptTerms::msg_bronze_background_name}},
    {"INCREASE_1_BACKUP_AIRCRAFT", {ScriptTerms::msg_increase_backup_aircraft, "%{value}", "1"}},
    {"INCREASE_2_BACKUP_AIRCRAFT", {ScriptTerms::msg_increase_backup_aircraft, "%{value}", "2"}},
    {"INCREASE_30_LOG_IN_REWARD", {ScriptTerms::msg_increase_log_in_reward, "%{value}", "30"}},
    {"INCREASE_1_SKILL_ITEM_DAILY", {ScriptTerms::msg_increase_skill_item_daily, "%{value}", "1"}},
    {"INCREASE_1_SKILL_AIRCRAFT", {ScriptTerms::msg_increase_aircraft_skill, "%{value}", "1"}},
    {"REDUCE_5_GEM_CHEST", {ScriptTerms::msg_reduce_gem_chest, "%{value}", "5"}},
    {"REDUCE_10_GEM_CHEST", {ScriptTerms::msg_reduce_gem_chest, "%{value}", "10"}},
    {"ADD_1_POWER_UP_IN_GAME", {ScriptTerms::msg_add_power_up_in_game, "%{value}", "1"}},
    {"ADD_2_POWER_UP_IN_GAME", {ScriptTerms::msg_add_power_up_in_game, "%{value}", "2"}},
    {"SILVER_BACKGROUND_NAME", {ScriptTerms::msg_silver_background_name}},
    {"MAX_CLAN_REWARD", {ScriptTerms::msg_max_clan_reward}},
    {"ADD_2_RUNE_LEVEL_COLLECTION", {ScriptTerms::msg_add_rune_level_collection, "%{value}", "2"}},
    {"INCREASE_1_WING_SKILL", {ScriptTerms::msg_increase_wing_skill, "%{value}", "1"}},
    {"INCREASE_2_WING_SKILL", {ScriptTerms::msg_increase_wing_skill, "%{value}", "2"}},
    {"REDUCE_1_COOLDOWN_DONATE", {ScriptTerms::msg_reduce_cooldown_donate, "%{value}", "1"}},
    {"REDUCE_2_COOLDOWN_DONATE", {ScriptTerms::msg_reduce_cooldown_donate, "%{value}", "2"}},
    {"INCREASE_5_WING_DAMAGE", {ScriptTerms::msg_increase_wing_damage, "%{value}", "5"}},
    {"INCREASE_10_WING_DAMAGE", {ScriptTerms::msg_increase_wing_damage, "%{value}", "10"}},
    {"INCREASE_30_TIME_CLAN_WAR_BOSS", {ScriptTerms::msg_increase_time_clan_war_boss, "%{value}", "30"}},
    {"INCREASE_45_TIME_CLAN_WAR_BOSS", {ScriptTerms::msg_increase_time_clan_war_boss, "%{value}", "45"}},
    {"INCREASE_60_TIME_CLAN_WAR_BOSS", {ScriptTerms::msg_increase_time_clan_war_boss, "%{value}", "60"}},
    {"GOLD_BACKGROUND_NAME", {ScriptTerms::msg_gold_background_name}},
    {"ICON", {ScriptTerms::icon}},
};

}  // namespace

// The level is used as an index without a check, so it must lie within the table. PopupVip sees to
// that by limiting currentVip before it adds 1, which also means that VipBonusValue::listTarget
// may not have more levels than this table has rows. The reference stays valid, as the table is
// constant.
const RewardPopupVip& RewardPopupVip::OfLevel(int level) { return kLevelBenefits[level - 1]; }

std::string VipSystemDescription(const std::string& key) {
  auto found = kBenefitTexts.find(key);
  // An unknown key gives this fixed line in every language, not an error.
  if (found == kBenefitTexts.end()) return "Unknow Vip System Description";
  const BenefitText& row = found->second;
  std::string text = Texts::Get(row.term);
  // Only the first occurrence is replaced, and a text without it is returned as it stands. An
  // empty search string is found at position 0 and replaced by an empty one, which changes
  // nothing, so rows without a replacement need no case of their own.
  if (size_t at = text.find(row.replace); at != text.npos) text.replace(at, row.replace.size(), row.by);
  return text;
}
