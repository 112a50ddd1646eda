#include "game/clans/member_rows.h"

#include "game/frame/game_context.h"
#include "game/state/cache_pvp.h"

COMPONENT(ItemClanInfo)

void ItemClanInfo::SetData(const Mp::Pvp::Player& member) {
  Get<PlayerCard>()->Show(member);
  ShowAsOwn(member.code == CachePvp::Code());
  lScore->SetText(GameContext::FormatNumber(ScoreOf(member.playerClan.value_or(PlayerClan()))));
  constexpr float kHalfStar = 14, kGap = 6;
  Vec2 end = lScore->object().localPosition();
  star->SetLocalPosition({end.x - std::min(lScore->textSize().x, lScore->width()) - kGap - kHalfStar, end.y + 1});
}
