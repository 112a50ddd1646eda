#pragma once
#include "engine/ui/label.h"
#include "engine/ui/touch.h"

// A text field. A tap focuses it; a tap elsewhere or the enter key ends the input. Only one has the focus at a time.
class TextInput : public TouchArea {
 public:
  enum class Kind : uint8_t { Any, Number, Code, Password };  // a code has letters from A to Z and digits

  const std::string& value() const { return value_; }
  // Cuts off what is beyond its limit and leaves out what its kind doesn't allow.
  void SetValue(const std::string& value);
  void Submit();
  bool selected() const { return selected_; }
  void Select(bool on);
  // Where the field with the focus is, in pixels, if there is one.
  static std::optional<Rect> Place();

  int limit = 0;  // in characters; 0 is unlimited
  Kind kind = Kind::Any;
  bool multiline = false;   // the enter key begins a new line
  bool keepsFocus = false;  // after the enter key, to go on writing
  Ref<Label> label;         // shows the text, or its end when it is too long
  Ref<SceneObject> hint;    // shown while the text is empty
  Event<std::string> onChange, onSubmit;

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    visit("value", self.value_);
    visit("limit", self.limit);
    visit("kind", self.kind);
    visit("multiline", self.multiline);
    visit("keepsFocus", self.keepsFocus);
    visit("label", self.label);
    visit("hint", self.hint);
    visit("onChange", self.onChange);
    visit("onSubmit", self.onSubmit);
    TouchArea::EachField(self, visit);
  }
  OPERATIONS(SetValue, Submit, Select)

  void Click() override;
  void OnEnabled() override { Show(); }
  void OnFrame() override;
  void OnDisabled() override { Select(false); }

 private:
  std::string Allowed(std::string_view text) const;
  void Type(std::string_view typed);
  void Show();

  std::string value_, composed_;
  bool selected_ = false, caretShown_ = false;
};
