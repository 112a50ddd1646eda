#include "game/clan_war/popup_select_level.h"

#include "engine/object/messages.h"
#include "game/clan_war/war_tables.h"
#include "game/clans/answers.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/save_together.h"

COMPONENT(PopupSelectLevel)

namespace {

// The answer that either start awaits: as long as one is under way, no other one is sent.
struct StartOfFight;
bool IsStarting() { return bool(OrderOf<StartOfFight>::waiting); }

}  // namespace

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

// The set-up of a day that is over closes, unless the server has still to answer whether the fight may start.
void PopupSelectLevel::OnGetInfo() {
  if (day_ != WarDay()) {
    if (!IsStarting()) PopupManager::Instance()->HideSelectLevelClanWarPopup();
    return;
  }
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
  CachePvp::airCraftChoose = aircraft;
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
  if (LoadingSceneManager::Instance()->loadingOpened || IsStarting()) return;
  Start(WarRecord::IsWarDay() ? StartBoss() : StartLevel());
}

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
                                   {Reply::AIRCRAFT_USED, Term::msg_error_aircraft_used}};
  const CSClanWarStartCollectionLevel request{.level = CachePvp::levelChoose, .airCraft = aircraft};
  auto loading = ShowLoading();
  auto enter = [request](const Reply&) { EnterLevel(request.level, request.airCraft); };
  auto reply = co_await Order<Reply, StartOfFight>(request, enter);
  if (reply && RefusedFor(*reply, kRefusals, kShortToast)) OnGetInfo();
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
  const std::string rune = ChosenRune();
  CachePvp::SetUseRune(rune);
  auto loading = ShowLoading();
  auto reply = co_await Order<Reply, StartOfFight>(CSClanWarStartKillBoss{.rune = rune, .airCraft = aircraft},
                                                   [](const Reply&) { EnterBoss(); });
  if (reply && Refused(*reply, kRefusals, kShortToast)) OnGetInfo();
}

Ref<PopupSelectLevel> PopupSelectLevel::Open() {
  PopupManager& popups = *PopupManager::Instance();
  if (!popups.IsSelectLevelClanWarPopupActive()) return {};
  return popups.FindPopup<PopupSelectLevel>("select_level_clan_war");
}

// The marked items leave the stock only now. A new day may have chosen another level since the player asked.
void PopupSelectLevel::EnterLevel(int32_t level, int32_t ship) {
  constexpr const char* kScenes[] = {"LevelCollectionLv60", "LevelCollectionLv120", "LevelCollectionLv180"};
  if (!Open() || level < 1 || level > int32_t(std::size(kScenes))) return;
  CachePvp::levelChoose = level;
  CachePvp::airCraftChoose = ship;
  SaveTogether(PreLevelItem::SpendChosen);
  Enter(GameContext::ModeGamePlay::ClanWarCollection, kScenes[level - 1]);
}

// A boss is fought without items, so marked ones stay in the stock.
void PopupSelectLevel::EnterBoss() {
  const std::string scene = WarRecord::BossNow().Scene();
  if (!Open() || scene.empty()) return;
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
