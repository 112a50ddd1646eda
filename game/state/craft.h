#pragma once
#include <string>

// What the player flies: ships, the wingmen beside them, and wings. Saved keys hold these names.

enum class AircraftTypeEnum {
  BataFD = 1,
  SkyWraith,
  FuryOfAres,
  CandyPine,
  RadiantStar,
  MacBird,
  TwilightX,
  StarBomb,
  IceShard,
  ThunderBolt
};

enum class WingmanTypeEnum {
  None,
  GatlingGun,
  AutoGatlingGun,
  Lazer,
  DoubleGalting,
  HomingMissile,
  Splasher,
  LightningBlade
};

enum class WingTypeEnum { None, WingOfJustice, WingOfRedemption, WingOfResolution };

// "BataFD"; empty for a number that is no craft.
std::string NameOf(AircraftTypeEnum type);
std::string NameOf(WingmanTypeEnum type);
std::string NameOf(WingTypeEnum type);

// The name of a ship's picture at a rank, from 1 for C.
std::string PictureOf(AircraftTypeEnum type, int rank);
