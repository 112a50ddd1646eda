#include "game/hangar/refusal.h"

#include "engine/locale/texts.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/state/resource_type.h"

bool ExplainRefusal(Workshop::Outcome outcome, CraftEntry craft) {
  auto toast = [](const char* term) { ShowRefusal(Texts::Get(term)); };
  auto askToBuy = [](ResourceType type) { PopupManagerPelar::Instance()->ShowQuestOpenIAPPopup(type); };
  switch (outcome) {
    using enum Workshop::Outcome;
    case Done: return false;
    case NotOffered: break;
    case Locked: toast(HangarKind::Of(craft).unlockFirst); break;
    case AtCap: toast(HangarKind::Of(craft).evolveFirst); break;
    case NeedsCards: toast(ScriptTerms::notifi_not_enough_card); break;
    case NeedsEnergy: toast(ScriptTerms::notifi_not_enough_resources); break;
    case NeedsGold: askToBuy(ResourceType::Gold); break;
    case NeedsGems: askToBuy(ResourceType::Gem); break;
  }
  return true;
}
