#include <gtest/gtest.h>

#include "engine/data/check.h"
#include "engine/object/engine.h"

// Every file under content/ loads: all types, fields, operations, pictures and references it names exist.
TEST(Content, IsSound) {
  Engine engine;
  for (const std::string& problem : ContentCheck::Run()) ADD_FAILURE() << problem;
}
