#include "game/hangar/skill_info_description.h"

#include "engine/locale/texts.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/state/hangar_value.h"

namespace {

// By the skill's number, from 1.
constexpr const char* kSkillTerms[HangarValue::kSkills] = {
    ScriptTerms::info_skill_1_upgrade_module,   ScriptTerms::info_skill_2_heavy_shell,
    ScriptTerms::info_skill_3_extra_power,      ScriptTerms::info_skill_4_fast_bullet,
    ScriptTerms::info_skill_5_speed_fire,       ScriptTerms::info_skill_6_mystic_power,
    ScriptTerms::info_skill_7_life_surge,       ScriptTerms::info_skill_8_big_cargo,
    ScriptTerms::info_skill_9_open_fire,        ScriptTerms::info_skill_10_fire_ball,
    ScriptTerms::info_skill_11_fury_blade,      ScriptTerms::info_skill_12_phoenix_rise,
    ScriptTerms::info_skill_13_x_laser,         ScriptTerms::info_skill_14_double_riffle,
    ScriptTerms::info_skill_15_heavy_missle,    ScriptTerms::info_skill_16_laser_strike,
    ScriptTerms::info_skill_17_sonic_wave,      ScriptTerms::info_skill_18_x_galting,
    ScriptTerms::info_skill_19_rain_of_bomb,    ScriptTerms::info_skill_20_splash_shot,
    ScriptTerms::info_skill_21_ice_storm,       ScriptTerms::info_skill_22_ice_missile,
    ScriptTerms::info_skill_23_judgement,       ScriptTerms::info_skill_24_atonement,
    ScriptTerms::info_skill_25_magic_module,    ScriptTerms::info_skill_26_overgrowth_force,
    ScriptTerms::info_skill_27_power_unlock,    ScriptTerms::info_skill_28_huge_cargo,
    ScriptTerms::info_skill_29_skywrath_blade,  ScriptTerms::info_skill_30_ultra_shell,
    ScriptTerms::info_skill_31_lightning_storm, ScriptTerms::info_skill_32_lightning_strike,
    ScriptTerms::info_skill_33_ultimate_shield, ScriptTerms::info_skill_34_gold_surge,
    ScriptTerms::info_skill_35_score_boost,     ScriptTerms::info_skill_36_fast_cooldown,
    ScriptTerms::info_skill_37_overcharged,     ScriptTerms::info_skill_38_support_fire,
    ScriptTerms::info_skill_39_revenge,         ScriptTerms::info_skill_40_supply_power,
    ScriptTerms::info_skill_41_hidden_power,    ScriptTerms::info_skill_42_true_blade,
};

// A skill with the amounts that its text names.
struct DescribedSkill {
  int32_t skill;
  const char *percent = "", *seconds = "";
};

constexpr DescribedSkill Percent(int32_t skill, const char* percent) { return {skill, percent}; }
constexpr DescribedSkill Timed(int32_t skill, const char* seconds) { return {skill, "", seconds}; }
constexpr DescribedSkill kOverCharge{37, "30", "5"}, kRevenge{39, "20", "5"};

// The skills of ranks C to SSS. A text that names the active skill means that of rank C, and the second gun is that of
// rank S. Lives and uses of a skill always come one at a time.
const struct {
  CraftEntry craft;
  DescribedSkill skills[6];
} kDescribedSkills[] = {
    // clang-format off
    {AircraftTypeEnum::BataFD,      {{9},  Timed(1, "1"),    Percent(2, "15"), {14}, {7},              {8}}},
    {AircraftTypeEnum::SkyWraith,   {{10}, Timed(1, "1"),    Percent(2, "15"), {15}, Timed(6, "3"),    {8}}},
    {AircraftTypeEnum::FuryOfAres,  {{11}, Timed(1, "1"),    {7},              {16}, Percent(2, "20"), {8}}},
    {AircraftTypeEnum::MacBird,     {{12}, Timed(1, "1"),    {7},              {17}, Timed(6, "4"),    {8}}},
    {AircraftTypeEnum::TwilightX,   {{13}, Timed(1, "1"),    {7},              {18}, Percent(2, "30"), {8}}},
    {AircraftTypeEnum::StarBomb,    {{19}, {7},              Timed(6, "3"),    {20}, Percent(2, "25"), {8}}},
    {AircraftTypeEnum::IceShard,    {{21}, Percent(2, "15"), {7},              {22}, Timed(6, "4"),    {8}}},
    {AircraftTypeEnum::ThunderBolt, {{31}, {7},              Percent(2, "20"), {32}, Percent(3, "20"), {8}}},

    {WingmanTypeEnum::GatlingGun,
     {kOverCharge, Percent(40, "5"),  Percent(38, "10"), Percent(40, "5"),  Percent(34, "5"),   kRevenge}},
    {WingmanTypeEnum::AutoGatlingGun,
     {kOverCharge, Percent(38, "8"),  Percent(30, "7"),  Percent(38, "8"),  Timed(36, "2.5"),   kRevenge}},
    {WingmanTypeEnum::Lazer,
     {kOverCharge, Percent(41, "2"),  Percent(38, "10"), Percent(41, "3"),  Percent(35, "1.5"), kRevenge}},
    {WingmanTypeEnum::DoubleGalting,
     {kOverCharge, Percent(38, "8"),  Percent(40, "7"),  Percent(38, "8"),  Percent(34, "5"),   kRevenge}},
    {WingmanTypeEnum::HomingMissile,
     {kOverCharge, Percent(30, "5"),  Percent(38, "10"), Percent(30, "5"),  Timed(36, "2.5"),   kRevenge}},
    {WingmanTypeEnum::Splasher,
     {kOverCharge, Percent(38, "8"),  Percent(41, "5"),  Percent(38, "8"),  Percent(35, "1.5"), kRevenge}},
    {WingmanTypeEnum::LightningBlade,
     {kOverCharge, Percent(38, "10"), Percent(41, "5"),  Percent(42, "60"), Percent(30, "8"),   kRevenge}},

    {WingTypeEnum::WingOfJustice,    {{23}, Timed(25, "2"), {7},           {26}, Percent(27, "20"), {26}}},
    {WingTypeEnum::WingOfRedemption, {{24}, {7},            {28},          {26}, Percent(27, "20"), {7}}},
    {WingTypeEnum::WingOfResolution, {{29}, {7},            Timed(1, "3"), {26}, Percent(27, "20"), Percent(30, "15")}},
    // clang-format on
};

}  // namespace

