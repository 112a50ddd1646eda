#pragma once
#include <string>

// The device's store of values by key: all progress and settings. Once a second at most a thread of its own writes what
// has changed, as it stood at the end of a frame, so that changes made together are kept or lost together. Save,
// pausing and quitting return when all is on the disk. The file is its owner's alone. A damaged one is kept aside and
// reported. For the main thread only.
class Store {
 public:
  // A value of another kind reads as the fallback, and is logged once.
  static int Int(const std::string& key, int fallback = 0);
  static float Float(const std::string& key, float fallback = 0);
  static std::string Text(const std::string& key, const std::string& fallback = {});
  static bool Has(const std::string& key);

  static void SetInt(const std::string& key, int value);
  static void SetFloat(const std::string& key, float value);
  static void SetText(const std::string& key, const std::string& value);
  static void Delete(const std::string& key);
  static void DeleteAll();

  // Says whether all of it is on the disk now.
  static bool Save();

  // Saves, then reads the store of another folder. The first use opens that of Folders::Data().
  static void Open(const std::string& folder);

 private:
  friend class Engine;
  static void AtEndOfFrame();
};
