#pragma once
#include "engine/ui/widget.h"

// A picture on the screen, chosen by its name; an unknown name shows nothing. Pictures with cuts stretch in nine parts,
// so panels and buttons of any size need one drawing. Without a size of its own it has the picture's.
class UISprite : public Widget {
 public:
  enum class Fill : uint8_t {
    Whole,
    Tiled,       // repeats the picture in its own size
    Horizontal,  // the rest show a share of it, from the left ...
    Vertical,    // ... from below ...
    Radial,      // ... clockwise from the top
  };

  const std::string& spriteName() const { return picture_.str(); }
  const PictureName& picture() const { return picture_; }
  void SetPicture(const PictureName& picture) override { picture_ = picture; }

  // The share that is shown of a filled picture, from 0 to 1.
  float fill() const { return fill_; }
  void SetFill(float share) { fill_ = share; }

  // Takes the picture's own size.
  void MakePixelPerfect();
  Vec2 size() const override;

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    visit("picture", self.picture_);
    visit("kind", self.kind_);
    visit("fill", self.fill_);
    visit("lean", self.lean_);
    visit("backwards", self.backwards_);
    visit("mirrored", self.mirrored_);
    Widget::EachField(self, visit);
  }

 protected:
  void Show(Canvas& canvas, Colour colour) override;

 private:
  Vec2 NaturalSize() const;
  void ShowTiled(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const;
  void ShowShare(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const;
  void ShowLeaning(Canvas& canvas, const Picture& picture, Rect area, Colour colour, float share) const;
  void ShowRadial(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const;

  // A point of the picture, by its share of width and height.
  Canvas::Corner CornerAt(const Picture& picture, Rect area, Paint paint, Vec2 share) const;

  PictureName picture_;
  Fill kind_ = Fill::Whole;
  float fill_ = 1;
  float lean_ = 0;          // of bars with slanted cells: how far they lean to the right, in heights
  bool backwards_ = false;  // fills from the other end
  bool mirrored_ = false;   // left and right change places
};
