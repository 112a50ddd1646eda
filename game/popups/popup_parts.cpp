#include "game/popups/popup_parts.h"

#include "engine/device/log.h"
#include "engine/ui/scroll_view.h"
#include "game/frame/extension_methods.h"
#include "game/popups/popup_manager.h"

COMPONENT(UISortBehavior)
COMPONENT(ScrollViewResetPosition)
COMPONENT(ChangeDepthLayer)
COMPONENT(PopupPromotion)
COMPONENT(SharePopupBG)

void UISortBehavior::OnLateFrame() {
  if (!widgetInFrontOfMe || !widgetInFrontOfMe->isActive()) return;
  m_renderer->order =
      widgetInFrontOfMe->panel() ? widgetInFrontOfMe->panel()->drawingOrder() : widgetInFrontOfMe->order;
  m_renderer->depth = widgetInFrontOfMe->depth - 1;
}

void ScrollViewResetPosition::OnEnabled() {
  if (!Get<ScrollView>()) return;
  for (float delay : {0.02f, 0.1f, 0.5f})
    ExtensionMethods::Delay(
        *this, delay, [this] { UpdatePosition(); }, true);
}

void ScrollViewResetPosition::UpdatePosition() {
  if (auto view = Get<ScrollView>()) view->ResetPosition();
}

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

void PopupPromotion::ButtonBack() { PopupManager::Instance()->HidePromotionPopup(); }
