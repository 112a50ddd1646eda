#pragma once
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"

// A bar that shows a value from 0 to 1, on the object of its widget.
class ProgressBar : public TouchArea {
 public:
  float value() const { return value_; }
  void SetValue(float value);

  Ref<UISprite> filling;  // filled up to the value
  Ref<SceneObject> knob;  // placed at the end of the filled part
  Event<float> onChange;

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    visit("value", self.value_);
    visit("filling", self.filling);
    visit("knob", self.knob);
    visit("onChange", self.onChange);
    TouchArea::EachField(self, visit);
  }
  OPERATIONS(SetValue)

  bool Stops() const override { return false; }
  void OnEnabled() override { Show(); }

 protected:
  bool Upright() const;

 private:
  void Show();

  float value_ = 0;
};

// A progress bar that the player can drag.
class Slider : public ProgressBar {
 public:
  int steps = 0;  // snaps to this many evenly spaced values, ends included; 0 is continuous
  FIELDS_AND(ProgressBar, steps)

  bool Stops() const override { return isActive(); }
  bool Drags() const override { return true; }
  void Press(const Finger& finger) override;
  void Drag(const Finger& finger) override;

 private:
  void Follow(const Finger& finger);
};
