/*
 * Fills and colours two separate bars: a plain one for a boss's whole health, and a layered one
 * for a clan war. Callers pass the current health with each change; only the layered bar remembers
 * anything, namely the last layer number and the step of its colours.
 */
#include "game/levels/panel_boss_healbar.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "game/frame/mode_rules.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"

COMPONENT(PanelBossHealbar)

static const Colour kLayers[] = {Colour::Hex(0xead151), Colour::Hex(0xa709ff), Colour::Hex(0x1e8dcd),
                                 Colour::Hex(0x1ebe1a)};
static const Colour colorEnd = Colour::Hex(0xc1141d);

static std::string Percent(int share) { return std::to_string(share) + "%"; }

void PanelBossHealbar::OnFirstFrame() {
  if (ModeRules::Now().isMatch) bgHealbar_Border->SetLocalPosition({0, -111});
}

// ---- one bar

void PanelBossHealbar::ShowBossHealbar(int maxHpBoss) {
  ChangeBossHealbar(maxHpBoss, maxHpBoss);
  bgHealbar_Border->SetActive(true);
}

void PanelBossHealbar::ChangeBossHealbar(int currHPBoss, int maxHPBoss) {
  float share = maxHPBoss > 0 ? std::max(0.f, float(currHPBoss) / float(maxHPBoss)) : 0;
  bgHealbar_Filled->SetFill(share);
  // Rounded up, so that a boss with little health left doesn't show 0%: 1 of 1000 hit points is
  // 0.1, shown as 1%.
  lPercent->SetText(Percent(int(std::ceil(share * 100))));
}

void PanelBossHealbar::HideBossHealbar() {
  bgHealbar_Border->SetActive(false);
  HideTimer();
}

void PanelBossHealbar::ShowTimer(float seconds) {
  // The stream leaves out needless zeros: 30 stays "30", where std::to_string would give
  // "30.000000".
  std::ostringstream shortest;
  shortest << seconds;
  lTimerBossEvent->object().SetActive(true);
  lTimerBossEvent->SetText(Filled(ScriptLocalization::boss_time(), "time", shortest.str()));
}

// ---- layers

void PanelBossHealbar::ShowLayer(int64_t currHPBoss, int64_t maxHPBoss, int percentHP) {
  double share = maxHPBoss > 0 ? double(currHPBoss) / double(maxHPBoss) : 0;
  bgHealbar_FilledClanWar->SetFill(float(std::max(0., share)));
  lPercentHP->SetText(Percent(percentHP));
}

// The top layer has the colour of this step, the one below it the next.
void PanelBossHealbar::Paint(int number, int step) {
  lNumber->SetText("x" + std::to_string(number));
  // Number 0 is the last layer, with its own colour and nothing visible beneath. The step may be 2
  // at most, because step + 1 must stay within the four colours.
  bgHealbar_FilledClanWar->SetColour(number ? kLayers[step] : colorEnd);
  bgHealbar_FilledClanWarTemp->SetColour(number ? kLayers[step + 1] : Colour{0, 0, 0, 0});
}

void PanelBossHealbar::ShowBossHealbarClanWar(int64_t currHPBoss, int64_t maxHPBoss, int number, int percentHP) {
  ShowLayer(currHPBoss, maxHPBoss, percentHP);
  Paint(number, 0);
  bgHealbar_BorderClanWar->SetActive(true);
}

void PanelBossHealbar::ChangeBossHealbarClanWar(int64_t currHPBoss, int64_t maxHPBoss, int number, int percentHP) {
  ShowLayer(currHPBoss, maxHPBoss, percentHP);
  if (number == numberOld) return;
  numberOld = number;
  // The numbers 9, 8, 7, 6 give the counts 1, 2, 3, 1 and so the steps 0, 1, 2, 0. The first
  // change starts at step 0, the one ShowBossHealbarClanWar has painted.
  if (number) count = count % 3 + 1;
  Paint(number, number ? count - 1 : 0);
}

void PanelBossHealbar::HideBossHealbarClanWar() { bgHealbar_BorderClanWar->SetActive(false); }
