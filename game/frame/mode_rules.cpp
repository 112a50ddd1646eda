/*
 * Maps the current game mode to one of four constant rule sets, which callers may hold by
 * reference, though a held one doesn't follow a later change of mode.
 */
#include "game/frame/mode_rules.h"

#include "game/frame/game_context.h"

const ModeRules& ModeRules::Now() {
  static constexpr ModeRules kAlone, kMatch{.isMatch = true},
      kPair{.isMatch = true, .isPair = true, .itemGunsFire = false}, kClanWar{.itemGunsFire = false};
  using enum GameContext::ModeGamePlay;
  switch (GameContext::modeGamePlay) {
    case pvp:
    case Tournament: return kMatch;
    case PVP2vs2: return kPair;
    case ClanWarCollection:
    case ClanWarBoss: return kClanWar;
    // A mode not named above gets the rules of playing alone.
    default: return kAlone;
  }
}
