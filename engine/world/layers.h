#pragma once
#include <cstdint>
#include <string>

// Layers say which colliders can meet, and what rays hit. They stand in content/layers.json: "layers", their names in
// order, and "meet", pairs of names whose colliders tell each other of contacts.
int LayerNumber(const std::string& name);  // throws DataError for an unknown name
// One bit for each layer that meets this one.
uint32_t LayersMeeting(int layer);
