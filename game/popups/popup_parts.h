#pragma once
#include "engine/draw/visual.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"

// Small helper behaviours for popups.

// Draws the picture or particles on its object just behind an element of the screen.
class UISortBehavior : public Behaviour {
 public:
  Ref<Widget> widgetInFrontOfMe;
  FIELDS(widgetInFrontOfMe)

  void OnCreated() override { m_renderer = Get<Visual>(); }
  void OnLateFrame() override;

 private:
  Ref<Visual> m_renderer;
};

// Resets the scroll view on its object to its start, now and again while its content is being laid out.
class ScrollViewResetPosition : public Behaviour {
 public:
  void OnEnabled() override;
  void UpdatePosition();
  OPERATIONS(UpdatePosition)
};

// While it is enabled, all panels below it are drawn so much further in front, also of popups that open later. It
// disables itself together with its object.
class ChangeDepthLayer : public Behaviour {
 public:
  int32_t depthAdd = 5000;
  FIELDS(depthAdd)

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::vector<Ref<Panel>> listPanelChilds;
};

// The popup "promotion": an empty frame.
class PopupPromotion : public Behaviour {
 public:
  void ButtonBack();
  OPERATIONS(ButtonBack)
};

// Shows a backdrop for as long as it is switched on.
class SharePopupBG : public Behaviour {
 public:
  void OnEnabled() override { shareBackground->SetActive(true); }
  void OnDisabled() override { shareBackground->SetActive(false); }

 private:
  Ref<SceneObject> shareBackground;

  FIELDS(shareBackground)
};
