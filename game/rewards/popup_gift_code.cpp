#include "game/rewards/popup_gift_code.h"

#include <algorithm>

#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/shop_messages.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/state/tormek_mail.h"

COMPONENT(PopupGiftCode)

namespace {

constexpr int kShortestCode = 6;

// Counts UTF-8 characters: every byte that doesn't continue one.
auto LettersOfCode(const std::string& code) {
  return std::ranges::count_if(code, [](char byte) { return (byte & 0xc0) != 0x80; });
}

constexpr Refusal kRefusals[] = {{SCGiftcode::GIFTCODE_WAS_USED, ScriptTerms::notifi_giftcode_used},
                                 {SCGiftcode::GIFTCODE_WAS_NOT_FOUND, ScriptTerms::notifi_giftcode_notfound}};

void OfferRewards(const SCGiftcode& answer) {
  if (!answer.data) return;
  std::vector<ItemVolumeTormekMail> rewards;
  for (const GiftcodeItem& item : answer.data->items) rewards.push_back({item.id, item.value});
  PopupManager::Instance()->ShowClaimPopup(rewards, EventName::GIFT_CODE);
}

}  // namespace

void PopupGiftCode::OnEnabled() {
  uiInputScript->Submit();
  ClearInput();
}

void PopupGiftCode::ClearInput() {
  uiInputScript->SetValue("");
  uiInputScript->Select(false);
}

void PopupGiftCode::ButtonSubmit() {
  if (!Gates::Online()) return;
  if (!PopupManagerPelar::Instance()->readyShowNotifi()) return;
  if (LettersOfCode(uiInputScript->value()) < kShortestCode)
    return ShowRefusal(ScriptLocalization::notifi_enter_giftcode(), kShortToast);
  Start(PlaceOrder(CSGiftcode{.giftcode = uiInputScript->value()}, OfferRewards, kRefusals, kShortToast));
  ClearInput();
}

void PopupGiftCode::BackButton() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideGiftCodePopup();
}
