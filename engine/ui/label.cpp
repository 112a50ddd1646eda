#include "engine/ui/label.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "engine/ui/font.h"

COMPONENT(Label)

struct Label::Measured {
  MarkedText text;
  TextLayout layout;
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

void Label::SetFont(const std::string& family) {
  style_.font = family;
  measured_.reset();
}

void Label::SetFontSize(float size) {
  style_.size = size;
  measured_.reset();
}

void Label::SetBold(bool bold) {
  style_.bold = bold;
  measured_.reset();
}

void Label::SetFit(TextFit fit) {
  fit_ = fit;
  measured_.reset();
}

void Label::SetMaxLines(int lines) {
  maxLines_ = lines;
  measured_.reset();
}

void Label::SetSize(Vec2 size) {
  Widget::SetSize(size);
  measured_.reset();
}

void Label::SetOutline(float width, Colour colour) {
  outline_ = width;
  outlineColour_ = colour;
}

void Label::SetShadow(Vec2 offset, Colour colour) {
  shadow_ = offset;
  shadowColour_ = colour;
}

const TextLayout& Label::Layout() const {
  if (!measured_ || measured_->generation != Font::Generation()) {
    if (!term_.name.empty()) text_ = Texts::Find(term_.name).value_or("");
    MarkedText text(text_);
    TextLayout layout = LayOut(text, style_, fit_, size_, maxLines_);
    measured_ = std::make_shared<const Measured>(Measured{std::move(text), std::move(layout), Font::Generation()});
  }
  return measured_->layout;
}

Vec2 Label::size() const {
  if (fit_ == TextFit::Grow) return Layout().size;
  if (fit_ == TextFit::GrowDown) return {size_.x > 0 ? size_.x : Layout().size.x, Layout().size.y};
  return {size_.x > 0 ? size_.x : Layout().size.x, size_.y > 0 ? size_.y : Layout().size.y};
}

// ---- drawing

// Gathers letters for the canvas, as many as lie on the same page.
struct Label::Brush {
  Canvas& canvas;
  Transform place;   // from the upper left corner of the text's area
  float pixels;      // a unit's length on the screen
  float letterSize;  // in pixels, as the letters are drawn on their page
  bool sharp;        // upright and in its own size: letters fall on whole pixels
  mutable std::vector<Canvas::Corner> corners;
  mutable int page = -1;

