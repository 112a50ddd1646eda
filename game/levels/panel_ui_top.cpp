/*
 * Shows the level's counters and applies what the player picks up. OnFirstFrame chooses the parts
 * by game mode and starts a countdown where the mode has one; after that the setters are called as
 * things happen. Gold, gems and energy go to Purse, cards and event resources to VuroCacheGame,
 * while the score stays here and is raised as an event. The gold label follows Purse::OnChanged,
 * so it also shows changes made elsewhere.
 */
#include "game/levels/panel_ui_top.h"

#include <algorithm>
#include <cstdio>

#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/game_context.h"
#include "game/frame/mode_rules.h"
#include "game/frame/sound_manager.h"
#include "game/levels/waves/level_manager.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "game/state/vip_bonus_value.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PanelUITop)

using enum GameContext::ModeGamePlay;

static const std::string kWhy = FirebaseLogVexnor::DropIngame_Why, kWhere = "unknown";
static const std::string kResource = EnumText(EventItemType::Circuit_7_2019);

// This helper and the next two skip an empty reference, so a panel that lacks a part still works.
static void Show(Ref<Label> label, const std::string& text) {
  if (label) label->SetText(text);
}

static void Reveal(Ref<Label> label) {
  if (label) label->object().SetActive(true);
}

static void Hide(Ref<SceneObject> part) {
  if (part) part->SetActive(false);
}

// ---- the screen by mode

void PanelUITop::OnFirstFrame() {
  // Adding nothing still shows the score, tells the listeners, and in a clan war sets the damage
  // back to 0.
  SetTextScore(0);
  ShowGold();
  Purse::OnChanged.Add(this, [this](Purse::Currency, int32_t, int32_t) { ShowGold(); });
  Show(lnumGem, GameContext::FormatNumber(CacheGame::GetTotalGem()));
  VuroCacheGame::UpdateIsInEvent(kResource);
  bool tutorial = GameContext::inSceneTutorial();
  auto mode = GameContext::modeGamePlay;
  if ((mode == Campaign || mode == EndLess) && !tutorial && VuroCacheGame::IsInEvent(kResource)) {
    ShowResources();
  } else if (mode == Events) {
    ShowResources();
    Reveal(lTimeEvents);
    Start(CountDownEvent());
  } else if (mode == ClanWarBoss) {
    Reveal(lTimeClanWar);
    Start(CountDownClanWar(Interval::Minutes(5) + Interval::Seconds(VipBonusValue::timeBonusVip)));
  } else if (ModeRules::Now().isMatch) {
    Hide(objectUICampaign);
    if (objectButtonPause) objectButtonPause->SetLocalPosition({323, mode == PVP2vs2 ? -143.f : -122.f});
    PopupManager::Instance()->ShowUIPVPPopup();
  }
  if (!tutorial) return;
  Hide(lifePanel);
  Hide(objectButtonPause);
  if (lNumEventResources) Hide(&lNumEventResources->object());
}

void PanelUITop::ShowResources() {
  Reveal(lNumEventResources);
  SetTextResourcesEvents(0);
}

// An event level lasts 302 seconds at most.
Routine PanelUITop::CountDownEvent() {
  // timePlayLevel counts up while the label counts down: it begins at 302 s and changes colour
  // with 9 s left, when 293 seconds are over. At the limit the level manager's event reports a
  // game over.
  constexpr int kLimit = 302, kWarning = 293;
  for (; timePlayLevel < kLimit; ++timePlayLevel) {
    Show(lTimeEvents, std::to_string(kLimit - timePlayLevel) + " s");
    if (timePlayLevel == kWarning && lTimeEvents) lTimeEvents->SetColour(Colour::Hex(0xff5a6a));
    co_await Seconds(1);
  }
  Show(lTimeEvents, "0 s");
  if (auto level = LevelManagerCore::Instance()) level->OnGameStateChange(GameStateType::GameOver);
}

// Counts by the wall clock, because the fight goes on while the program sleeps. The server ends the fight.
Routine PanelUITop::CountDownClanWar(Interval left) {
  // The target is fixed once and the rest measured against it, so late wake-ups don't add up. With
  // 30 bonus seconds the label begins at 05:30. The loop ends when the rest turns negative, and
  // raises nothing.
  for (DateTime target = Calendar::Now() + left; left >= Interval(); left = target - Calendar::Now()) {
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d", left.minutes(), left.seconds());
    Show(lTimeClanWar, text);
    co_await RealSeconds(1);
  }
}

