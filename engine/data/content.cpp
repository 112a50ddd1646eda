#include "engine/data/content.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <unordered_map>

namespace fs = std::filesystem;

namespace {

std::vector<std::string>& Folders() {
  static std::vector<std::string> folders = {CONTENT_DIR};
  return folders;
}

std::unordered_map<std::string, std::shared_ptr<const Json>>& Parsed() {
  static std::unordered_map<std::string, std::shared_ptr<const Json>> files;
  return files;
}

}  // namespace

void Content::AddFolder(const std::string& folder) {
  if (std::find(Folders().begin(), Folders().end(), folder) != Folders().end()) return;
  Folders().insert(Folders().begin(), folder);
  Parsed().clear();
}

std::string Content::Find(const std::string& file) {
  for (const std::string& folder : Folders()) {
    if (fs::is_regular_file(folder + '/' + file)) return folder + '/' + file;
  }
  return {};
}

std::string Content::ReadText(const std::string& file) {
  std::string path = Find(file);
  std::ifstream in(path, std::ios::binary);
  if (path.empty() || !in) throw DataError("there is no file content/" + file);
  std::ostringstream text;
  text << in.rdbuf();
  return text.str();
}

std::shared_ptr<const Json> Content::ReadJson(const std::string& file) {
  std::shared_ptr<const Json>& parsed = Parsed()[file];
  if (parsed) return parsed;
  std::string text = ReadText(file);
  try {
    parsed = std::make_shared<Json>(Json::Parse(text));
  } catch (const DataError& error) {
    throw DataError(file + ": " + error.what());
  }
  return parsed;
}

std::vector<std::string> Content::List(const std::string& folder, const std::string& ending) {
  std::vector<std::string> names;
  for (const std::string& root : Folders()) {
    fs::path start = fs::path(root) / folder;
    if (!fs::is_directory(start)) continue;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(start)) {
      std::string name = fs::relative(entry.path(), start).generic_string();
      if (entry.is_regular_file() && name.ends_with(ending))
        names.push_back(name.substr(0, name.size() - ending.size()));
    }
  }
  std::sort(names.begin(), names.end());
  names.erase(std::unique(names.begin(), names.end()), names.end());
  return names;
}
