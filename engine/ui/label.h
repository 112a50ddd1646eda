#pragma once
#include <memory>

#include "engine/ui/text.h"
#include "engine/ui/widget.h"

// The key of a localised text. In data an unknown term is an error.
struct Term {
  std::string name;
  void ReadJson(const Json& json);
};

// A text on the screen. It is laid out on demand, so its size is correct right after a change, and it is drawn sharp at
// any scale. Markup changes its look: [ff8000]colour[-], [ff800080] with opacity, [b]bold[/b], [u]underlined[/u].
class Label : public Widget {
 public:
  enum class Align : uint8_t { Automatic, Left, Center, Right };  // Automatic follows the pivot

  const std::string& text() const;
  void SetText(std::string text);
  // Shows the text of this term, also after a change of the language, until another text is set.
  void SetTerm(const std::string& term);
  // Escapes untrusted text, such as a player's name, so that it is not read as markup: "[b]" + Label::Literal(name) +
  // "[/b]".
  static std::string Literal(std::string_view text) { return MarkedText::Literal(text); }

  float fontSize() const { return style_.size; }
  void SetFontSize(float size);
  // Keeps the letters from being larger than this, even if there is room: texts beside each other then look alike.
  void SetLargest(float size);
  void SetFit(TextFit fit);
  // The width of the outline around the letters; 0 for none.
  void SetOutline(float width) { outline_ = width; }
  void SetOutlineColour(Colour colour) { outlineColour_ = colour; }

  // The label's size; with the fits Grow and GrowDown it follows the text.
  Vec2 size() const override;
  void SetSize(Vec2 size) override;
  // What the letters themselves cover.
  Vec2 textSize() const { return Layout().size; }
  // The same as an area around the object.
  Rect TextArea() const;
  // The font size at which the text fits.
  float fittedSize() const;
  // Whether something had to be cut off.
  bool cut() const { return Layout().cut; }
  // Whether no font has one of its characters.
  bool lacksLetters() const;

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    visit("text", self.text_);
    visit("term", self.term_);
    visit("font", self.style_.font);
    visit("fontSize", self.style_.size);
    visit("bold", self.style_.bold);
    visit("letterSpacing", self.style_.letterSpacing);
    visit("lineSpacing", self.style_.lineSpacing);
    visit("fit", self.fit_);
    visit("maxLines", self.maxLines_);
    visit("align", self.align_);
    visit("outline", self.outline_);
    visit("outlineColour", self.outlineColour_);
    visit("shadow", self.shadow_);
    visit("shadowColour", self.shadowColour_);
    visit("gradient", self.gradient_);
    Widget::EachField(self, visit);
  }
  OPERATIONS(SetText, SetTerm)

 protected:
  void Show(Canvas& canvas, Colour colour) override;

 private:
  struct Measured;
  class Brush;

  const TextLayout& Layout() const;
  void ShowLetters(Brush& brush, Colour colour) const;
  float LeftOf(const TextLayout::Line& line) const;
  Vec2 Corner() const;  // the upper left one of the text
  float SharpSize(float wanted);

  mutable std::string text_;
  Term term_;
  TextStyle style_;
  float largest_ = 1e9f;
  TextFit fit_ = TextFit::Shrink;
  int maxLines_ = 0;
  Align align_ = Align::Automatic;
  float outline_ = 0;
  Colour outlineColour_ = Colour::Hex(0x050a1c);
  Vec2 shadow_;  // the offset of the drop shadow
  Colour shadowColour_ = Colour::Hex(0x050a1c, 0);
  std::optional<Colour> gradient_;  // the colour at the bottom of each line

  mutable std::shared_ptr<const Measured> measured_;
  float drawnSize_ = 0, lastWanted_ = 0;  // font sizes in pixels
};