// ---- counts

void PanelUITop::SetTextLife(int numLife) {
  int places = ships ? ships->childCount() : 0;
  // With three icons, 2 lives show two of them and no number; 5 lives show one icon and the number
  // 5.
  bool fits = numLife <= places;
  for (int i = 0; i < places; ++i) ships->child(i)->SetActive(i < (fits ? numLife : 1));
  if (lnumLife) lnumLife->object().SetActive(!fits);
  Show(lnumLife, std::to_string(numLife));
  onLifeChange(numLife);
}

void PanelUITop::SetTextCoin(int numCoinAdd) {
  // A negative amount is spending: it changes the purse but not curCoin. Zero plays the sound and
  // leaves the purse alone.
  numCoinAdd < 0 ? SoundManager::SoundGetCoinBig() : SoundManager::SoundGetCoin(numCoinAdd);
  curCoin += std::max(numCoinAdd, 0);
  if (numCoinAdd) Purse::Add(Purse::Gold, numCoinAdd, kWhy, kWhere);
}

void PanelUITop::ShowGold() { Show(lnumCoin, GameContext::FormatNumber(CacheGame::GetTotalCoin())); }

void PanelUITop::SetTextGem(int numGemAdd) {
  SoundManager::SoundGetCoinSmall();
  curGem += std::max(numGemAdd, 0);
  Purse::Add(Purse::Gem, numGemAdd, kWhy, kWhere);
  // Read after Purse::Add, so that the label gets the new total; the listener in OnFirstFrame
  // refreshes only the gold.
  Show(lnumGem, GameContext::FormatNumber(CacheGame::GetTotalGem()));
}

void PanelUITop::SetTextScore(int numScoreAdd) {
  curScore += numScoreAdd;
  Show(lnumScore, GameContext::FormatNumber(curScore));
  if (GameContext::modeGamePlay == ClanWarBoss) CachePvp::damageAmount = curScore;
  onScoreChange(curScore);
}

// Event levels count all resources; campaign and endless levels only up to 250 a day.
void PanelUITop::SetTextResourcesEvents(int numResourcesAdd) {
  auto mode = GameContext::modeGamePlay;
  // Decided once, before either total changes, so in these two modes a pickup goes into both the
  // resources and the day's count, or into neither.
  bool daily = (mode == Campaign || mode == EndLess) && CacheGame::GetNumItemEvent() <= 250;
  if (mode == Events || daily) VuroCacheGame::AddRemoveEventResources(kResource, numResourcesAdd, true);
  if (mode == Events) numResourcesBonusEvent += numResourcesAdd;
  if (daily) CacheGame::SetNumItemEvent(CacheGame::GetNumItemEvent() + numResourcesAdd);
  Show(lNumEventResources, GameContext::FormatNumber(VuroCacheGame::GetEventAccumulatedResources(kResource)));
}

// ---- notices

void PanelUITop::SetUiAddAircraftCard(AircraftTypeEnum type) {
  VuroCacheGame::SetSpaceShipCards(type, VuroCacheGame::GetSpaceShipCards(type) + 1, FirebaseLogVexnor::Mission_why, "",
                                   NameOf(type));
  ShowCard("card_A" + std::to_string(int(type)));
}

void PanelUITop::SetUiAddWingCard(WingTypeEnum type) {
  VuroCacheGame::SetWingCards(type, VuroCacheGame::GetWingCards(type) + 1, FirebaseLogVexnor::Mission_why, "",
                              NameOf(type));
  ShowCard("card_W" + std::to_string(int(type)));
}

void PanelUITop::ShowCard(const std::string& picture) {
  // The card has been saved by now, so without this part only the notice is lost.
  if (!panelUiAddResources) return;
  sPlaneAddResources->SetPicture(picture);
  panelUiAddResources->SetActive(true);
  // Stops the earlier timer. Otherwise a second card, 1 second after the first, would vanish after
  // 0.5 seconds instead of 1.5.
  hideCard_.Stop();
  hideCard_ = ExtensionMethods::Delay(*this, 1.5f, [this] { panelUiAddResources->SetActive(false); });
}

void PanelUITop::SetUiAddEnergy() {
  Purse::Add(Purse::Energy, 1, kWhy, kWhere);
  if (!panelUiAddEnergy) return;
  panelUiAddEnergy->SetActive(true);
  hideEnergy_.Stop();
  hideEnergy_ = ExtensionMethods::Delay(*this, 1, [this] { panelUiAddEnergy->SetActive(false); });
}
