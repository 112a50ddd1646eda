#pragma once
#include "engine/object/behaviour.h"

class Panel;

// Lifts a popup above the others for as long as it is switched on. When the popup closes it lowers it again and
// switches itself off.
class ChangeDepthLayer : public Behaviour {
 public:
  int32_t depthAdd = 5000;
  FIELDS(depthAdd)

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::vector<Ref<Panel>> listPanelChilds;
};
