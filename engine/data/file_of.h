#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/data/check.h"
#include "engine/data/content.h"
#include "engine/data/fields.h"

// A handle to a T that is loaded by name from a file under content/, once, and shared by all users. T names the folder
// of its files: static constexpr const char* kFolder = "particles".
template <class T>
class FileOf {
 public:
  FileOf() = default;
  // Throws DataError, naming the file, when it is missing or broken.
  FileOf(const std::string& name) {
    if (name.empty()) return;
    static std::map<std::string, std::shared_ptr<const T>> files;
    std::shared_ptr<const T>& file = files[name];
    if (!file) file = Read(T::kFolder + ('/' + name) + ".json");
    data_ = file;
  }
  FileOf(const char* name) : FileOf(std::string(name)) {}

  explicit operator bool() const { return bool(data_); }
  const T* operator->() const { return data_.get(); }
  const T& operator*() const { return *data_; }
  bool operator==(const FileOf&) const = default;

  // In data, either the file's name or its contents written inline.
  void ReadJson(const Json& json) {
    if (json.IsText())
      *this = FileOf(json.Text());
    else
      data_ = std::make_shared<const T>(FromJson<T>(json));
  }

  // Registers every file of this type with the content check. In the .cpp file of T:
  //   static const bool checked = FileOf<T>::AddCheck();
  static bool AddCheck() {
    return ContentCheck::Add([](const ContentCheck::Report& report) {
      for (const std::string& name : Content::List(T::kFolder, ".json")) {
        try {
          FileOf file(name);
        } catch (const DataError& error) {
          report(error.what());
        }
      }
    });
  }

 private:
  static std::shared_ptr<const T> Read(const std::string& file) {
    std::shared_ptr<const Json> json = Content::ReadJson(file);
    auto read = std::make_shared<T>();
    try {
      ::ReadJson(*json, *read);
    } catch (const DataError& error) {
      throw DataError(file + ": " + error.what());
    }
    return read;
  }

  std::shared_ptr<const T> data_;
};
