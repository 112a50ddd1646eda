/*
 * Looks for a picture of exactly the given name first, and only without one gathers those that
 * Picture::Frames finds.
 */
#include "engine/draw/frames.h"

Frames::Frames(const std::string& name) {
  if (PictureName single(name); single)
    pictures_.push_back(single);
  else
    for (const Picture* picture : Picture::Frames(name)) pictures_.emplace_back(picture->name);
}

void Frames::ReadJson(const Json& json) {
  *this = Frames(json.Text());
  if (empty()) throw DataError("no picture's name is or begins with \"" + json.Text() + '"');
}
