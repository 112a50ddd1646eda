#include "game/pvp/info_bar.h"

#include <algorithm>

#include "game/frame/game_context.h"
#include "game/net/pvp_util.h"
#include "game/net/records/player.h"
#include "game/pvp/match_kind.h"
#include "game/social/player_card.h"
#include "game/state/craft.h"
#include "game/state/player_data_util.h"
#include "game/state/rank.h"

COMPONENT(InGamePlayerInfoBar)

namespace {

// The ship that a player flies. A snapshot that is missing or broken shows the first one.
std::string ShipOf(const Mp::Pvp::Player& player) {
  PlayerProfileData profile;
  try {
    profile = PlayerDataUtil::StringToObject(player.data);
  } catch (const DataError&) {}
  const bool lent = MatchKind::Now().lendsShips;
  const int32_t ship = lent ? CachePvp::HighestShipTournament(profile) : CachePvp::HighestShip(profile);
  const auto& ranks = profile.listRankPlane;
  const bool isKnown = ship >= 1 && ship <= int32_t(ranks.size());
  const int32_t rank = lent ? int32_t(Rank::SSS) : isKnown ? ranks[size_t(ship) - 1] : 1;
  return PictureOf(AircraftTypeEnum(std::max(ship, 1)), std::clamp(rank, 1, int32_t(Rank::SSS)));
}

}  // namespace

std::string ScoreText(int32_t score, int32_t bonus) {
  const std::string text = GameContext::FormatNumber(score);
  return bonus == 0 ? text : text + "[3BFF00](+" + std::to_string(bonus) + ")[-]";
}

void InGamePlayerInfoBar::ShowPlayer(const Mp::Pvp::Player& player) {
  Get<PlayerCard>()->Show(player);
  if (const Ref<Label>& name = Get<PlayerCard>()->lName) name->SetText(Label::Literal(player.name));
  ship->SetPicture(ShipOf(player));
}

void InGamePlayerInfoBar::ShowScore(int32_t points, int32_t bonus, int32_t life) {
  score_ = points, scoreBonus_ = bonus;
  scoreInt = int64_t(points) + bonus;
  score->SetText(ScoreText(points, bonus));
  ShowLives(life);
}

void InGamePlayerInfoBar::ShowLives(int32_t life) { ZQNetMethod::SetNumberByIcon(lifeIcon, life); }

void InGamePlayerInfoBar::ShowLeft() {
  ShowLives(0);
  quit->SetActive(true);
}
