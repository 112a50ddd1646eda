#pragma once
#include <memory>
#include <string_view>

#include "engine/ui/widget.h"

// An image loaded at run time, such as a player's portrait. Its texture is freed with its last owner.
class Photo {
 public:
  // Decodes a PNG or JPEG file. Returns nullptr for an invalid file, or one with a side above 2048 pixels.
  static std::shared_ptr<const Photo> Decode(std::string_view file);
  // Rows from the top; red, green, blue and opacity, a byte each.
  static std::shared_ptr<const Photo> FromPixels(int width, int height, const uint8_t* pixels);
  ~Photo();
  Photo(const Photo&) = delete;

  int page() const { return page_; }
  Vec2 size() const { return size_; }

 private:
  Photo(int page, Vec2 size) : page_(page), size_(size) {}

  int page_;
  Vec2 size_;
};

// Shows a photo, filling its area: what is too wide or too high is left out at the edges. Round for portraits. While it
// has no photo it shows its picture, if it has one.
class UITexture : public Widget {
 public:
  void SetPhoto(std::shared_ptr<const Photo> photo) { photo_ = std::move(photo); }
  const std::shared_ptr<const Photo>& photo() const { return photo_; }

  bool round = false;
  PictureName picture;
  FIELDS_AND(Widget, round, picture)

 protected:
  void Show(Canvas& canvas, Colour colour) override;

 private:
  std::shared_ptr<const Photo> photo_;
};
