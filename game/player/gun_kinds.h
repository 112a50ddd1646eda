#pragma once

// Which part of a player's craft fires a pattern.
enum class TypePlaneShot { Aircraft, LeftWingman, RightWingman, Wing };

// The gun whose power a player's bullet carries.
enum class TypeGunPlayerShotBulletHell {
  AircraftMainPower,
  AircraftSecondPower,
  WingmanMainPower,
  WingmanSecondPower,
  RightWingmanSecondPower,
  ActiveSkillGunPower,
  WingPower,
  None
};

// The player at this device, or the partner of a two-against-two match.
enum class TypePlayerByModeEnum { CampaignPlayer, PvP2v2Player };
