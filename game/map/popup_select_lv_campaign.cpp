#include "game/map/popup_select_lv_campaign.h"

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/workshop.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/toast.h"
#include "game/results/level_result.h"
#include "game/state/cache_game.h"
#include "game/state/save_together.h"
#include "game/state/sheets.h"
#include "game/state/today.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupSelectLvCampaign)

using enum GameContext::ModeGamePlay;

// ---- opening

void PopupManagerPelar::ShowSelectLevelPopup() { Open<PopupSelectLvCampaign>("POPUP_SELECT_LEVEL")->SetPopupOpen(); }

void PopupSelectLvCampaign::OpenFor(int32_t level, GameContext::LevelCampaignMode kind) {
  CacheGame::SetCurrentLevel(level);
  GameContext::modeGamePlay = Campaign;
  GameContext::levelCampaignMode = kind;
  PopupManagerPelar::Instance()->ShowSelectLevelPopup();
}

void PopupSelectLvCampaign::OnEnabled() {
  SetDataItemStart();
  showFx();
  Messages::Listen(EventName::OnRewardSuccessed, WhileEnabled(this), [this](int32_t, int32_t) { SetDataItemStart(); });
}

void PopupSelectLvCampaign::OnDisabled() {
  HideItemHint();
  panelSelectDeviceHandler->object().SetActive(false);
}

// A new player is pointed at Play, and for the next three levels at a ship upgrade that they can afford.
void PopupSelectLvCampaign::showFx() {
  int32_t highest = CacheGame::GetMaxLevel3Difficult();
  bool upgrade = highest >= 2 && highest <= 4 && Workshop::CanUpgrade(CraftEntry::Equipped(Card::kAircraft));
  fxTutorialStart->SetActive(highest == 1);
  fxTutorialAircraft->SetActive(upgrade && !GameContext::IsExtraLevel());
}

// ---- the layout of each mode

void PopupSelectLvCampaign::SetPopupOpen() {
  auto mode = GameContext::modeGamePlay;
  PlayedLevel level = PlayedLevel::Now();
  lNumLevel->SetText(level.Title());
  panelCampaign->SetActive(mode == Campaign);
  panelEndless->SetActive(mode == EndLess);
  panelEvent->SetActive(mode == Events);
  panelFirstRewardsLevel->SetActive(false);  // it reads its level when it is activated
  panelFirstRewardsLevel->SetActive(mode == Campaign && level.difficulty == GameContext::DIFFICULT_NOMAL);
  panelExLevelRequire->object().SetActive(false);
  if (mode == Campaign) SetNumStar();
  if (mode == EndLess) ShowEndless();
  if (mode == Events) ShowEvent();

  bool playable = mode != Campaign || !level.IsExtra() || CheckExtraLevel();
  btnStartCampaign->SetActive(playable && mode != Events);
  btnStartEvent->SetActive(mode == Events);
  btnLocked->SetActive(!playable);
  panelSelectDeviceHandler->object().SetActive(false);
  if (playable) panelSelectDeviceHandler->ShowPanel();
  StackRows();
}

void PopupSelectLvCampaign::SetNumStar() {
  PlayedLevel level = PlayedLevel::Now();
  const std::array earned = level.Stars();
  const std::array conditions{lGetStar1, lGetStar2, lGetStar3};
  level.ShowStars({sStar1, sStar2, sStar3});
  for (size_t i = 0; i < earned.size(); ++i) conditions[i]->SetColour(earned[i] ? Colour() : colorTextStarHide);
}

// Saves which ship flies this extra level. Returns whether the player has it at the rank asked for, and shows the
// requirement if not.
bool PopupSelectLvCampaign::CheckExtraLevel() {
  const auto& asked = ExtraLevelRequirementSheet::Get(CacheGame::GetCurrentLevel());
  CacheGame::SetSpaceShipUserSelectedExtraLevel(asked.aircraft_index);
  CraftEntry ship(Card::kAircraft, asked.aircraft_index);
  if (ship.IsUnlocked() && ship.rank() >= Rank(asked.rank)) return true;
  panelExLevelRequire->ShowPanel(asked.aircraft_index, Rank(asked.rank));
  return false;
}

void PopupSelectLvCampaign::ShowEndless() {
  lNumCanPlayToday->SetText(std::to_string(CacheGame::GetTotalPlayEndless()));
  lNumWaveReached->SetText(Filled(ScriptLocalization::highest_wave(), "wave_number",
                                  std::to_string(CacheGame::GetMaxWavesEndlessReached())));
}

