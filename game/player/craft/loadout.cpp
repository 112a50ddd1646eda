#include "game/player/craft/loadout.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/object/scene.h"
#include "game/frame/game_context.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"
#include "game/state/player_data_util.h"

namespace {

using Mode = GameContext::ModeGamePlay;
using Trial = GameContext::TypeOpenPopupFromTry;
using Side = GameContext::TypeTryWingman;
using Ship = Loadout::Piece<AircraftTypeEnum>;
using Drone = Loadout::Piece<WingmanTypeEnum>;
using WingPiece = Loadout::Piece<WingTypeEnum>;

constexpr int kTopLevel = 210;

// A lent craft has the top rank and level.
template <class Type>
Loadout::Piece<Type> Lent(int32_t type) {
  return {Type(type), Rank::SSS, kTopLevel};
}

// What the player owns, with its rank and level.
Ship Owned(AircraftTypeEnum type) {
  return {type, Rank(CacheGame::GetSpaceShipRank(type)), CacheGame::GetSpaceShipLevel(type)};
}
Drone Owned(WingmanTypeEnum type) {
  if (type == WingmanTypeEnum::None) return {};
  return {type, Rank(CacheGame::GetWingmanRank(type)), CacheGame::GetWingmanLevel(type)};
}
WingPiece Owned(WingTypeEnum type) {
  if (type == WingTypeEnum::None) return {};
  return {type, Rank(CacheGame::GetWingRank(type)), CacheGame::GetWingLevel(type)};
}

template <class Piece>
Piece AtLevel(Piece piece, int level) {
  piece.level = level;
  return piece;
}

bool Tries(Trial what) { return Scenes::ActiveName() == "LevelTryPlane" && GameContext::typeOpenPopupFromTry == what; }

Ship ChooseShip() {
  Mode mode = GameContext::modeGamePlay;
  if (GameContext::inSceneTutorial()) {
    Ship ship{AircraftTypeEnum::TwilightX, Rank::SS};
    return AtLevel(ship, 59 + CacheGame::GetSpaceShipLevel(ship.type));
  }
  if (Tries(Trial::Aircraft)) return Lent<AircraftTypeEnum>(CacheGame::GetSpaceShipUserTry());
  if (mode == Mode::Tournament) return Lent<AircraftTypeEnum>(CacheGame::GetSpaceShipTournament());
  // The player may have accepted an invitation to a match while choosing an extra level.
  bool isExtra = mode == Mode::Campaign && GameContext::IsExtraLevel();
  Ship ship = Owned(AircraftTypeEnum(isExtra ? CacheGame::GetSpaceShipUserSelectedExtraLevel()
                                             : CacheGame::GetSpaceShipUserSelected()));
  if (mode == Mode::pvp || mode == Mode::PVP2vs2) return ship;
  int carried = CacheGame::numItemPowerUpUse * CacheRemoteConfig::GetNumLevelAdd_When_GetPowerUp();
  return AtLevel(ship, ship.level + carried);
}

Drone ChooseWingman(Side side) {
  bool left = side == Side::Left;
  Mode mode = GameContext::modeGamePlay;
  if (GameContext::inSceneTutorial()) {
    return AtLevel(Owned(left ? WingmanTypeEnum::HomingMissile : WingmanTypeEnum::AutoGatlingGun), 10);
  }
  if (Tries(Trial::Wingman) && GameContext::typeTryWingman == side) {
    return Lent<WingmanTypeEnum>(CacheGame::GetWingManUserTry());
  }
  if (mode == Mode::Tournament) {
    return Lent<WingmanTypeEnum>(left ? CacheGame::GetWingManLeftTournament() : CacheGame::GetWingManRightTournament());
  }
  if (mode == Mode::Events && !left) {
    auto type = WingmanTypeEnum::LightningBlade;
    return {type, Rank::SSS, CacheGame::GetWingmanLevel(type)};
  }
  return Owned(
      WingmanTypeEnum(left ? CacheGame::GetWingManLeftUserSelected() : CacheGame::GetWingManRightUserSelected()));
}

WingPiece ChooseWing() {
  if (Tries(Trial::Wing)) return Lent<WingTypeEnum>(CacheGame::GetWingUserTry());
  if (GameContext::modeGamePlay == Mode::Tournament) return Lent<WingTypeEnum>(CacheGame::GetWingTournament());
  WingPiece wing = Owned(WingTypeEnum(CacheGame::GetWingUserSelected()));
  if (GameContext::inSceneTutorial()) return AtLevel(wing, 50);
  return GameContext::modeGamePlay == Mode::Events ? AtLevel(wing, 120) : wing;
}

// A piece from another player's profile, with its rank and level clamped to valid values.
template <class Type>
Loadout::Piece<Type> Sent(int type, int kinds, const std::vector<int32_t>& ranks, const std::vector<int32_t>& levels) {
  if (type < 1 || type > kinds) return {};
  auto at = [type](const std::vector<int32_t>& list) {
    return size_t(type) <= list.size() ? list[size_t(type) - 1] : 0;
  };
  return {Type(type), Rank(std::clamp(at(ranks), 1, 6)), std::clamp(at(levels), 0, kTopLevel)};
}

// An unreadable profile counts as an empty one, so the partner flies the first ship.
PlayerDataUtil::PlayerProfileData ReadProfile(const std::string& profile) try {
  return PlayerDataUtil::StringToObject(profile);
} catch (const DataError& error) {
  Log::Warning(std::string("The partner's profile cannot be read: ") + error.what());
  return {};
}

}  // namespace

Loadout Loadout::ForThisLevel() {
  return {ChooseShip(), ChooseWingman(Side::Left), ChooseWingman(Side::Right), ChooseWing()};
}

Ship Loadout::Backup(AircraftTypeEnum type) { return Owned(type); }

Loadout Loadout::Of(const std::string& profile) {
  PlayerDataUtil::PlayerProfileData sent = ReadProfile(profile);
  using Kinds = PlayerDataUtil::PlayerProfileData;
  // In this order, since the right wingman depends on the left one.
  const int ship = CachePvp::HighestShip(sent), left = CachePvp::HighestWingmanLeft(sent),
            right = CachePvp::HighestWingmanRight(sent), wing = CachePvp::HighestWing(sent);
  Loadout loadout{Sent<AircraftTypeEnum>(ship, Kinds::kShips, sent.listRankPlane, sent.listLevelPlane),
                  Sent<WingmanTypeEnum>(left, Kinds::kWingmen, sent.listRankWingman, sent.listLevelWingmanNew),
                  Sent<WingmanTypeEnum>(right, Kinds::kWingmen, sent.listRankWingman, sent.listLevelWingmanNew),
                  Sent<WingTypeEnum>(wing, Kinds::kWings, sent.listRankWing, sent.listLevelWing)};
  using enum AircraftTypeEnum;
  AircraftTypeEnum& type = loadout.ship.type;
  if (int(type) < 1 || type == CandyPine || type == RadiantStar) type = BataFD;
  return loadout;
}
