#pragma once
#include "engine/ui/widget.h"

// A picture in the UI, chosen by name; an unknown name shows nothing. A picture with cuts is nine-sliced, so one
// drawing serves panels and buttons of any size. Without a size of its own it takes the picture's.
class UISprite : public Widget {
 public:
  enum class Fill : uint8_t {
    Whole,
    Tiled,       // repeats the picture in its own size
    Horizontal,  // filled from the left
    Vertical,    // filled from the bottom
    Radial,      // filled clockwise from the top
  };

  const std::string& spriteName() const { return picture_.str(); }
  const PictureName& picture() const { return picture_; }
  void SetPicture(const PictureName& picture) override { picture_ = picture; }

  // The visible fraction of a filled picture, from 0 to 1.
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
    visit("backdrop", self.backdrop_);
    Widget::EachField(self, visit);
  }

 protected:
  void Show(Canvas& canvas, Colour colour) override;

 private:
  Vec2 NaturalSize() const;
  bool Fills(Rect view) const;
  void ShowTiled(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const;
  void ShowShare(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const;
  void ShowLeaning(Canvas& canvas, const Picture& picture, Rect area, Colour colour, float share) const;
  void ShowRadial(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const;

  // The vertex for a point of the picture, given in fractions of its width and height.
  Canvas::Corner CornerAt(const Picture& picture, Rect area, Paint paint, Vec2 share) const;

  PictureName picture_;
  Fill kind_ = Fill::Whole;
  float fill_ = 1;
  float lean_ = 0;          // for bars with slanted cells: the slant to the right, relative to the height
  bool backwards_ = false;  // fills from the other end
  bool mirrored_ = false;   // left and right change places
  bool backdrop_ = false;   // its picture is opaque and fills the screen, so what lies behind can be left out
};
