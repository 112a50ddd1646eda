/*
 * Walks JSON data and marks as held the atlas page of every picture that its texts lead to. Texts
 * are tried as picture names, as frame prefixes and as content files, whose data is walked in
 * turn. One set of visited entries lasts for a single search and keeps it from going round in
 * circles.
 */
#include "engine/draw/preload.h"

#include <unordered_set>

#include "engine/data/content.h"
#include "engine/draw/pages.h"
#include "engine/draw/picture.h"
#include "engine/object/loader.h"

COMPONENT(NotPreloaded)

namespace {

class PictureSearch {
 public:
  void Through(const Json& data) {
    if (data.IsText()) Follow(data.Text());
    if (data.IsObject()) ThroughObject(data);
    if (!data.IsList()) return;
    for (const Json& item : data.Items()) Through(item);
  }

  void Follow(const std::string& name) {
    // Entering the name before following it ends the search when content files name each other.
    if (!seen_.insert(name).second) return;
    if (const Picture* picture = Picture::Find(name)) Hold(*picture);
    // Frames are named by their prefix, or by the first of them.
    std::string prefix = name.ends_with("_0") ? name.substr(0, name.size() - 1) : name;
    for (const Picture* frame : Picture::Frames(prefix)) Hold(*frame);
    for (const char* folder : {"templates/", "particles/", "animators/", "figures/"}) {
      std::string file = folder + name + ".json";
      if (!Content::Find(file).empty()) Through(*Content::ReadJson(file));
    }
  }

 private:
  void ThroughObject(const Json& object) {
    // Merging first leaves out the template's pictures that the object replaces.
    if (object.Find("template")) {
      // The whole text of the object is the key, since the same template with other replacements
      // can lead to other pictures.
      if (seen_.insert(object.Dump()).second) ThroughObject(WithTemplate(object));
    } else if (const Json* mark = object.Find("NotPreloaded")) {
      // A mark without fields leaves out the object with all that it contains.
      if (const Json* fields = mark->Find("fields")) ThroughObject(Without(object, *fields));
    } else {
      for (const auto& [key, value] : object.Members()) {
        if (key != "name") Through(value);
      }
    }
  }

  static Json Without(Json object, const Json& fields) {
    // The mark must go, or ThroughObject would find it again and never end.
    std::erase_if(object.Members(), [](const Json::Member& member) { return member.name == "NotPreloaded"; });
    for (auto& [key, behaviour] : object.Members()) {
      for (const Json& field : fields.Items()) {
        // Through passes over null, so the field leads nowhere.
        if (behaviour.Find(field.Text())) behaviour[field.Text()] = nullptr;
      }
    }
    return object;
  }

  static void Hold(const Picture& picture) {
    Pages::At(picture.page).held = true;
    if (picture.twin) Hold(*picture.twin);
  }

  std::unordered_set<std::string> seen_;
};

}  // namespace

void Preload::Data(const Json& data) { PictureSearch().Through(data); }
void Preload::Named(const std::string& name) { PictureSearch().Follow(name); }

void Preload::Ahead(const std::string& name) {
  for (const Picture* picture = Picture::Find(name); picture; picture = picture->twin) Pages::Expect(picture->page);
}
