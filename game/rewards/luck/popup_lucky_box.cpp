#include "game/rewards/luck/popup_lucky_box.h"

#include "engine/object/messages.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/net/event_name.h"
#include "game/net/shop_messages.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/popups/popup_item_reward.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupLuckyBox)
COMPONENT(RoyaltyLuckyBoxFree)

namespace {

MESSAGE(OnGetFreeLuckyBoxGold)

void FillShowcase(const SceneObject& showcase, LuckyBox box) {
  for (SceneObject* cell : showcase.children()) cell->SetActive(false);
  for (const auto& [index, row] : box.Rows()) {
    if (row.special_item_order < 1 || row.special_item_order > showcase.childCount()) continue;
    Ref<SceneObject> cell = showcase.child(row.special_item_order - 1);
    cell->Get<ElementItemInfo>()->Show(Reward(row.name, row.amount));
    cell->SetActive(true);
  }
}

}  // namespace

void PopupLuckyBox::ShowPopup() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowLuckyBoxPopup();
  FirebaseLogVexnor::LogClickButton("LuckyBox");
}

void PopupLuckyBox::OnEnabled() {
  FillShowcase(*goldItemsValuable, {Purse::Gold});
  FillShowcase(*gemItemsValuable, {Purse::Gem});
  ShowPrices();
  Messages::Listen(EventName::ChangeProperties::ChangeVipPoint, WhileEnabled(this), &PopupLuckyBox::ShowPrices);
  panelReward->object().SetActive(false);
  panelRewardsInfo->OnClickClosePanel();
}

// A higher VIP level makes the boxes cheaper.
void PopupLuckyBox::ShowPrices() {
  LuckyBox gold{Purse::Gold}, gem{Purse::Gem};
  lSmallGold->SetText(std::to_string(gold.Price(1)));
  lBigGold->SetText(std::to_string(gold.Price(10)));
  lSmallGem->SetText(std::to_string(gem.Price(1)));
  lBigGem->SetText(std::to_string(gem.Price(10)));
}

void PopupLuckyBox::OnClickBtnSmallGold() {
  if (hasFreeGoldChest)
    OpenFreeBox();
  else
    Buy({Purse::Gold}, 1);
}

void PopupLuckyBox::OnclickBtnBigGold() {
  if (Buy({Purse::Gold}, 10)) CSOpenLuckyBoxGoldX10{}.Send();
}

bool PopupLuckyBox::Buy(LuckyBox box, int count) {
  SoundManager::PlayClickButton();
  int32_t price = box.Price(count);
  if (!Gates::CanPay(box.currency, price) || isClickBtnOpenBox()) return false;
  panelReward->ShowPopupListReward(box, box.Open(count, price));
  return true;
}

void PopupLuckyBox::OpenFreeBox() {
  SoundManager::PlayClickButton();
  if (Gates::Online() && !isClickBtnOpenBox()) KeepRunning(ClaimFreeBox());
}

// If the server never answers, its record still tells whether it has booked the box.
Routine PopupLuckyBox::ClaimFreeBox() {
  constexpr double kLateAnswer = 45;
  isBoxOwed = true;
  {
    auto loading = ShowLoading();
    auto open = [](const SCRoyaltyPackOpenChest&) { OpenOwedBox(); };
    if (co_await Order(CSRoyaltyPackOpenChest{}, open) != Decision::None) co_return;
  }
  if (co_await Answer<SCRoyaltyPackOpenChest>().Within(kLateAnswer).OrTell("")) co_return;
  const CSGetRoyaltyPackInfo question{.type = CSGetRoyaltyPackInfo::POP_LUCKY_BOX};
  std::optional<SCGetRoyaltyPackInfo> record;
  while (!(record = co_await Ask<SCGetRoyaltyPackInfo>(question).OrTell(""))) co_await NextLogin();
  if (record->status == record->SUCCESS && record->data && record->data->goldenChest) OpenOwedBox();
}

void PopupLuckyBox::OpenOwedBox() {
  if (!std::exchange(isBoxOwed, false)) return;
  LuckyBox box{Purse::Gold};
  LuckyBox::Prize prize = box.Open(1, 0).at(0);
  Messages::Send(OnGetFreeLuckyBoxGold);
  Ref<PopupLuckyBox> popup = Scenes::FindFirst<PopupLuckyBox>();
  if (popup && popup->isActive())
    popup->panelReward->ShowPopupOneReward(box, prize);
  else if (PopupManager::IsMenuScene())
    PopupItemReward::Show({prize.reward});
}

void PopupLuckyBox::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideLuckyBoxPopup();
}

void PopupLuckyBox::OnClickBtnBackOnDevice() {
  SoundManager::PlayClickButton();
  if (panelRewardsInfo->isActive())
    panelRewardsInfo->OnClickClosePanel();
  else if (!isClickBtnOpenBox())
    PopupManagerPelar::Instance()->HideLuckyBoxPopup();
}

void RoyaltyLuckyBoxFree::OnEnabled() {
  SetFree(false);
  Messages::Listen(EventName::RoyaltyPack::GetRoyaltyPackInfo, WhileEnabled(this),
                   &RoyaltyLuckyBoxFree::OnRoyaltyPackInfo);
  Messages::Listen(OnGetFreeLuckyBoxGold, WhileEnabled(this), [this] { SetFree(false); });
  CSGetRoyaltyPackInfo{.type = CSGetRoyaltyPackInfo::POP_LUCKY_BOX}.Send();
}

void RoyaltyLuckyBoxFree::OnDisabled() { Messages::Send(EventName::OnDisableShowReceiveItemFX); }

void RoyaltyLuckyBoxFree::OnRoyaltyPackInfo(const SCGetRoyaltyPackInfo& answer) {
  if (answer.type != CSGetRoyaltyPackInfo::POP_LUCKY_BOX) return;
  if (answer.status != SCMessage::SUCCESS) return ShowRefusal(Label::Literal(answer.message));
  bool holder = answer.data && answer.data->status == RoyaltyPackData::ACTIVE;
  VuroCacheGame::SetAlreadyBuyRoyalPack(holder);
  if (holder) SetFree(!answer.data->goldenChest);
}

void RoyaltyLuckyBoxFree::SetFree(bool free) {
  lPrice->SetActive(!free);
  lFree->SetActive(free);
  object().GetInParents<PopupLuckyBox>()->hasFreeGoldChest = free;
}
