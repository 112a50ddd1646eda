#include "game/rewards/luck/panel_reward.h"

#include "engine/ui/tweens.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PanelReward)
COMPONENT(PanelRewardsInfo)

void PanelReward::ShowPopupListReward(LuckyBox box, std::vector<LuckyBox::Prize> prizes) {
  object().SetActive(false);  // ends an earlier opening
  chest_ = box.currency == Purse::Gold ? goldChest : gemChest;
  prizes_ = std::move(prizes);
  for (const Ref<SceneObject>& part : {goldChest, gemChest, title, confirm}) part->SetActive(false);
  cards->object().SetActive(false);
  object().SetActive(true);
  Get<TweenAlpha>()->Restart();
}

// The times are those of the chest's animation.
Routine PanelReward::OpenChest() {
  constexpr double kBurst = 1.55, kPrizes = 2.1;
  chest_->SetActive(true);
  SoundManager::SoundChestShake();
  co_await Seconds(kBurst);
  SoundManager::SoundChestOpen();
  co_await Seconds(kPrizes - kBurst);
  title->SetActive(true);
  cards->object().SetActive(true);
  cards->Deal(int(prizes_.size()));
  for (int i = 0; const LuckyBox::Prize& prize : prizes_) cards->Set(i++, prize.reward, prize.valuable);
  co_await cards->dealing();
  confirm->SetActive(true);
  co_await RealSeconds(0.2);  // until the counter that the coins fly to covers the bar
  AnnouncePrizes();
}

void PanelReward::AnnouncePrizes() {
  for (const LuckyBox::Prize& prize : std::exchange(prizes_, {})) prize.reward.Announce();
}

void PanelReward::OnClickBtnConfirm() {
  SoundManager::PlayClickButton();
  VuroCacheGame::UpdateIsInEvent(GameContext::EVENT_SUMMER_HOLIDAY_2019);
  object().SetActive(false);
}

void PanelRewardsInfo::Show(LuckyBox box) {
  SoundManager::PlayClickButton();
  Open(box.currency == Purse::Gold ? ScriptTerms::title_lucky_box_golden_chest
                                   : ScriptTerms::title_lucky_box_diamond_chest);
  for (const auto& [index, row] : box.Rows()) AddCell()->Show(Reward(row.name, row.amount));
}
