/*
 * Keeps one copy of each distinct text in a set whose elements never move, so names can compare by
 * address alone.
 */
#include "engine/data/name.h"

#include <unordered_set>

namespace {

std::unordered_set<std::string>& AllNames() {
  static auto* names = new std::unordered_set<std::string>;  // never freed, because static objects hold names
  return *names;
}

}  // namespace

Name::Name(std::string_view text) : text_(&*AllNames().emplace(text).first) {}

const std::string& Name::Empty() {
  static const std::string& empty = *AllNames().emplace().first;
  return empty;
}
