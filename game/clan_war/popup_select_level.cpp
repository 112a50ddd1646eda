#include "game/clan_war/popup_select_level.h"

#include "engine/object/messages.h"
#include "game/clan_war/war_tables.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/save_together.h"

COMPONENT(PopupSelectLevel)

void PopupSelectLevel::OnEnabled() {
  using namespace EventName::ClanWar;
  day_ = {};
  labelNotifiClickItem->object().SetActive(false);
  aircraft = CacheGame::GetSpaceShipUserSelected();
  loadout->ShowPanel();
  OnGetInfo();
  Messages::Listen(ClanWarGetInfo, WhileEnabled(this), &PopupSelectLevel::OnGetInfo);
  auto takeEquipped = [this] {
    aircraft = CacheGame::GetSpaceShipUserSelected();
    ShowShip();
  };
  Messages::Listen(ClanWarChooseAirCraft, WhileEnabled(this), takeEquipped);
  // A ship that was unlocked or bought is equipped, too.
  Messages::Listen(EventName::OnSelectDeviceItemChange, WhileEnabled(this), takeEquipped);
}

// The set-up of a day that is over closes.
void PopupSelectLevel::OnGetInfo() {
  if (day_ != WarDay()) return PopupManager::Instance()->HideSelectLevelClanWarPopup();
  const bool isWar = WarRecord::IsWarDay();
  panelCollection->SetActive(!isWar);
  panelWarDay->SetActive(isWar);
  title->SetTerm(isWar ? ScriptTerms::title_war_day : ScriptTerms::title_collection_day);
  ships->ShowAll();
  isWar ? ShowRunes() : ShowItems();
  ShowShip();
}

// A ship fights once.
void PopupSelectLevel::ShowShip() {
  const bool isUsed = WarRecord::IsUsed(aircraft);
  const bool canStart = !WarRecord::IsWarDay() || !WarRecord::BossNow().Scene().empty();
  warning->object().SetActive(isUsed);
  buttonStart->SetActive(!isUsed && canStart);
}

// ---- what the player takes along

void PopupSelectLevel::ShowItems() {
  for (size_t i = 0; const PreLevelItem& item : PreLevelItem::All()) {
    item.DropIfMissing();
    items[i++]->Show(item);
  }
}

void PopupSelectLevel::UseItem(int32_t index) {
  SoundManager::PlayClickButton();
  const PreLevelItem& item = PreLevelItem::All().at(size_t(index));
  item.Toggle();
  items[size_t(index)]->Show(item);
  if (item.IsOwned() && !item.IsChosen()) return hideHint_.Stop();
  ShowNotifiClickUseItem(item.Hint());
}

void PopupSelectLevel::ShowRunes() {
  const std::vector<RuneInfo>& owned = CurrentClanWar().runes;
  if (ChosenRune().empty()) usedRune_ = -1;
  for (size_t i = 0; i < runes.size(); ++i) {
    SceneObject& cell = *runes[i];
    cell.SetActive(i < owned.size());
    if (i >= owned.size()) continue;
    const bool isChosen = int32_t(i) == usedRune_, isOwned = owned[i].amount > 0;
    const RuneRow* rune = RuneRow::Of(owned[i].name);
    cell.Get<UISprite>()->SetPicture(isChosen ? "Btn_powerup_Used" : isOwned ? "ui_cell_owned" : "Btn_powerup_Use_0");
    cell.FindPart<UISprite>("picture")->SetPicture((rune ? *rune : RuneRow::All()[0]).SetUpPicture());
    cell.FindPart<UISprite>("picture")->SetAlpha(isOwned ? 1 : 0.45f);
    cell.FindPart<Label>("count")->SetText(std::to_string(owned[i].amount - isChosen));
    cell.FindBelow("tick")->SetActive(isChosen);
  }
}

std::string PopupSelectLevel::ChosenRune() const {
  const std::vector<RuneInfo>& owned = CurrentClanWar().runes;
  const bool isThere = usedRune_ >= 0 && size_t(usedRune_) < owned.size() && owned[size_t(usedRune_)].amount > 0;
  return isThere ? owned[size_t(usedRune_)].name : "";
}

void PopupSelectLevel::UseRune(int32_t index) {
  const std::vector<RuneInfo>& owned = CurrentClanWar().runes;
  if (index < 0 || size_t(index) >= owned.size()) return;
  SoundManager::PlayClickButton();
  const RuneInfo& info = owned[size_t(index)];
  if (info.amount < 1) return ShowNotifiClickUseItem(ScriptLocalization::notifi_not_enough_resources());
  usedRune_ = usedRune_ == index ? -1 : index;
  ShowRunes();
  if (usedRune_ != index) return hideHint_.Stop();
  const RuneRow* rune = RuneRow::Of(info.name);
  const ClanWarRuneConfig* config = CurrentClanWar().dictionaryClanWarRuneConfig(info.name);
  if (rune && config) ShowNotifiClickUseItem(rune->Describe(config->value));
}

void PopupSelectLevel::ShowNotifiClickUseItem(const std::string& text) {
  constexpr float kSeconds = 1.6f;
  labelNotifiClickItem->SetText(text);
  labelNotifiClickItem->object().SetActive(true);
  hideHint_.Stop();
  hideHint_ = ExtensionMethods::Delay(*this, kSeconds, [this] { labelNotifiClickItem->object().SetActive(false); });
}

