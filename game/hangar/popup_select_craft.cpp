/*
 * Runs a hangar: a strip of cells, one of them in focus, with the details and buttons for that
 * craft. ShowPopUp sorts the cells, picks the first focus and draws everything; a tap on a cell
 * moves the focus and draws again. The buttons act through Workshop, the store or the craft
 * itself, and Refresh then reads the state anew rather than patching single parts. Changes from
 * elsewhere just set stale_, which OnLateFrame turns into a refresh. The same code serves ships,
 * wingmen and wings, told apart by kind_ and place_.
 */
#include "game/hangar/popup_select_craft.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "engine/time/tween.h"
#include "engine/ui/root.h"
#include "game/ads/pelar_utils.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/popup_notice_in_trial.h"
#include "game/hangar/refusal.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/toast.h"
#include "game/rewards/quests/quest_achi_manager.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/offers.h"
#include "game/state/cache_game.h"
#include "game/state/hangar_value.h"
#include "game/state/sheets.h"
#include "game/state/state_change.h"

COMPONENT(PopupSelectCraft)

namespace {

// Cells stand in these groups from left to right. Ships and wings have the first place only.
enum class CellGroup { FirstPlace, SecondPlace, Owned, Locked };

// The order of the groups carries meaning: InitItemsStatus sorts by it, and FirstFocus takes what
// lies below Owned as flying.
CellGroup GroupOf(CraftEntry craft) {
  if (craft.IsEquipped(WingmanPosType::LeftWingman)) return CellGroup::FirstPlace;
  if (craft.IsEquipped(WingmanPosType::RightWingman)) return CellGroup::SecondPlace;
  return craft.IsUnlocked() ? CellGroup::Owned : CellGroup::Locked;
}

}  // namespace

// ---- opening and closing

void PopupSelectCraft::ShowPopUp(OpenSelectFromType fromType, bool needToLoadFromTry, WingmanPosType place) {
  openSelectFromType = fromType;
  // Must be set before InitItemsStatus, which looks for the craft equipped in this place.
  place_ = place;
  object().SetActive(true);
  InitItemsStatus(needToLoadFromTry);
}

void PopupSelectCraft::OnCreated() {
  // CellOf finds a cell by its craft's type, so the cells must lie in the order of types, from 1
  // and without gaps. There must be at least one, as the first tells the hangar's kind.
  items_ = cells->GetAll<BaseSelectItem>(true);
  kind_ = items_.at(0)->craft().kind();
}

void PopupSelectCraft::OnEnabled() {
  // A hangar closed in the middle of a slide may have left this false, which would block the taps.
  canClickItem = true;
  Messages::Listen(OnHangarItemChanged, WhileEnabled(this), &PopupSelectCraft::OnClickItem);
  Messages::Listen(EventName::OnEvolveSuccessed, WhileEnabled(this), &PopupSelectCraft::Refresh);
  // The shop and the claim popup open over the hangar, and a store purchase may complete at any time.
  auto changed = [this](const auto&...) { stale_ = true; };
  Messages::Listen(EventName::OnRewardSuccessed, WhileEnabled(this), changed);
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), changed);
  // Refreshing reads an edited value, which is reported again; that must not cause the next refresh.
  StateChange::Told.Add(WhileEnabled(this),
                        [this](const StateChange& change) { stale_ |= change.what != StateChange::kTampered; });
}

void PopupSelectCraft::OnLateFrame() {
  // Several changes in one frame thus cost a single refresh, done after they have all been noted.
  if (stale_) Refresh();
}

void PopupSelectCraft::OnDisabled() {
  // Closed along with the hangar, so that it doesn't open next time with an old panel in front.
  panelEvolve->object().SetActive(false);
  panelCongratulations->object().SetActive(false);
  Messages::Send(EventName::OnSelectDeviceItemChange);
}

void PopupSelectCraft::OnClickBtnBack() {
  if (!object().active()) return;
  SoundManager::PlayClickButton();
  // Each click closes one layer, the front one first: the congratulations, then the evolve panel,
  // then the hangar itself.
  for (SceneObject* over : {&panelCongratulations->object(), &panelEvolve->object()}) {
    if (over->active()) return over->SetActive(false);
  }
  object().SetActive(false);
  if (openSelectFromType == OpenSelectFromType::FromSelectLevel) PopupManagerPelar::Instance()->ShowSelectLevelPopup();
  if (openSelectFromType == OpenSelectFromType::FromTournament) PopupManager::Instance()->ShowTournamentPopup();
  PopupManager::Instance()->ShowChatWorldPopup();
}

// ---- cells and focus

