#include "engine/ui/label.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "engine/ui/font.h"

COMPONENT(Label)

struct Label::Measured {
  MarkedText text;
  TextLayout layout;
  float fittedSize;
  int generation;
};

void Term::ReadJson(const Json& json) {
  name = json.Text();
  if (!name.empty() && !Texts::Find(name)) throw DataError("there is no text for \"" + name + '"');
}

const std::string& Label::text() const {
  if (!term_.name.empty()) Layout();
  return text_;
}

void Label::SetText(std::string text) {
  term_ = {};
  if (text == text_) return;
  text_ = std::move(text);
  measured_.reset();
}

void Label::SetTerm(const std::string& term) {
  term_ = {term};
  measured_.reset();
}

void Label::SetFontSize(float size) {
  style_.size = size;
  measured_.reset();
}

void Label::SetLargest(float size) {
  if (size == largest_) return;
  largest_ = size;
  measured_.reset();
}

void Label::SetFit(TextFit fit) {
  if (fit == fit_) return;
  fit_ = fit;
  measured_.reset();
}

void Label::SetSize(Vec2 size) {
  Widget::SetSize(size);
  measured_.reset();
}

const TextLayout& Label::Layout() const {
  if (!measured_ || measured_->generation != Font::Generation()) {
    if (!term_.name.empty()) text_ = Texts::Find(term_.name).value_or("");
    MarkedText text(text_);
    TextLayout layout = LayOut(text, style_, fit_, size_, maxLines_);
    float fitted = layout.letterSize;
    if (largest_ < fitted) {
      TextStyle smaller = style_;
      smaller.size = largest_;
      layout = LayOut(text, smaller, fit_, size_, maxLines_);
    }
    measured_ =
        std::make_shared<const Measured>(Measured{std::move(text), std::move(layout), fitted, Font::Generation()});
  }
  return measured_->layout;
}

float Label::fittedSize() const {
  Layout();
  return measured_->fittedSize;
}

Vec2 Label::size() const {
  if (fit_ == TextFit::Grow) return Layout().size;
  if (fit_ == TextFit::GrowDown) return {size_.x > 0 ? size_.x : Layout().size.x, Layout().size.y};
  return {size_.x > 0 ? size_.x : Layout().size.x, size_.y > 0 ? size_.y : Layout().size.y};
}

// ---- drawing

// Draws glyphs on the canvas, batching consecutive ones from the same page.
class Label::Brush {
 public:
  // `place` is the transform of the text's upper left corner.
  Brush(Canvas& canvas, const Transform& place, const TextLayout& layout, float letterPixels)
      : canvas_(canvas), place_(place), layout_(layout), letterPixels_(letterPixels) {
    float wanted = layout.letterSize * place.up.Length() * canvas.view().pixelsPerUnit;
    bool upright = place.right.x > 0 && !place.right.y && !place.up.x && place.right.x == place.up.y;
    sharp_ = upright && std::abs(wanted - letterPixels) < 0.2f;
    pixel_ = layout.letterSize / letterPixels;
  }
  ~Brush() { Flush(); }

  // Draws a glyph, or its outline if `outline` is above 0, with a vertical gradient from `top` to `foot`.
  void Put(const TextLayout::Placed& letter, Vec2 offset, float outline, Colour top, Colour foot) {
    Vec2 at = place_.Point(letter.at + offset), right = place_.right * pixel_, up = place_.up * pixel_;
    int shift = 0;
    if (sharp_) {  // snaps the glyph to the screen's pixel grid
      const View& view = canvas_.view();
      Vec2 pixel = view.ToPixels(at);
      shift = int((pixel.x - std::floor(pixel.x)) * 4);
      at = view.ToWorld({std::floor(pixel.x), std::round(pixel.y)});
      right = {1 / view.pixelsPerUnit, 0}, up = {0, 1 / view.pixelsPerUnit};
    }
    const GlyphImage& image = GlyphFor(letter.face, letter.glyph, letterPixels_, shift, outline / pixel_);
    if (image.page < 0) return;
    if (image.page != page_) Flush();
    page_ = image.page;

    const Vec2 low = image.low, high = image.high;
    Paint below(Fading(top, foot, low.y)), above(Fading(top, foot, high.y));
    corners_.push_back({at + right * low.x + up * low.y, image.uv.low, below});
    corners_.push_back({at + right * low.x + up * high.y, {image.uv.low.x, image.uv.high.y}, above});
    corners_.push_back({at + right * high.x + up * high.y, image.uv.high, above});
    corners_.push_back({at + right * high.x + up * low.y, {image.uv.high.x, image.uv.low.y}, below});
  }

