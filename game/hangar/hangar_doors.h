#pragma once
#include "engine/object/behaviour.h"

// The home screen's four buttons into the hangars. Wingmen and wings open as the campaign goes on.
class HangarDoors : public Behaviour {
 public:
  void OpenAircraft();
  void OpenLeftWingman();
  void OpenRightWingman();
  void OpenWing();

  void OnEnabled() override;

  OPERATIONS(OpenAircraft, OpenLeftWingman, OpenRightWingman, OpenWing)
};
