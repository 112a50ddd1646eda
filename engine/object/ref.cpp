#include "engine/object/ref.h"

#include "engine/object/counts.h"

namespace {

// Slots of destroyed objects are reused, so the table grows only with the number of objects alive at one time.
std::vector<uint32_t>& Generations() {
  static auto* table = new std::vector<uint32_t>(1);
  return *table;
}

std::vector<uint32_t>& FreePlaces() {
  static auto* places = new std::vector<uint32_t>;
  return *places;
}

}  // namespace

uint32_t* Living::generations = Generations().data();

void MissingReference::ThrowIn(std::string_view function) {
  function.remove_prefix(function.find("T = ") + 4);
  throw MissingReference("Ref<" + std::string(function.substr(0, function.find_first_of(";]"))) + '>');
}

size_t LivingObjects() { return Generations().size() - 1 - FreePlaces().size(); }

Living::Living() {
  auto& table = Generations();
  if (FreePlaces().empty()) {
    index_ = uint32_t(table.size());
    table.push_back(1);
    generations = table.data();
  } else {
    index_ = FreePlaces().back();
    FreePlaces().pop_back();
  }
  generation_ = table[index_];
}

Living::~Living() { EndLife(); }

void Living::EndLife() {
  if (!alive()) return;
  ++generations[index_];
  FreePlaces().push_back(index_);
}
