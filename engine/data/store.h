#pragma once
#include <string>

// The device's store of values by key: all progress and settings. A changed store is written by a thread of its own, at
// most once a second; Save, pausing and quitting return when it is on the disk. The file is its owner's alone. A damaged
// one is kept aside and reported.
class Store {
 public:
  // A value of another kind reads as the fallback.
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
};
