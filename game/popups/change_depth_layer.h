#pragma once
#include "engine/object/behaviour.h"

class Panel;

// Raises a popup above the others while this component is enabled. When the popup closes, it restores the depth and
// disables itself.
class ChangeDepthLayer : public Behaviour {
 public:
  int32_t depthAdd = 5000;
  FIELDS(depthAdd)

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::vector<Ref<Panel>> listPanelChilds;
};
