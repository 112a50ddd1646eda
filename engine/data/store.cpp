#include "engine/data/store.h"

#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <map>
#include <mutex>
#include <set>
#include <thread>
#include <variant>

#include "engine/data/json.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/time/calendar.h"

namespace {

using Value = std::variant<int, float, std::string>;
using Values = std::map<std::string, Value>;

Values Parse(const std::string& text) {
  Values values;
  Json parsed = Json::Parse(text);
  for (const Json::Member& member : parsed.Members()) {
    const Json& value = member.value;
    if (value.IsText())
      values[member.name] = value.Text();
    else if (value.IsInt())
      values[member.name] = int(value.Int());
    else if (!value.IsNull())
      values[member.name] = float(value.Float());  // null was no real number
  }
  return values;
}

std::string Written(const Values& values) {
  Json::Object members;
  for (const auto& [key, value] : values) {
    members.push_back({key, std::visit([](const auto& plain) { return Json(plain); }, value)});
  }
  return Json(std::move(members)).Dump(0) + '\n';
}

// The values, and the thread that carries copies of them to the disk.
class Keeper {
 public:
  Keeper() { Read(Folders::Data()); }
  ~Keeper() {
    Save();
    {
      std::lock_guard lock(guard_);
      ending_ = true;
    }
    turn_.notify_all();
    writer_.join();
  }

  Values values;
  bool changed = false;

  void Read(const std::string& folder) {
    path_ = folder + "/store.json";
    lastTime_ = {};
    values.clear();
    changed = false;
    if (!std::filesystem::exists(path_)) return;
    try {
      std::optional<std::string> text = Files::Read(path_);
      if (!text) throw DataError("it can't be read");
      values = Parse(*text);
    } catch (const DataError& error) {
      PutAside(error.what());
    }
  }

  void HandOver() {
    if (path_.empty()) return;
    changed = false;
    lastTime_ = std::chrono::steady_clock::now();
    {
      std::lock_guard lock(guard_);
      waiting_ = Job{path_, values};
    }
    turn_.notify_all();
  }

  void HandOverIfDue() {
    if (changed && std::chrono::steady_clock::now() - lastTime_ >= std::chrono::seconds(1)) HandOver();
  }

  bool Save() {
    if (changed || !Settled()) HandOver();
    return Settled() && !changed;
  }

 private:
  // Waits for the disk; says whether the last writing went well.
  bool Settled() {
    std::unique_lock lock(guard_);
    turn_.wait(lock, [this] { return !waiting_ && !writing_; });
    return sound_;
  }

  struct Job {
    std::string path;
    Values values;
  };

  void PutAside(const std::string& fault) {
    std::string aside = path_ + ".damaged-" + Calendar::Utc().Text("yyyyMMdd-HHmmss");
    std::error_code failure;
    std::filesystem::rename(path_, aside, failure);
    std::string report = "the saved game " + path_ + " is damaged: " + fault;
    if (failure) path_.clear();  // never written over
    report += failure ? "; nothing will be saved, since it can't be put aside: " + failure.message()
                      : "; it is kept as " + aside;
    Engine::Post([report] { Log::Error(report); });  // whoever hears it may ask for values
  }

  void Run() {
    std::unique_lock lock(guard_);
    for (;;) {
      turn_.wait(lock, [this] { return ending_ || waiting_; });
      if (!waiting_) return;
      Job job = std::move(*waiting_);
      waiting_.reset();
      writing_ = true;
      lock.unlock();
      bool sound = Files::Replace(job.path, Written(job.values));
      lock.lock();
      writing_ = false;
      sound_ = sound;
      turn_.notify_all();
    }
  }

  std::string path_;
  std::chrono::steady_clock::time_point lastTime_;

  std::mutex guard_;  // of all below
  std::condition_variable turn_;
  std::optional<Job> waiting_;
  bool writing_ = false, sound_ = true, ending_ = false;
  std::thread writer_{[this] { Run(); }};
};

Keeper& Mine() {
  static Keeper keeper;
  return keeper;
}

void Set(const std::string& key, Value value) {
  auto [place, added] = Mine().values.try_emplace(key);
  if (!added && place->second == value) return;
  place->second = std::move(value);
  Mine().changed = true;
}

template <class T>
T Get(const std::string& key, const T& fallback) {
  auto found = Mine().values.find(key);
  if (found == Mine().values.end()) return fallback;
  if (const T* value = std::get_if<T>(&found->second)) return *value;
  static std::set<std::string> reported;
  if (reported.insert(key).second) Log::Error("the saved value \"" + key + "\" is of another kind and isn't used");
  return fallback;
}

}  // namespace

int Store::Int(const std::string& key, int fallback) { return Get(key, fallback); }
float Store::Float(const std::string& key, float fallback) { return Get(key, fallback); }
std::string Store::Text(const std::string& key, const std::string& fallback) { return Get(key, fallback); }
bool Store::Has(const std::string& key) { return Mine().values.contains(key); }

void Store::SetInt(const std::string& key, int value) { Set(key, value); }
void Store::SetFloat(const std::string& key, float value) { Set(key, value); }
void Store::SetText(const std::string& key, const std::string& value) { Set(key, value); }
void Store::Delete(const std::string& key) { Mine().changed |= Mine().values.erase(key) > 0; }
void Store::DeleteAll() {
  Mine().changed |= !Mine().values.empty();
  Mine().values.clear();
}

bool Store::Save() { return Mine().Save(); }
void Store::AtEndOfFrame() { Mine().HandOverIfDue(); }

void Store::Open(const std::string& folder) {
  Save();
  Mine().Read(folder);
}
