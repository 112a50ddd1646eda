#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/fields.h"

// A player's progress as the server and other players see it. Lists are indexed by craft type minus 1.
struct PlayerDataUtil {
  struct PlayerProfileData {
    int32_t selectedShip = 0, selectedLeftWingman = 0, selectedRightWingman = 0, selectedWing = 0;
    std::vector<int32_t> listRankPlane, listLevelPlane, listRankWingman, listLevelWingmanNew, listRankWing,
        listLevelWing;
    FIELDS(selectedShip, selectedLeftWingman, selectedRightWingman, selectedWing, listRankPlane, listLevelPlane,
           listRankWingman, listLevelWingmanNew, listRankWing, listLevelWing)
  };

  static PlayerProfileData StringToObject(const std::string& data) {
    return FromJson<PlayerProfileData>(Json::Parse(data));
  }
};
