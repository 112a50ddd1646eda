#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/data/json.h"

// The files under content/. Tests add a folder of their own; folders added later are searched first.
class Content {
 public:
  static void AddFolder(const std::string& folder);
  // The full path of a file such as "scenes/Home.json"; empty when there is none.
  static std::string Find(const std::string& file);
  // Throws DataError, naming the file, when it is missing or invalid. The result is cached.
  static std::shared_ptr<const Json> ReadJson(const std::string& file);
  static std::string ReadText(const std::string& file);
  // All files below a folder, by name without the extension: "bullets/red".
  static std::vector<std::string> List(const std::string& folder, const std::string& ending);
};
