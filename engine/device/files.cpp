/*
 * Finds the game's folders, and reads, replaces and locks what is in them. Replace writes a
 * complete new file beside the old one, syncs it, and only then renames it over the old name, so a
 * reader sees either the old text or the new. Low-level helpers report failure by returning false
 * with errno set, which their callers save before closing the file can change it.
 */
#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <tuple>

#include "engine/device/device.h"
#include "engine/device/log.h"

namespace fs = std::filesystem;

namespace {

std::string only;  // the folder set for tests

std::string Folder(const char* setting, const char* usual) {
  const char* set = std::getenv(setting);
  const char* home = std::getenv("HOME");
  // The test folder wins and is used as it is. Next comes the environment variable, if it is an
  // absolute path, then the usual place: with HOME=/home/me, data goes to /home/me/.local/share/
  // plus the program's identifier.
  fs::path folder = !only.empty() ? fs::path(only)
                    : set && fs::path(set).is_absolute()
                        ? fs::path(set) / Program::Mine().identifier
                        : fs::path(home ? home : ".") / usual / Program::Mine().identifier;
  std::error_code failure;
  // create_directories returns true only if it made the folder, so the permissions of an existing
  // one are left alone.
  if (fs::create_directories(folder, failure)) fs::permissions(folder, fs::perms::owner_all, failure);
  if (failure) Log::Error("can't make the folder " + folder.string() + ": " + failure.message());
  return folder.string();
}

bool ReadAll(int file, std::string& text) {
  for (char block[1 << 16];;) {
    ssize_t count = read(file, block, sizeof block);
    if (count == 0) return true;
    if (count < 0 && errno != EINTR) return false;
    if (count > 0) text.append(block, size_t(count));
  }
}

bool WriteAll(int file, std::string_view text) {
  while (!text.empty()) {
    ssize_t written = write(file, text.data(), text.size());
    if (written < 0 && errno != EINTR) return false;
    // write may accept only part of the text, so the loop goes on with the rest. An interrupted
    // call is simply repeated.
    if (written > 0) text.remove_prefix(size_t(written));
  }
  // The contents must be on the disk before the rename; otherwise a power cut could leave the new
  // name with incomplete data.
  return fsync(file) == 0;
}

// A rename is durable only once the folder itself has been synced.
void SyncFolderOf(const std::string& path) {
  int folder = open(fs::path(path).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder < 0) return;
  fsync(folder);
  close(folder);
}

}  // namespace

std::string Folders::Data() { return Folder("XDG_DATA_HOME", ".local/share"); }
std::string Folders::Cache() { return Folder("XDG_CACHE_HOME", ".cache"); }
void Folders::Use(const std::string& folder) { only = folder; }

std::optional<std::string> Files::ReadIfExists(const std::string& path) {
  int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0 && errno == ENOENT) return {};
  std::string text;
  bool sound = file >= 0 && ReadAll(file, text);
  int failure = errno;
  if (file >= 0) close(file);
  if (!sound) throw FileError("can't read " + path + ": " + std::strerror(failure));
  return text;
}

std::optional<std::string> Files::Read(const std::string& path) try {
  return ReadIfExists(path);
} catch (const FileError&) {
  return {};
}

bool Files::Replace(const std::string& path, std::string_view text, const std::string& backup) {
  std::string fresh = path + ".new";
  unlink(fresh.c_str());  // left over from an interrupted write
  int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
  bool sound = file >= 0 && WriteAll(file, text);
  int failure = errno;
  // A failed close counts as a failed write, but doesn't hide the cause of an earlier failure.
  if (file >= 0 && close(file) != 0 && sound) sound = false, failure = errno;
  if (sound && !backup.empty()) {
    unlink(backup.c_str());
    // The link gives the old file a second name, and the rename then takes away only its first. So
    // the path itself never goes missing while the backup is made.
    std::ignore = link(path.c_str(), backup.c_str());  // fails when there is no old file yet
  }
  if (sound && rename(fresh.c_str(), path.c_str()) != 0) sound = false, failure = errno;
  if (!sound) {
    Log::Error("can't write " + path + ": " + std::strerror(failure));
    unlink(fresh.c_str());
    return false;
  }
  SyncFolderOf(path);
  return true;
}

FolderLock::FolderLock(const std::string& folder) : handle_(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
  // The lock belongs to this open handle and ends when it is closed. O_CLOEXEC keeps programs
  // started from here from inheriting it.
  if (handle_ < 0) throw FileError("can't open the folder " + folder + ": " + std::strerror(errno));
  // Any other failure means that the file system has no locks, which is no reason to refuse to run.
  if (flock(handle_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  // A constructor that throws gets no destructor call, so the handle has to be closed here.
  close(handle_);
  throw FolderInUse(Program::Mine().title + " is already running.");
}

FolderLock::~FolderLock() { close(handle_); }
