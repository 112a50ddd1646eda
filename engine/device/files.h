#pragma once
#include <optional>
#include <string>
#include <string_view>

// Where the game keeps its files on this device; its owner's alone.
class Folders {
 public:
  static std::string Data();   // what must last: progress, settings
  static std::string Cache();  // what can be fetched or made again
  // Both lie in this folder from now on. For tests.
  static void Use(const std::string& folder);
};

class Files {
 public:
  // None when there is no such file or it can't be read.
  static std::optional<std::string> Read(const std::string& path);
  // Writes a new file whole, readable by its owner only, and puts it in place of the old one once it is on the disk. A
  // failure is logged, and the old file stays.
  static bool Replace(const std::string& path, std::string_view text);
};
