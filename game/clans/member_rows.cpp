#include "game/clans/member_rows.h"

#include "game/frame/game_context.h"
#include "game/state/cache_pvp.h"

COMPONENT(ItemClanInfo)

void ItemClanInfo::SetData(const Mp::Pvp::Player& member) {
  Get<PlayerCard>()->Show(member);
  Get<UISprite>()->SetPicture(member.code == CachePvp::Code() ? "player_BG_onleaderboad_you"
                                                              : "player_BG_onleaderboad");
  lScore->SetText(GameContext::FormatNumber(ScoreOf(member.playerClan.value_or(PlayerClan()))));
}
