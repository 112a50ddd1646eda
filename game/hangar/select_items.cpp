#include "game/hangar/select_items.h"

#include "engine/object/messages.h"
#include "engine/ui/button.h"
#include "game/frame/game_context.h"
#include "game/locale/script_localization.h"
#include "game/popups/toast.h"
#include "game/state/hangar_value.h"

COMPONENT(AircraftItem)
COMPONENT(WingItem)
COMPONENT(WingmanItem)
COMPONENT(ItemAircraftAttemp)

void BaseSelectItem::OnCreated() { Get<Button>()->onClick.Add(this, &BaseSelectItem::OnClickItem); }

void BaseSelectItem::SetStage(ItemStage newStage) {
  static const Colour kInShadow = Colour::Hex(0x4a5c9c), kMuted = Colour::Hex(0x93a7cf);
  stage = newStage;
  bool locked = stage == ItemStage::Locked;
  sBG->SetPicture(stage == ItemStage::Selected ? HangarValue::HangarSelectedBGName : HangarValue::HangarNormalBGName);
  sIcon->SetColour(locked ? kInShadow : Colour());
  lName->SetColour(locked ? kMuted : Colour());
  lNote->SetText(locked ? ScriptLocalization::locked()
                        : ScriptLocalization::level_upgrade() + ' ' + std::to_string(craft().level()));
  sLocked->SetActive(locked);
  HideFocusEffect();
  object().SetActive(craft().Exists());
}

void BaseSelectItem::SetRank(::Rank newRank) {
  rank = newRank;
  UpdateRankUI();
}

void BaseSelectItem::UpdateRankUI() {
  sIcon->SetPicture(craft().Picture(rank));
  sRank->SetPicture(HangarValue::RankSpriteName(rank));
  lName->SetText(craft().Name());
}

void BaseSelectItem::OnClickItem() {
  if (!sFocus->active()) Messages::Send(OnHangarItemChanged, this);
}

void WingmanItem::OnEnabled() {
  if (sLockedForEvent) sLockedForEvent->SetActive(GameContext::modeGamePlay == GameContext::ModeGamePlay::Events);
}

void WingmanItem::SetStage(ItemStage newStage) {
  BaseSelectItem::SetStage(newStage);
  sPosition->object().SetActive(newStage == ItemStage::Selected);
}

void WingmanItem::SetAsSelected(WingmanPosType place) {
  SetStage(ItemStage::Selected);
  sPosition->SetPicture(SpriteOf(place));
}

void WingmanItem::OnClickItem() {
  if (sLockedForEvent && sLockedForEvent->active())
    ShowRefusal(ScriptLocalization::msg_lock_wingman_for_event(), 1.8f);
  else
    BaseSelectItem::OnClickItem();
}
