#include "game/events/event_resource.h"

#include "engine/object/messages.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_item_reward.h"
#include "game/popups/toast.h"
#include "game/state/save_together.h"

void EventResource::Add(int32_t amount) const {
  VuroCacheGame::AddRemoveEventResources(name(), amount, false);
  Messages::Send(EventName::OnChangeEventResourceAmount, type);
}

void EventResource::Trade(int32_t price, const std::vector<Reward>& rewards, const std::string& why,
                          const std::function<void()>& mark) const {
  if (Balance() < price) return EventRewards::Refuse(ScriptLocalization::notifi_not_enough_resources());
  EventRewards::GrantAndShow(rewards, why, [&] {
    Add(-price);
    if (mark) mark();
  });
}

void EventRewards::GrantAndShow(const std::vector<Reward>& rewards, const std::string& why,
                                const std::function<void()>& mark) {
  std::vector<Reward> given;
  SaveTogether([&] {
    mark();
    for (const Reward& reward : rewards) given.push_back(reward.Grant(why));
  });
  PopupItemReward::Show(std::move(given));
}

void EventRewards::Refuse(const std::string& reason) { ShowRefusal(reason, 1.8f); }

void EventRewards::ShowLocked(UISprite& claimButton, bool isLocked) {
  claimButton.SetColour(isLocked ? Colour::Hex(0x6c7fae) : Colour());
  claimButton.object().FindPart<UISprite>("sign")->SetPicture(isLocked ? "sign_lock" : "");
}
