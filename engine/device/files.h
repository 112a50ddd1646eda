#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

// The folders in which the game keeps its files on this device. Only the user can read them.
class Folders {
 public:
  static std::string Data();   // what must last: progress, settings
  static std::string Cache();  // what can be downloaded or computed again
  // Redirects both to this folder, for tests and for a second saved game.
  static void Use(const std::string& folder);
};

// A file or folder cannot be accessed. The message is meant for the player.
struct FileError : std::runtime_error {
  using runtime_error::runtime_error;
};

// Another copy of the program uses the folder.
struct FolderInUse : FileError {
  using FileError::FileError;
};

// Reads and writes whole files.
class Files {
 public:
  // Returns nothing when the file is missing or unreadable.
  static std::optional<std::string> Read(const std::string& path);
  // Returns nothing only when the file is missing, and throws FileError when it is unreadable. Use this for a file that
  // would be created anew if it were missing.
  static std::optional<std::string> ReadIfExists(const std::string& path);
  // Replaces a file atomically with one that only the user can read, and keeps the old one as `backup` if that is
  // given. A failure is logged, and the old file stays.
  static bool Replace(const std::string& path, std::string_view text, const std::string& backup = {});
};

// Keeps other copies of the program out of a folder until it is destroyed or the process ends.
class FolderLock {
 public:
  // Throws FileError when the folder cannot be opened, and FolderInUse when it is already locked.
  explicit FolderLock(const std::string& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;

 private:
  int handle_;
};