// The order stays while the hangar is open, so that no cell moves away under the finger.
void PopupSelectCraft::InitItemsStatus(bool needToLoadFromTry) {
  // A copy is sorted, because CellOf relies on the order of items_.
  std::vector<Ref<BaseSelectItem>> ordinalPosList = items_;
  std::erase_if(ordinalPosList, [](const auto& item) { return !item->craft().Exists(); });
  // Stable, so cells keep their order within a group. With craft 3 equipped, 2 locked, and 1 and 4
  // owned, the strip reads 3, 1, 4, 2.
  std::ranges::stable_sort(ordinalPosList, {}, [](const auto& item) { return GroupOf(item->craft()); });
  for (float x = 0; const Ref<BaseSelectItem>& item : ordinalPosList) {
    item->object().SetLocalPosition({x, 0});
    x += cellStep;
  }
  // Refresh draws the craft in focus, so the focus has to be chosen first.
  focusItem = FirstFocus(needToLoadFromTry);
  Refresh();
  // As wide as the screen, unless all cells fit: then they stand in its middle.
  strip->Get<Panel>()->clipRegion.width = std::min(UIRoot::Size().x, strip->bounds().Size().x);
  strip->ResetPosition();
  strip->CenterOn(&focusItem->object());
}

Ref<BaseSelectItem> PopupSelectCraft::CellOf(CraftEntry craft) const {
  // Types count from 1: type 3 is at index 2. No craft gives null, which FirstFocus takes as a
  // sign to try its next choice.
  return craft.Exists() ? items_.at(size_t(craft.type() - 1)) : nullptr;
}

// Tries the craft just flown in a try-out, then the one equipped in this place. If neither is
// there, at most one craft can be flying, in the other place, so when the first cell is taken the
// second is free.
Ref<BaseSelectItem> PopupSelectCraft::FirstFocus(bool needToLoadFromTry) const {
  if (auto tried = CellOf({kind_, HangarKind::Of(kind_).tried()}); tried && needToLoadFromTry) return tried;
  if (auto flying = CellOf(CraftEntry::Equipped(kind_, place_))) return flying;
  // The place is empty: the first craft that doesn't fly in the other one.
  return items_.at(GroupOf(items_.at(0)->craft()) < CellGroup::Owned ? 1 : 0);
}

void PopupSelectCraft::OnClickItem(Ref<BaseSelectItem> item) {
  // Taps are ignored during a slide, and so are those on cells of another kind, since the message
  // isn't bound to one hangar.
  if (!canClickItem || item->craft().kind() != kind_) return;
  SoundManager::PlayClickButton();
  // Compared before the focus moves on; afterwards the cell would be compared with itself.
  OnClickItemMovingEffect(focusItem->position().x < item->position().x);
  focusItem = item;
  strip->CenterOn(&item->object());
  Refresh();
}

void PopupSelectCraft::OnClickItemMovingEffect(bool isMovingRight) {
  canClickItem = false;
  Tweens::End(movingEffect);
  // Starts one screen width to the side and slides to the middle: from the left if the new cell
  // lies to the right of the old one, else from the right. Taps count again when it arrives.
  movingEffect->SetLocalPosition({isMovingRight ? -UIRoot::Size().x : UIRoot::Size().x, 0});
  LocalMoveTo(movingEffect, {}, movingTime).Ease(animationCurve).Snapped().RealTime().For(this).Then([this] {
    canClickItem = true;
  });
}

// ---- what it shows

void PopupSelectCraft::Refresh() {
  // Cleared before the drawing, so that a change reported meanwhile leads to another refresh
  // instead of being lost.
  stale_ = false;
  UpdateItems();
  UpdateInfo();
  UpdateUnlockUI();
  UpdateButtomButtons();
}

void PopupSelectCraft::UpdateItems() {
  for (const Ref<BaseSelectItem>& item : items_) {
    switch (GroupOf(item->craft())) {
      case CellGroup::FirstPlace: item->SetAsSelected(WingmanPosType::LeftWingman); break;
      case CellGroup::SecondPlace: item->SetAsSelected(WingmanPosType::RightWingman); break;
      case CellGroup::Owned: item->SetAsNormal(); break;
      case CellGroup::Locked: item->SetAsLocked(); break;
    }
    item->SetRank(item->craft().rank());
  }
  focusItem->ShowFocusEffect();
}

void PopupSelectCraft::UpdateInfo() {
  CraftEntry craft = focus();
  lName->SetText(craft.Name());
  lDescription->SetText(craft.Description());
  lPower->SetText(GameContext::FormatNumber(FirepowerOf(craft, craft.level())));
  sRankTitle->SetPicture(HangarValue::RankSpriteName(craft.rank()));
  craftView->Show(craft, craft.rank());
  panelSkill->LoadSkills(craft, sUpgradeSkillIcon);
}

void PopupSelectCraft::UpdateUnlockUI() {
  panelLevel->Show(focus());
  panelUnlock->Show(focus());
  panelCards->Show(focus());
  // Does nothing unless the evolve panel is open.
  panelEvolve->Refresh();
}

