#pragma once
#include <functional>
#include <string>

template <class... Args>
class Event;

// The persistent key-value store that holds all progress and settings. Use it on the main thread only.
//
// Changes are written at most once a second by a background thread, from a snapshot taken at the end of a frame, so
// changes made in one frame are saved together or not at all. A failed write is retried. Saving, pausing and quitting
// wait for the disk. A damaged file is kept under another name and replaced with the save before it.
class Store {
 public:
  // A value of another type, or out of range, reads as the fallback, and is logged once.
  static int Int(const std::string& key, int fallback = 0);
  static float Float(const std::string& key, float fallback = 0);
  static std::string Text(const std::string& key, const std::string& fallback = {});
  static bool Has(const std::string& key);

  static void SetInt(const std::string& key, int value);
  static void SetFloat(const std::string& key, float value);
  static void SetText(const std::string& key, const std::string& value);
  static void Delete(const std::string& key);
  static void DeleteAll();
  // Deletes the values whose keys pass the test.
  static void DeleteIf(const std::function<bool(const std::string& key)>& test);

  // Writes all changes now, and returns whether they reached the disk.
  static bool Save();
  // Raised when writing fails, as on a full disk: once, and again only after a write has worked.
  static Event<>& OnFailure();

  // Makes changes that reach the disk together or not at all, even when one of them calls Save: that call returns
  // false and takes effect when the outermost transaction ends. An exception undoes the changes and passes on.
  static void Transaction(const std::function<void()>& changes);

  // Saves, then opens the store in this folder; without this call the first use opens Folders::Data(). Throws
  // FileError, and changes no file, when the save cannot be read or another copy of the program has it open.
  static void Open(const std::string& folder);

  // For tests: drops the changes that were not yet handed to the disk, as a crash would.
  static void Discard();

 private:
  friend class Engine;
  static void AtEndOfFrame();
};
