#include "game/popups/change_depth_layer.h"

#include "engine/device/log.h"
#include "engine/ui/panel.h"

COMPONENT(ChangeDepthLayer)

void ChangeDepthLayer::OnEnabled() {
  Log::Info("ChangeDepthLayer: " + object().name().str() + " " + std::to_string(depthAdd));
  listPanelChilds = object().GetAll<Panel>(true);
  for (Ref<Panel>& panel : listPanelChilds) panel->SetOrder(panel->order() + depthAdd);
}

void ChangeDepthLayer::OnDisabled() {
  for (Ref<Panel>& panel : listPanelChilds) {
    if (panel) panel->SetOrder(panel->order() - depthAdd);
  }
  listPanelChilds.clear();
  depthAdd = 5000;
  SetEnabled(false);
}
