#include "game/pvp/bet_chooser.h"

#include <algorithm>

#include "engine/ui/button.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/net/records/player.h"
#include "game/social/medal_rank_title.h"
#include "game/state/cache_pvp.h"

COMPONENT(BetChooser)

BetChooser::Bets BetChooser::BetsOf(const std::vector<int32_t>& list) {
  if (list.size() < 3) return {100, 300, 500};
  size_t rank = size_t(std::max(MedalRankTitle::RankOf(CachePvp::PlayerLevel), 1));
  auto first = 3 * rank <= list.size() ? list.begin() + long(3 * rank) - 3 : list.end() - 3;
  return {first[0], first[1], first[2]};
}

void BetChooser::OnCreated() {
  const std::array buttons{sBettingMin, sBettingMiddle, sBettingMax};
  for (size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->Get<Button>()->onClick.Add(this, [this, i] {
      SoundManager::PlayClickButton();
      Mark(bets_[i]);
      onChosen(bets_[i]);
    });
  }
}

void BetChooser::Show(const Bets& bets, int32_t chosen) {
  bets_ = bets;
  const std::array labels{lBettingMin, lBettingMiddle, lBettingMax};
  for (size_t i = 0; i < bets.size(); ++i) labels[i]->SetText(GameContext::FormatNumber(bets[i]));
  Mark(chosen);
}

void BetChooser::Mark(int32_t chosen) {
  const auto place = std::ranges::find(bets_, chosen) - bets_.begin();
  const std::array buttons{sBettingMin, sBettingMiddle, sBettingMax};
  for (size_t i = 0; i < buttons.size(); ++i)
    buttons[i]->SetPicture(long(i) == place ? BTN_BETTING_CHOSEN_SPRITE : BTN_BETTING_UNCHOSEN_SPRITE);
}
