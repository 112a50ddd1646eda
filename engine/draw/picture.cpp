/*
 * Turns the index of drawings into Picture records and answers lookups by name or by numbered
 * prefix. The index is read once, at the first lookup that needs it, and the records then live
 * until the program ends, so callers may keep the pointers. Drawings, aliases and the white
 * picture share one map. White is made without the index and can be used before it is read.
 */
#include "engine/draw/picture.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <map>

#include "engine/device/log.h"
#include "engine/draw/atlas.h"
#include "engine/draw/canvas.h"
#include "engine/draw/pages.h"

namespace {

const std::string kFolder = PICTURES_DIR "/";

// All pictures, by name and by alias.
class Library {
 public:
  Library() {
    // A DataError is logged and goes no further; names not entered by then are simply not found.
    try {
      std::ifstream in(kFolder + "index.json");
      if (!in) throw DataError("missing; build again");
      Read(FromJson<AtlasIndex>(Json::Parse(std::string(std::istreambuf_iterator<char>(in), {}))));
    } catch (const DataError& error) {
      Log::Error(kFolder + "index.json: " + error.what());
    }
  }

  const Picture* Find(const std::string& name) const {
    auto found = byName_.find(name);
    return found == byName_.end() ? nullptr : found->second;
  }

  std::vector<const Picture*> Frames(const std::string& prefix) const {
    std::vector<std::pair<int, const Picture*>> numbered;
    // These bounds enclose the names that continue the prefix with a digit.
    auto first = byName_.lower_bound(prefix + '0'), last = byName_.lower_bound(prefix + char('9' + 1));
    for (; first != last; ++first) {
      const auto& [name, picture] = *first;
      // At most six digits may follow the prefix, which keeps std::stoi within the range of an
      // int.
      if (name.size() > prefix.size() + 6) continue;
      if (name.find_first_not_of("0123456789", prefix.size()) != name.npos) continue;
      numbered.push_back({std::stoi(name.substr(prefix.size())), picture});
    }
    // The map sorts names as text, with "foe_10" before "foe_2"; sorting by number puts frame 2
    // first.
    std::sort(numbered.begin(), numbered.end());
    std::vector<const Picture*> frames;
    for (auto& [number, picture] : numbered) frames.push_back(picture);
    return frames;
  }

 private:
  // Texture coordinates of the lit parts of a page.
  static std::vector<Rect> PartsOf(const AtlasIndex::Page& page) {
    std::vector<Rect> parts;
    const Vec2 size{float(page.width), float(page.height)};
    // Each part takes four numbers in a row: left, top, right, bottom. An incomplete group at the
    // end is ignored.
    for (size_t i = 0; i + 3 < page.lit.size(); i += 4) {
      Vec2 topLeft{float(page.lit[i]), float(page.lit[i + 1])},
          bottomRight{float(page.lit[i + 2]), float(page.lit[i + 3])};
      parts.push_back({topLeft / size, bottomRight / size});
    }
    return parts;
  }

  void Read(const AtlasIndex& index) {
    // The index counts its pages from 0, but others may already be registered, so each drawing's
    // page is shifted by this number.
    int firstPage = Pages::Count();
    for (const AtlasIndex::Page& page : index.pages) {
      Pages::Add(
          {.width = page.width, .height = page.height, .file = kFolder + "pages/" + page.file, .shared = page.shared});
    }
    // The map and the twins point into this vector, so it must never reallocate while it is
    // filled.
    pictures_.reserve(index.drawings.size());
    for (const auto& [name, drawing] : index.drawings) {
      Picture& picture = pictures_.emplace_back(Picture{name, drawing.size});
      // The index measures the pivot from the top, Picture from the bottom: in a drawing 80 high,
      // 30 becomes 50.
      picture.pivot = {drawing.pivot.x, drawing.size.y - drawing.pivot.y};
      if (drawing.cut.size() == 4) {
        picture.left = drawing.cut[0], picture.top = drawing.cut[1];
        picture.right = drawing.cut[2], picture.bottom = drawing.cut[3];
      }
      picture.rim = drawing.rim;
      picture.light = drawing.add;
      picture.page = firstPage + drawing.page;
      picture.uv = {{drawing.topLeft.x, drawing.bottomRight.y}, {drawing.bottomRight.x, drawing.topLeft.y}};
      picture.lit = PartsOf(index.pages.at(size_t(drawing.page)));
      byName_[name] = &picture;
    }
    // Twins need all drawings entered first, as a glow layer may come later in the index than its
    // drawing.
    for (Picture& picture : pictures_) picture.twin = Find(picture.name + "_light");
    for (const auto& [name, drawing] : index.names) byName_[name] = Find(drawing);
    byName_["white"] = &Picture::White();
  }

  std::vector<Picture> pictures_;
  std::map<std::string, const Picture*> byName_;
};

const Library& All() {
  static const Library library;
  return library;
}

}  // namespace

const Picture* Picture::Find(const std::string& name) { return name.empty() ? nullptr : All().Find(name); }

std::vector<const Picture*> Picture::Frames(const std::string& prefix) { return All().Frames(prefix); }

const Picture& Picture::White() {
  static const Picture white = [] {
    Picture made{"white", {4, 4}, {2, 2}};
    made.page = Canvas::AddPage(4, 4);
    std::vector<uint32_t> pixels(16, 0xffffffff);
    Canvas::UpdatePage(made.page, 0, 0, 4, 4, pixels.data());
    // All corners sample the middle of the page, so its edges never show.
    made.uv = {{0.5f, 0.5f}, {0.5f, 0.5f}};
    return made;
  }();
  return white;
}

void PictureName::ReadJson(const Json& json) {
  *this = PictureName(json.Text());
  // An empty name is valid and means no picture.
  if (!picture_ && !name_.empty()) throw DataError("there is no picture \"" + name_ + '"');
}