std::string SkillInfoDescription::Of(CraftEntry craft, Rank rank) {
  if (craft.kind() != Card::kAircraft && craft.type() == 0) return "None";
  for (const auto& row : kDescribedSkills) {
    if (row.craft != craft || rank < Rank::C || rank > Rank::SSS) continue;
    auto at = [&](Rank each) { return row.skills[int(each) - 1]; };
    std::string text = Texts::Get(kSkillTerms[at(rank).skill - 1]);
    text = ReplacePercent(ReplaceSecond(text, at(rank).seconds), at(rank).percent);
    text = ReplaceExtraGun(ReplaceActiveSkill(text, at(Rank::C).skill), at(Rank::S).skill);
    return ReplaceSkillNumber(ReplaceLife(text, "1"), 1);
  }
  return "unknown";
}

std::string SkillInfoDescription::ReplaceSecond(Text str, Text second) { return Filled(str, "second_number", second); }
std::string SkillInfoDescription::ReplacePercent(Text str, Text percent) {
  return Filled(str, "percent_number", percent);
}
std::string SkillInfoDescription::ReplaceLife(Text str, Text life) { return Filled(str, "life_number", life); }
std::string SkillInfoDescription::ReplaceSkillNumber(Text str, int32_t number) {
  return Filled(str, "skill_number", std::to_string(number));
}
std::string SkillInfoDescription::ReplaceActiveSkill(Text str, int32_t index) {
  return Filled(str, "active_skill", HangarValue::SkillNames(index));
}
std::string SkillInfoDescription::ReplaceExtraGun(Text str, int32_t index) {
  return Filled(str, "extra_gun", HangarValue::SkillNames(index));
}