void PopupSelectCraft::UpdateButtomButtons() {
  CraftEntry craft = focus();
  const std::string& product = craft.Sheet().purchase_id;
  // Flying means in the place this hangar works on. A wingman that flies in the other place still
  // gets the equip button here.
  bool owned = craft.IsUnlocked(), flying = owned && craft.IsEquipped(place_);
  // Sold for money only while locked, with a store product, and once the player has got far enough
  // in the levels for this kind.
  bool sold = !owned && !product.empty() && CacheGame::GetMaxLevel3Difficult() >= HangarKind::Of(craft).soldFromLevel;
  btnTry->SetActive(!owned);
  btnPurchase->SetActive(sold);
  if (sold) lPurchasePrice->SetText(PelarUtils::GetIapLocalizedPrice(product));
  btnEquip->SetActive(owned && !flying);
  // A ship can be replaced but not taken off, so it gets no such button.
  btnUnequip->SetActive(flying && kind_ != Card::kAircraft);
  equipped->SetActive(flying);
}

// ---- buttons

void PopupSelectCraft::OnClickBtnUpgrade() {
  if (kind_ == Card::kWingman) SoundManager::PlayClickButton();
  if (ExplainRefusal(Workshop::Upgrade(focus()), focus())) return;
  // Comes before the effects, as the last bar's position must be that of the new level.
  Refresh();
  SoundManager::SoundCraftUpgrade();
  craftView->Flash();
  fxUpgrade->Play();
  fxLevelBar->SetPosition(panelLevel->LastBar()->position());
  fxLevelBar->Play();
  ShowSuccess(Filled(ScriptLocalization::notifi_shop_upgraded(), "level_number", std::to_string(focus().level())), 1);
  Quest_Achi_Manager::ShowGlowCompleteQuest();
}

void PopupSelectCraft::OnClickBtnEvolve() {
  SoundManager::PlayClickButton();
  // The number means something only together with kind_, which picks the enum it is turned into.
  const int32_t type = focus().type();
  if (kind_ == Card::kAircraft) panelEvolve->ShowAircraftEvolvePanel(AircraftTypeEnum(type));
  if (kind_ == Card::kWingman) panelEvolve->ShowWingmanEvolvePanel(WingmanTypeEnum(type));
  if (kind_ == Card::kWing) panelEvolve->ShowWingEvolvePanel(WingTypeEnum(type));
}

// The deal is done while the argument is worked out, so Welcome receives a finished outcome, good
// or bad.
void PopupSelectCraft::OnClickBtnUnlock() { Welcome(Workshop::UnlockWithCards(focus(), place_)); }
void PopupSelectCraft::OnClickBtnBuyGold() { Welcome(Workshop::Buy(focus(), Purse::Gold, place_)); }
void PopupSelectCraft::OnClickBtnBuyGem() { Welcome(Workshop::Buy(focus(), Purse::Gem, place_)); }

void PopupSelectCraft::Welcome(Workshop::Outcome outcome) {
  SoundManager::PlayClickButton();
  if (ExplainRefusal(outcome, focus())) return;
  // Draws the hangar behind the panel as owned before the ceremony covers it.
  Refresh();
  constexpr auto kWhy = PanelCongratulations::CongraType::NewItem;
  const int32_t type = focus().type();
  const Rank rank = focus().rank();
  if (kind_ == Card::kAircraft) panelCongratulations->ShowPanelAircraft(AircraftTypeEnum(type), rank, kWhy);
  if (kind_ == Card::kWingman) panelCongratulations->ShowPanelWingman(WingmanTypeEnum(type), rank, kWhy);
  if (kind_ == Card::kWing) panelCongratulations->ShowPanelWing(WingTypeEnum(type), rank, kWhy);
}

// The purchase code saves the offer and grants it, whatever is in focus when the store answers.
void PopupSelectCraft::OnClickBtnPurchase() {
  SoundManager::PlayClickButton();
  // Nothing is refreshed here: the store answers later, and the listener set in OnEnabled then
  // marks the hangar as stale.
  IAPCallbackManager::Instance()->Buy(Offers::Craft(focus(), place_));
}

void PopupSelectCraft::OnClickBtnTry() {
  SoundManager::PlayClickButton();
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  const int32_t type = focus().type();
  if (kind_ == Card::kAircraft) popups.ShowNoticeInTrialAircraftPopup(AircraftTypeEnum(type));
  // The place goes along so that the try-out knows the side on which the wingman flies.
  if (kind_ == Card::kWingman) popups.ShowNoticeInTrialWingmanPopup(WingmanTypeEnum(type), place_);
  if (kind_ == Card::kWing) popups.ShowNoticeInTrialWingPopup(WingTypeEnum(type));
}

void PopupSelectCraft::LoadLevelTryPlane() {
  SoundManager::PlayClickButton();
  LoadingSceneManager::Instance()->LoadSceneMainUI(TryOut::kLevel);
}

void PopupSelectCraft::OnClickBtnEquip() {
  SoundManager::PlayClickButton();
  focus().Equip(place_);
  SoundManager::SoundCraftEquip();
  fxEquip->Play();
  Refresh();
  // Told last, when the craft is in its place and the screen shows it.
  OnEquipped(focus().type());
}

void PopupSelectCraft::OnClickBtnUnequip() {
  SoundManager::PlayClickButton();
  focus().Unequip(place_);
  // The focus stays on the craft, whose unequip button now gives way to the equip button. Its cell
  // doesn't move either, as sorting is left to the next opening.
  Refresh();
}
