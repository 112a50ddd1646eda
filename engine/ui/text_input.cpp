#include "engine/ui/text_input.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/locale/unicode.h"
#include "engine/time/time.h"
#include "engine/ui/pointer.h"

COMPONENT(TextInput)

namespace {

Ref<TextInput> writing;

void DropLast(std::string& text) {
  while (!text.empty() && (text.back() & 0xc0) == 0x80) text.pop_back();
  if (!text.empty()) text.pop_back();
}

}  // namespace

std::string TextInput::Allowed(std::string_view text) const {
  std::string allowed;
  int count = 0;
  for (size_t at = 0; at < text.size() && (!limit || count < limit);) {
    size_t begin = at;
    char32_t c = Unicode::Next(text, at);
    bool digit = c >= '0' && c <= '9', letter = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
    bool fits = kind == Kind::Number ? digit
                : kind == Kind::Code ? digit || letter
                                     : (c >= ' ' && c != 0x7f) || (multiline && c == '\n');
    if (!fits) continue;
    allowed += text.substr(begin, at - begin);
    ++count;
  }
  return allowed;
}

void TextInput::SetValue(const std::string& value) {
  std::string allowed = Allowed(value);
  if (allowed == value_) return;
  value_ = std::move(allowed);
  Show();
  onChange(value_);
}

void TextInput::Submit() {
  std::string text = value_;
  onSubmit(text);
}

void TextInput::Select(bool on) {
  if (on == selected_) return;
  if (on && writing) writing->Select(false);
  selected_ = on;
  writing = on ? this : nullptr;
  SetValue(value_ + std::exchange(composed_, {}));
  Show();
}

std::optional<Rect> TextInput::Place() {
  if (!writing) return {};
  const View view = ViewOf(writing->object());
  const Rect area = writing->object().world().Around(writing->Area());
  return Rect{view.ToPixels(area.low), view.ToPixels(area.high)};
}

void TextInput::Click() {
  Select(true);
  TouchArea::Click();
}

void TextInput::OnFrame() {
  if (!selected_) return;
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase == Touch::kBegan && !Pointer::Holds(*this)) return Select(false);
  }
  if (composed_ != Input::Composed()) {
    composed_ = Input::Composed();
    Show();
  }
  Type(Input::Typed());
  bool caret = std::fmod(Time::Real(), 1.0) < 0.5;
  if (caret != caretShown_) Show();
}

void TextInput::Type(std::string_view typed) {
  if (typed.empty()) return;
  std::string text = value_;
  for (char c : typed) {
    if (c == '\b') {
      DropLast(text);
    } else if (multiline || (c != '\n' && c != '\r')) {
      text += c;
    } else {
      SetValue(text);
      if (!keepsFocus) Select(false);
      Submit();
      if (!selected_) return;
      text = value_;
    }
  }
  SetValue(text);
}

void TextInput::Show() {
  if (hint) hint->SetActive(value_.empty() && !selected_);
  if (!label) return;
  std::string shown = Allowed(value_ + composed_);
  if (kind == Kind::Password) {
    std::string dots;
    for (size_t at = 0; at < shown.size(); Unicode::Next(shown, at)) dots += "\u2022";
    shown = std::move(dots);
  }
  caretShown_ = std::fmod(Time::Real(), 1.0) < 0.5;
  const char* caret = !selected_ ? "" : caretShown_ ? "|" : "[ffffff00]|[-]";
  auto fits = [&](size_t from) {
    label->SetText(Label::Literal(std::string_view(shown).substr(from)) + caret);
    return !label->cut();
  };
  if (fits(0)) return;
  std::vector<size_t> characters;  // where each begins, and the end
  for (size_t at = 0; at < shown.size(); Unicode::Next(shown, at)) characters.push_back(at);
  characters.push_back(shown.size());
  fits(*std::ranges::partition_point(characters, [&](size_t from) { return !fits(from); }));
}