// The event's wingman flies on the right, so it can't be on the left too.
void PopupSelectLvCampaign::ShowEvent() {
  CraftEntry lent = SelectDeviceHandler::kEventWingman;
  if (!lent.IsEquipped(WingmanPosType::LeftWingman)) return;
  lent.Unequip(WingmanPosType::LeftWingman);
  Messages::Send(EventName::OnSelectDeviceItemChange);
}

void PopupSelectLvCampaign::StackRows() {
  constexpr float kGap = 16, kBottomMargin = 28;
  float y = 0;
  for (SceneObject* row : rows->children()) {
    if (!row->active()) continue;
    Ref<Widget> widget = row->Get<Widget>();
    row->SetLocalPosition({0, y - widget->Area().high.y});
    y -= widget->height() + kGap;
  }
  frame->SetHeight(kBottomMargin - y - rows->localPosition().y);
}

// ---- items

std::array<Ref<PreLevelItemButton>, 3> PopupSelectLvCampaign::ItemButtons() const {
  return {spriteBtnPowerUp, spriteBtnActiveSkill, spriteBtnLife};
}

void PopupSelectLvCampaign::SetDataItemStart() {
  for (size_t i = 0; const PreLevelItem& item : PreLevelItem::All()) {
    item.DropIfMissing();
    ItemButtons()[i++]->Show(item);
  }
}

void PopupSelectLvCampaign::UseItem(size_t index) {
  SoundManager::PlayClickButton();
  const PreLevelItem& item = PreLevelItem::All()[index];
  Ref<PreLevelItemButton> button = ItemButtons()[index];
  item.Toggle();
  button->Show(item);
  if (item.IsOwned() && !item.IsChosen()) return HideItemHint();
  SceneObject& hint = labelNotifiClickItem->object();
  hint.SetLocalPosition({button->object().localPosition().x, hint.localPosition().y});
  labelNotifiClickItem->SetColour(Colour::Hex(item.IsOwned() ? 0x4df0ac : 0x93a7cf));
  ShowNotifiClickUseItem(item.Hint());
}

void PopupSelectLvCampaign::ShowNotifiClickUseItem(const std::string& text) {
  labelNotifiClickItem->SetText(text);
  labelNotifiClickItem->object().SetActive(true);
  hideHint_.Stop();
  hideHint_ = ExtensionMethods::Delay(*this, 1.6f, [this] { labelNotifiClickItem->object().SetActive(false); });
}

void PopupSelectLvCampaign::HideItemHint() {
  hideHint_.Stop();
  labelNotifiClickItem->object().SetActive(false);
}

// ---- playing

void PopupSelectLvCampaign::Button_Play() {
  SoundManager::PlayClickButton();
  if (LoadingSceneManager::Instance()->loadingOpened) return;
  switch (GameContext::modeGamePlay) {
    case Campaign:
      StartLevel("Level" + std::to_string(CacheGame::GetCurrentLevel()) + (GameContext::IsExtraLevel() ? "Ex" : ""));
      break;
    case EndLess: return PlayEndless();
    case Events: return panelSelectLevelEvent->Play();
    default: break;
  }
}

void PopupSelectLvCampaign::PlayEndless() {
  int32_t left = CacheGame::GetTotalPlayEndless();
  if (left < 1) return ShowRefusal(ScriptLocalization::notifi_comeback_tomorrow(), 1.6f);
  CacheGame::SetTotalPlayEndless(left - 1);
  StartLevel("Endless");
}

bool PopupSelectLvCampaign::StartLevel(const std::string& scene) {
  Ref<LoadingSceneManager> loading = LoadingSceneManager::Instance();
  if (loading->loadingOpened) return false;
  SaveTogether(PreLevelItem::SpendChosen);
  loading->LoadSceneMainUI(scene);
  return true;
}

bool PopupSelectLvCampaign::IsTheSameDay() { return !IsNewDay(VuroCacheGame::GetLastDayPlayLevelHalloween()); }

// ---- leaving

void PopupManagerPelar::HideSelectLevelPopup() {
  Ref<PopupSelectLvCampaign> popup = FindPopup<PopupSelectLvCampaign>("POPUP_SELECT_LEVEL");
  if (!IsActiveSelectLevelPopup() || popup->CanClose()) Hide("POPUP_SELECT_LEVEL");
}

void PopupSelectLvCampaign::ButtonUpgrade() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowPanelInShop(TypePanelShowInShop::Upgrade);
  PopupManagerPelar::Instance()->HideSelectLevelPopup();
}

void PopupSelectLvCampaign::Button_Back() {
  SoundManager::PlayClickButton();
  if (PopupManager::Instance()->IsGloryChestPopupActive()) Messages::Send(EventName::GloryChest::CloseSelectLevel);
  PopupManagerPelar::Instance()->HideSelectLevelPopup();
}
