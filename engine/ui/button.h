#pragma once
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"

// How a button looks in one of its states.
struct ButtonLook {
  Colour colour;
  float scale = 1;
  FIELDS(colour, scale)
};

// A button, on the object of its widget. It shrinks a little while pressed. A disabled one is dimmed and still blocks
// touches. State colours are multiplied onto the widget's own colour and never change it.
class Button : public TouchArea {
 public:
  ButtonLook normal, pressed{{0.82f, 0.86f, 0.95f, 1}, 0.95f}, disabled{{0.55f, 0.58f, 0.66f, 1}, 1};
  FIELDS_AND(TouchArea, normal, pressed, disabled)

  // That of the button at rest, so that a finger on its edge still presses it when it has shrunk.
  Rect Area() const override;
  bool Stops() const override { return true; }
  void Press(const Finger& finger) override;
  void Release(const Finger& finger) override;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnAnimation() override;

 private:
  void TurnTo(const ButtonLook& look, bool atOnce);
  void Show();

  ButtonLook shown_, from_, to_;
  float share_ = 1;         // progress of the blend from one look to the next
  Vec2 ownScale_, scaled_;  // the object's scale without and with the look applied
};

// A button that switches between on and off. Toggles with the same non-zero group act as radio buttons.
class Toggle : public Button {
 public:
  bool value() const { return value_; }
  void SetValue(bool on);

  int group = 0;
  bool mayBeNone = false;    // in a group: tapping the one that is on switches it off
  Ref<SceneObject> on, off;  // shown while it is on, and while it is off
  Event<bool> onChange;

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    visit("value", self.value_);
    visit("group", self.group);
    visit("mayBeNone", self.mayBeNone);
    visit("on", self.on);
    visit("off", self.off);
    visit("onChange", self.onChange);
    Button::EachField(self, visit);
  }
  OPERATIONS(SetValue)

  // The toggle of a group that is on, if any.
  static Ref<Toggle> Chosen(int group);

  void Click() override;
  void OnEnabled() override;

 private:
  void ShowValue();

  bool value_ = false;
};
