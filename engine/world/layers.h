#pragma once
#include <cstdint>
#include <string>

// Layers say which colliders can meet, and what rays hit. They are defined in content/layers.json: "layers" lists their
// names in order, and "meet" the pairs of layers that collide.
int LayerNumber(const std::string& name);  // throws DataError for an unknown name
// One bit for each layer that meets this one.
uint32_t LayersMeeting(int layer);
