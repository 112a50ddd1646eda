#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/device/device.h"
#include "engine/device/log.h"

namespace fs = std::filesystem;

namespace {

std::string only;  // the folder set for tests

std::string Folder(const char* setting, const char* usual) {
  const char* set = std::getenv(setting);
  const char* home = std::getenv("HOME");
  fs::path folder = !only.empty() ? fs::path(only)
                    : set && fs::path(set).is_absolute()
                        ? fs::path(set) / Program::Mine().identifier
                        : fs::path(home ? home : ".") / usual / Program::Mine().identifier;
  std::error_code failure;
  if (fs::create_directories(folder, failure)) fs::permissions(folder, fs::perms::owner_all, failure);
  if (failure) Log::Error("can't make the folder " + folder.string() + ": " + failure.message());
  return folder.string();
}

bool WriteAll(int file, std::string_view text) {
  while (!text.empty()) {
    ssize_t written = write(file, text.data(), text.size());
    if (written < 0 && errno != EINTR) return false;
    if (written > 0) text.remove_prefix(size_t(written));
  }
  return fsync(file) == 0;
}

// A new name lasts only once the folder itself is on the disk.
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

std::optional<std::string> Files::Read(const std::string& path) {
  std::ifstream in(path, std::ios::binary);
  std::ostringstream text;
  if (!in || (in.peek() != EOF && !(text << in.rdbuf()))) return {};
  return text.str();
}

bool Files::Replace(const std::string& path, std::string_view text) {
  std::string fresh = path + ".new";
  unlink(fresh.c_str());  // left by a program that was cut off
  int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
  bool sound = file >= 0 && WriteAll(file, text);
  int failure = errno;
  if (file >= 0 && close(file) != 0 && sound) sound = false, failure = errno;
  if (sound && rename(fresh.c_str(), path.c_str()) != 0) sound = false, failure = errno;
  if (!sound) {
    Log::Error("can't write " + path + ": " + std::strerror(failure));
    unlink(fresh.c_str());
    return false;
  }
  SyncFolderOf(path);
  return true;
}