// ---- starting

void PopupSelectLevel::ButtonStart() {
  SoundManager::PlayClickButton();
  if (!LoadingSceneManager::Instance()->loadingOpened) Start(WarRecord::IsWarDay() ? StartBoss() : StartLevel());
}

// The two kinds of start wait for each other.
constexpr const char* kStartOfFight = "start of a fight in the clan war";

Routine PopupSelectLevel::StartLevel() {
  using Reply = SCClanWarStartCollectionLevel;
  using Term = ScriptTerms;
  constexpr Refusal kRefusals[] = {{Reply::SEASON_NOT_GOING_ON, Term::msg_error_season_not_going},
                                   {Reply::CLAN_NOT_JOINED, Term::msg_error_clan_not_joined},
                                   {Reply::WEEK_NOT_GOING_ON, Term::msg_error_week_not_going_on},
                                   {Reply::PHASE_END, Term::msg_error_phase_end},
                                   {Reply::MEMBER_NOT_JOINED, Term::msg_error_member_not_joined},
                                   {Reply::MEMBER_LEAVE_OR_KICK_BY_MASTER, Term::msg_error_member_leave_or_kick},
                                   {Reply::LEVEL_COMPLETE, Term::msg_error_level_complete},
                                   {Reply::AIRCRAFT_USED, Term::msg_error_aircraft_used},
                                   kNoOther};
  const CSClanWarStartCollectionLevel request{.level = CachePvp::levelChoose, .airCraft = aircraft};
  auto enter = [request](const Reply&) { KeepRunning(EnterLevel(request.level, request.airCraft)); };
  auto loading = ShowLoading();
  if (co_await Order(request, enter, kRefusals, kShortToast).OfKind(kStartOfFight) == Decision::No) OnGetInfo();
}

Routine PopupSelectLevel::StartBoss() {
  using Reply = SCClanWarStartKillBoss;
  using Term = ScriptTerms;
  constexpr Refusal kRefusals[] = {{Reply::SEASON_NOT_GOING_ON, Term::msg_error_season_not_going},
                                   {Reply::CLAN_NOT_JOINED, Term::msg_error_clan_not_joined},
                                   {Reply::WEEK_NOT_GOING_ON, Term::msg_error_week_not_going_on},
                                   {Reply::PHASE_NOT_GOING_ON, Term::msg_error_phase_not_going_on},
                                   {Reply::MEMBER_NOT_JOINED, Term::msg_error_member_not_joined},
                                   {Reply::MEMBER_LEAVE_OR_KICK_BY_MASTER, Term::msg_error_member_leave_or_kick},
                                   {Reply::WAIT_FOR_NEXT_ROUND, Term::msg_error_wait_for_next_round},
                                   {Reply::BOSS_DIED, Term::msg_error_boss_died},
                                   {Reply::NOT_ENOUGH_RUNE, Term::msg_error_not_enough_rune}};
  const CSClanWarStartKillBoss request{.rune = ChosenRune(), .airCraft = aircraft};
  // An answer may have been held back by a lost line, with which the server has ended the fight. The level then says so
  // and leads to the end scene, which pays.
  auto enter = [request, scene = WarRecord::BossNow().Scene()](const Reply&) {
    KeepRunning(EnterBoss(scene, request.airCraft, request.rune));
  };
  auto loading = ShowLoading();
  if (co_await Order(request, enter, kRefusals, kShortToast).OfKind(kStartOfFight) == Decision::No) OnGetInfo();
}

// The server counts the fight from its answer on, so it begins as soon as the player is in a menu.
static Until InMenu() {
  return Until([] { return PopupManager::IsMenuScene() && !LoadingSceneManager::Instance()->loadingOpened; });
}

// The marked items leave the stock only now. A new day may have chosen another level since the player asked.
Routine PopupSelectLevel::EnterLevel(int32_t level, int32_t ship) {
  constexpr const char* kScenes[] = {"LevelCollectionLv60", "LevelCollectionLv120", "LevelCollectionLv180"};
  if (level < 1 || level > int32_t(std::size(kScenes))) co_return;
  co_await Until([] { return CachePvp::isConnectServer; });  // without it the level would end at once
  co_await InMenu();
  CachePvp::levelChoose = level;
  CachePvp::airCraftChoose = ship;
  SaveTogether(PreLevelItem::SpendChosen);
  Enter(GameContext::ModeGamePlay::ClanWarCollection, kScenes[level - 1]);
}

// A boss is fought without items, so marked ones stay in the stock.
Routine PopupSelectLevel::EnterBoss(std::string scene, int32_t ship, std::string rune) {
  if (scene.empty()) co_return;
  co_await InMenu();
  CachePvp::airCraftChoose = ship;
  CachePvp::SetUseRune(rune);
  for (const PreLevelItem& item : PreLevelItem::All()) *item.flag = 0;
  Enter(GameContext::ModeGamePlay::ClanWarBoss, scene);
}

void PopupSelectLevel::Enter(GameContext::ModeGamePlay mode, const std::string& scene) {
  PopupManager::Instance()->goToClanWar = true;
  GameContext::modeGamePlay = mode;
  LoadingSceneManager::Instance()->LoadSceneHomeUI(scene);
}

void PopupSelectLevel::ButtonBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideSelectLevelClanWarPopup();
}
