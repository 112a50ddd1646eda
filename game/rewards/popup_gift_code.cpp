#include "game/rewards/popup_gift_code.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/shop_messages.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/tormek_mail.h"

COMPONENT(PopupGiftCode)
BIND_MESSAGE(SCGiftcode)

namespace {

constexpr int kShortestCode = 6;

// Counts UTF-8 characters: every byte that doesn't continue one.
auto LettersOfCode(const std::string& code) {
  return std::ranges::count_if(code, [](char byte) { return (byte & 0xc0) != 0x80; });
}

constexpr Refusal kRefusals[] = {{SCGiftcode::GIFTCODE_WAS_USED, ScriptTerms::notifi_giftcode_used},
                                 {SCGiftcode::GIFTCODE_WAS_NOT_FOUND, ScriptTerms::notifi_giftcode_notfound}};

}  // namespace

void SCGiftcode::OnData() {
  Messages::Send(EventName::UIHome::GiftCode, *this);
  PopupGiftCode::OnGiftCode(*this);
}

void PopupGiftCode::OnGiftCode(const SCGiftcode& answer) {
  if (Refused(answer, kRefusals, kShortToast) || !answer.data) return;
  std::vector<ItemVolumeTormekMail> rewards;
  for (const GiftcodeItem& item : answer.data->items) rewards.push_back({item.id, item.value});
  PopupManager::Instance()->ShowClaimPopup(rewards, EventName::GIFT_CODE);
}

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
  Ref<PopupManagerPelar> popups = PopupManagerPelar::Instance();
  if (!popups->readyShowNotifi()) return;
  if (LettersOfCode(uiInputScript->value()) < kShortestCode)
    return popups->ShowTextNotifiToast(ScriptLocalization::notifi_enter_giftcode(), false);
  // The answer pays and tells by itself.
  Start(PlaceOrder(CSGiftcode{.giftcode = uiInputScript->value()}, {}, kSilent));
  ClearInput();
}

void PopupGiftCode::BackButton() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideGiftCodePopup();
}
