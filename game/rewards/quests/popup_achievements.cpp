#include "game/rewards/quests/popup_achievements.h"

#include "engine/object/template.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/pvp_util.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/reward_flight.h"
#include "game/popups/toast.h"
#include "game/rewards/quests/quest_achi_manager.h"

COMPONENT(ItemAchievements)
COMPONENT(PopupAchievements)

void ItemAchievements::ShowDataItemStart(const Achievement& achievement) {
  constexpr int32_t kDoneBackground = 9;
  shown_ = achievement;
  int32_t background = shown_.done ? kDoneBackground : std::min(shown_.tiersClaimed + 1, kDoneBackground - 1);
  sBG->SetPicture("achie_itemBG_" + std::to_string(background));
  icon->SetPicture(shown_.icon);
  title->SetTerm(shown_.term);
  bool full = shown_.done || shown_.IsClaimable();
  sFillBar->SetFill(full ? 1 : shown_.Ratio());
  sFillBar->SetPicture(full ? "bar_achievement_fill2" : "bar_achievement_fill");
  lFillBar->SetText(shown_.done ? "Completed!" : shown_.ProgressText());
  ShowStars();
  ShowButton();
}

void ItemAchievements::ShowStars() {
  while (sItemListStars->childCount() < shown_.tiers) SceneObject::Make("star", sItemListStars)->Add<UISprite>();
  for (int32_t tier = 0; SceneObject * star : sItemListStars->children()) {
    star->SetActive(tier < shown_.tiers);
    star->Get<UISprite>()->SetPicture(tier++ < shown_.tiersClaimed ? "icon_smallstar_gold" : "icon_smallstar_black");
  }
}

void ItemAchievements::ShowButton() {
  btnReward_Obj->SetActive(!shown_.done);
  sBgButtonFinish->SetActive(shown_.done);
  sGlowInButton->SetActive(shown_.IsClaimable());
  lReward->SetTerm(shown_.IsClaimable() ? ScriptTerms::claim : ScriptTerms::reward);
  lReward->SetColour(Colour::Hex(shown_.IsClaimable() ? 0xffffff : 0x93a7cf));
  sGilfInButton->SetPicture(shown_.gift.Picture());
  lNumGilfInButton->SetText(GameContext::FormatNumber(shown_.gift.amount));
}

void ItemAchievements::Btn_Reward() {
  if (!PopupManagerPelar::Instance()->readyShowNotifi()) return;
  SoundManager::PlayClickButton();
  Achievement achievement = Achievement::Read(shown_.kind);
  if (!achievement.IsClaimable()) return ShowRefusal(ScriptLocalization::Notifi_Achi_PleaseComplete(), kShortToast);
  std::string gift = " +" + std::to_string(achievement.gift.amount) + ' ' + achievement.giftName;
  RewardFlight::Play(achievement.Claim(), sGilfInButton->position());
  ShowSuccess(Filled(ScriptLocalization::Notifi_HaveReceived_ChangeKey(), "reward", gift), kShortToast);
  ShowDataItemStart(achievement);
  Quest_Achi_Manager::ShowGlowCompleteQuest();
  PvpUtil::SendUpdatePlayer("Reward_Achievement", "");
}

void PopupAchievements::ShowDataStartAllItem() {
  std::vector<Achievement> all = Achievement::All();
  SortByProgress(all);
  for (int i = 0; const Achievement& achievement : all) {
    if (i == list->childCount()) Instantiate("rewards/achievement", list)->SetLocalPosition({0, -153 * float(i)});
    list->child(i++)->Get<ItemAchievements>()->ShowDataItemStart(achievement);
  }
}
