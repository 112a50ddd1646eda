/*
 * Loads layer names and the table of meeting layers on first use, then answers lookups from that
 * copy.
 */
#include "engine/world/layers.h"

#include <vector>

#include "engine/data/content.h"
#include "engine/data/fields.h"

namespace {

struct LayerFile {
  std::vector<std::string> layers;
  std::vector<std::vector<std::string>> meet;
  FIELDS(layers, meet)
};

struct Layers {
  std::vector<std::string> names;
  uint32_t meeting[32] = {};

  Layers() {
    LayerFile file = FromJson<LayerFile>(*Content::ReadJson("layers.json"));
    names = file.layers;
    // Each layer needs a bit in a uint32_t and a row in meeting, so this check must come before
    // names are turned into indices.
    if (names.empty() || names.size() > 32) throw DataError("layers.json: there must be 1 to 32 layers");
    for (const auto& pair : file.meet) {
      int a = Number(pair.front()), b = Number(pair.back());
      // Sets both directions, so either layer finds the other: a pair of layers 0 and 2 adds 4 to
      // meeting[0] and 1 to meeting[2].
      meeting[a] |= 1u << b;
      meeting[b] |= 1u << a;
    }
  }

  int Number(const std::string& name) const {
    for (size_t i = 0; i < names.size(); ++i) {
      if (names[i] == name) return int(i);
    }
    throw DataError("there is no layer \"" + name + '"');
  }
};

const Layers& All() {
  static const Layers layers;
  return layers;
}

}  // namespace

int LayerNumber(const std::string& name) { return All().Number(name); }
uint32_t LayersMeeting(int layer) { return All().meeting[layer]; }
