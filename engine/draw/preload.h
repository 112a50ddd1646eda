#pragma once
#include <string>
#include <vector>

#include "engine/object/behaviour.h"

// Loads pictures before they are drawn and holds them until the scene ends, so that play never waits for a file. A
// scene whose data says "preload": true is searched in this way when it starts.
//
// The search follows every text that is the name of a picture, of frames, or of a template, a particle look, an
// animator or a figure. It knows no field's meaning, so new components need no care. Only a name that code makes up
// must be announced by that code.
class Preload {
 public:
  static void Data(const Json& data);
  // A picture, or a content file with all that it leads to: "foe_crab", "ships/batafd".
  static void Named(const std::string& name);
  // A picture that will probably be drawn soon. It is loaded while there is little else to do, but not held.
  static void Ahead(const std::string& picture);
};

// Keeps the search out of this object and its children. Their pictures are loaded when they are drawn.
class NotPreloaded : public Behaviour {
 public:
  // If given, only the fields of these names are left out, in all behaviours of the object.
  std::vector<std::string> fields;

  FIELDS(fields)
};