  void Add(int from, const std::array<Canvas::Corner, 4>& quad) const {
    if (from != page) Flush();
    page = from;
    corners.insert(corners.end(), quad.begin(), quad.end());
  }
  void Flush() const {
    if (!corners.empty()) canvas.Quads(page, corners);
    corners.clear();
  }
};

// While a label grows or shrinks, its letters are stretched; they are drawn anew once it rests.
float Label::SharpSize(float wanted) {
  wanted = std::clamp(std::round(wanted * 4) / 4, 4.f, 200.f);
  if (wanted == lastWanted_ || !drawnSize_) drawnSize_ = wanted;
  lastWanted_ = wanted;
  return drawnSize_;
}

float Label::LeftOf(const TextLayout::Line& line) const {
  float share = align_ == Align::Automatic ? pivot().x : align_ == Align::Left ? 0 : align_ == Align::Right ? 1 : 0.5f;
  return (width() - line.width) * share;
}

void Label::Show(Canvas& canvas, Colour colour) {
  const TextLayout& layout = Layout();
  if (layout.letters.empty()) return;
  Rect area = Area();
  float top = area.high.y - (area.Size().y - layout.size.y) * (1 - pivot().y);
  const Transform& world = object().world();
  float pixels = world.up.Length() * canvas.view().pixelsPerUnit;
  if (pixels <= 0) return;
  float size = SharpSize(layout.letterSize * pixels);
  bool upright = world.right.x > 0 && world.up.y > 0 && !world.right.y && !world.up.x && world.right.x == world.up.y;
  Brush brush{canvas, world * Transform{{1, 0}, {0, 1}, {area.low.x, top}}, pixels, size,
              upright && std::abs(size - layout.letterSize * pixels) < 0.2f};

  if (shadowColour_.a > 0)
    ShowLetters(brush, shadowColour_.WithAlpha(shadowColour_.a * colour.a), {}, outline_, shadow_);
  if (outline_ > 0) ShowLetters(brush, outlineColour_.WithAlpha(outlineColour_.a * colour.a), {}, outline_, {});
  std::optional<Colour> foot;
  if (gradient_) foot = (colour * *gradient_).WithAlpha(colour.a);
  ShowLetters(brush, colour, foot, 0, {});
  ShowUnderlines(brush, colour);
  brush.Flush();
}

void Label::ShowLetters(const Brush& brush, Colour colour, std::optional<Colour> foot, float outline,
                        Vec2 offset) const {
  const TextLayout& layout = Layout();
  const View& view = brush.canvas.view();
  float stretch = layout.letterSize / brush.letterSize;  // units a pixel of the page takes
  bool ownColour = !outline && offset == Vec2{};
  for (const TextLayout::Line& line : layout.lines) {
    Vec2 start = Vec2{LeftOf(line), 0} + offset;
    for (size_t i = line.begin; i < line.end; ++i) {
      const TextLayout::Placed& letter = layout.letters[i];
      Vec2 at = brush.place.Point(start + letter.at);
      int shift = 0;
      if (brush.sharp) {
        Vec2 pixel = view.ToPixels(at);
        shift = int((pixel.x - std::floor(pixel.x)) * 4);
        at = view.ToWorld({std::floor(pixel.x), std::round(pixel.y)});
      }
      const GlyphImage& image = GlyphFor(letter.face, letter.glyph, brush.letterSize, shift, outline / stretch);
      if (image.page < 0) continue;

      Colour top = colour, bottom = foot.value_or(colour);
      const MarkedText::Part& part = measured_->text.parts[letter.part];
      if (ownColour && part.colour) top = bottom = part.colour->WithAlpha(part.colour->a * colour.a);
      // Sharp letters cover exactly the pixels of their picture.
      float unit = brush.sharp ? 1 / view.pixelsPerUnit : stretch;
      Vec2 right = brush.sharp ? Vec2{unit, 0} : brush.place.right * unit;
      Vec2 up = brush.sharp ? Vec2{0, unit} : brush.place.up * unit;
      auto corner = [&](float x, float y, float u, float v, Colour tint) {
        return Canvas::Corner{at + right * x + up * y, {u, v}, Paint(tint)};
      };
      auto shade = [&](float y) {  // how far below the letter's top in its line
        float share = std::clamp(1 - (y * stretch) / (layout.ascent * 0.8f), 0.f, 1.f);
        return top == bottom ? top : Lerp(top, bottom, share);
      };
      const Rect& uv = image.uv;
      brush.Add(image.page, {corner(image.low.x, image.low.y, uv.low.x, uv.low.y, shade(image.low.y)),
                             corner(image.low.x, image.high.y, uv.low.x, uv.high.y, shade(image.high.y)),
                             corner(image.high.x, image.high.y, uv.high.x, uv.high.y, shade(image.high.y)),
                             corner(image.high.x, image.low.y, uv.high.x, uv.low.y, shade(image.low.y))});
    }
  }
}

void Label::ShowUnderlines(const Brush& brush, Colour colour) const {
  const TextLayout& layout = Layout();
  const std::vector<MarkedText::Part>& parts = measured_->text.parts;
  float thick = layout.letterSize * 0.07f, below = layout.letterSize * 0.14f;
  for (const TextLayout::Line& line : layout.lines) {
    float left = LeftOf(line);
    for (size_t i = line.begin; i < line.end;) {
      uint32_t part = layout.letters[i].part;
      size_t end = i;
      while (end < line.end && layout.letters[end].part == part) ++end;
      if (parts[part].underlined) {
        float from = left + layout.letters[i].at.x;
        float to = left + (end < line.end ? layout.letters[end].at.x : line.width);
        float y = line.top - layout.ascent - below;
        Colour tint = parts[part].colour ? parts[part].colour->WithAlpha(parts[part].colour->a * colour.a) : colour;
        brush.Flush();
        brush.canvas.Draw(Picture::White(), brush.place, {{from, y - thick}, {to, y}}, tint);
      }
      i = end;
    }
  }
}