  void Underline(float from, float to, float line, Colour colour) {
    Flush();
    float y = line - layout_.letterSize * 0.14f, thick = layout_.letterSize * 0.07f;
    canvas_.Draw(Picture::White(), place_, {{from, y - thick}, {to, y}}, colour);
  }

 private:
  // The gradient's colour at this height above the baseline, in glyph pixels.
  Colour Fading(Colour top, Colour foot, float height) const {
    if (top == foot) return top;
    return Lerp(foot, top, std::clamp(height * pixel_ / (layout_.ascent * 0.8f), 0.f, 1.f));
  }

  void Flush() {
    if (!corners_.empty()) canvas_.Quads(page_, corners_);
    corners_.clear();
  }

  Canvas& canvas_;
  const Transform place_;
  const TextLayout& layout_;
  float letterPixels_, pixel_;  // the rasterised font size, and one glyph pixel in units
  bool sharp_;                  // not rotated, and drawn at its rasterised size
  int page_ = -1;

  static inline std::vector<Canvas::Corner> corners_;  // reused between labels, to avoid allocations
};

// The size at which to rasterise. While a label is being scaled its glyphs are stretched. They are drawn anew when it
// stops, and whenever they are twice as large as they were drawn.
float Label::SharpSize(float wanted) {
  wanted = std::clamp(std::round(wanted * 4) / 4, 4.f, 200.f);
  if (wanted == lastWanted_ || wanted >= 2 * drawnSize_) drawnSize_ = wanted;
  lastWanted_ = wanted;
  return drawnSize_;
}

float Label::LeftOf(const TextLayout::Line& line) const {
  float share = align_ == Align::Automatic ? pivot().x : align_ == Align::Left ? 0 : align_ == Align::Right ? 1 : 0.5f;
  return (width() - line.width) * share;
}

Vec2 Label::Corner() const {
  const Rect area = Area();
  return {area.low.x, area.high.y - (area.Size().y - Layout().size.y) * (1 - pivot().y)};
}

Rect Label::TextArea() const {
  const Vec2 corner = Corner();
  Rect area{corner, corner};
  for (const TextLayout::Line& line : Layout().lines) {
    const float left = corner.x + LeftOf(line);
    area = {{std::min(area.low.x, left), area.low.y}, {std::max(area.high.x, left + line.width), area.high.y}};
  }
  area.low.y -= Layout().size.y;
  return area;
}

bool Label::lacksLetters() const {
  return std::ranges::any_of(Layout().letters, [](const TextLayout::Placed& letter) { return letter.glyph == 0; });
}

void Label::Show(Canvas& canvas, Colour colour) {
  const TextLayout& layout = Layout();
  if (layout.letters.empty() || !object().world().up.SquaredLength()) return;
  Transform place = object().world() * Transform{{1, 0}, {0, 1}, Corner()};
  Brush brush(canvas, place, layout, SharpSize(layout.letterSize * place.up.Length() * canvas.view().pixelsPerUnit));

  auto band = [&](Colour tint, Vec2 offset) {
    tint.a *= colour.a;
    for (const TextLayout::Line& line : layout.lines) {
      Vec2 start = Vec2{LeftOf(line), 0} + offset;
      for (size_t i = line.begin; i < line.end; ++i) brush.Put(layout.letters[i], start, outline_, tint, tint);
    }
  };
  if (shadowColour_.a > 0) band(shadowColour_, shadow_);
  if (outline_ > 0) band(outlineColour_, {});
  ShowLetters(brush, colour);
}

void Label::ShowLetters(Brush& brush, Colour colour) const {
  const TextLayout& layout = Layout();
  Colour shaded = shade();
  for (const TextLayout::Line& line : layout.lines) {
    float left = LeftOf(line);
    for (size_t i = line.begin; i < line.end; ++i) {
      const TextLayout::Placed& letter = layout.letters[i];
      const MarkedText::Part& part = measured_->text.parts[letter.part];
      Colour top = part.colour ? *part.colour * shaded : colour;
      brush.Put(letter, {left, 0}, 0, top, gradient_ && !part.colour ? *gradient_ * shaded : top);
      if (!part.underlined) continue;
      float end = i + 1 < line.end ? layout.letters[i + 1].at.x : line.width;
      brush.Underline(left + letter.at.x, left + end, line.top - layout.ascent, top);
    }
  }
}
