/*
 * Holds the saved values in a map in memory and writes snapshots of it to store.json. Setters mark
 * the map as changed; at the end of a frame, or on Save, the main thread puts a full copy into a
 * slot for one job, and the keeper's writer thread takes it and does the disk work. The map
 * belongs to the main thread, so reading a value takes no lock; the mutex guards just the slot and
 * the writer's flags. A file that can't be parsed goes through Recover.
 */
#include "engine/data/store.h"

#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <map>
#include <mutex>
#include <set>
#include <thread>
#include <utility>
#include <variant>

#include "engine/data/json.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/object/event.h"
#include "engine/time/calendar.h"

namespace {

// An int64_t is a number in the file that is too large for an int. No getter returns it.
using Value = std::variant<int, float, std::string, int64_t>;
using Values = std::map<std::string, Value>;

// Throws DataError for a list or other non-object, and for a member that is a bool, list or
// object, because Members and Float refuse those types.
Values Parse(const std::string& text) {
  Values values;
  Json parsed = Json::Parse(text);
  for (const Json::Member& member : parsed.Members()) {
    const Json& value = member.value;
    if (value.IsText())
      values[member.name] = value.Text();
    else if (value.IsInt())
      values[member.name] = std::in_range<int>(value.Int()) ? Value(int(value.Int())) : Value(value.Int());
    else if (!value.IsNull())
      values[member.name] = float(value.Float());  // NaN and infinity were written as null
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

std::string BackupOf(const std::string& path) { return path + ".previous"; }

// Replaces a damaged save with its backup, or with an empty save if there is no usable backup. Keeps the damaged text
// in a file of its own.
Values Recover(const std::string& path, const std::string& damaged, const std::string& fault) {
  Values values;
  std::string outcome = "the game starts anew";
  try {
    values = Parse(Files::ReadIfExists(BackupOf(path)).value_or(""));
    outcome = "the game continues from the save before it";
  } catch (const DataError&) {  // the backup is missing, or damaged too
  }
  std::string report = "the saved game " + path + " is damaged: " + fault;
  std::string aside = path + ".damaged-" + Calendar::Utc().Text("yyyyMMdd-HHmmss");
  // The copy comes first: if it fails, || skips the second step and the damaged save stays where
  // it was.
  if (!Files::Replace(aside, damaged) || !Files::Replace(path, Written(values))) {
    throw FileError(report + "; it cannot be replaced");
  }
  report += "; it is kept as " + aside + ", and " + outcome;
  Engine::Post([report] { Log::Error(report); });  // deferred, because a log listener may use the store
  return values;
}

Values Load(const std::string& path) {
  std::optional<std::string> text = Files::ReadIfExists(path);
  try {
    return text ? Parse(*text) : Values();
  } catch (const DataError& error) {
    return Recover(path, *text, error.what());
  }
}

// Holds the values, and runs the thread that writes snapshots of them to disk.
class Keeper {
 public:
  ~Keeper() {
    Save();
    {
      // Set under the lock, so that the writer can't miss it between testing ending_ and falling
      // asleep.
      std::lock_guard lock(guard_);
      ending_ = true;
    }
    turn_.notify_all();
    writer_.join();
  }

  Values values;
  bool changed = false;
  int transactions = 0;  // how many are under way, one within the other
  bool savePutOff = false;

  bool isOpen() const { return !path_.empty(); }

  void Open(const std::string& folder) {
    Save();
    // While path_ is empty the keeper counts as closed, so if the lock or Load throws, the next
    // Mine tries the data folder.
    path_.clear();
    changed = false;
    lastTime_ = {};
    // emplace lets go of the old lock before taking the new one, which matters when the same
    // folder is opened again.
    folderLock_.emplace(folder);
    values = Load(folder + "/store.json");
    path_ = folder + "/store.json";
  }

  void HandOver() {
    if (!isOpen()) return;
    changed = false;
    lastTime_ = std::chrono::steady_clock::now();
    {
      std::lock_guard lock(guard_);
      // Overwrites a snapshot the writer hasn't taken yet; nothing is lost, as each one holds all
      // values.
      waiting_ = Job{path_, values};
    }
    turn_.notify_all();
  }

  void HandOverIfDue() {
    if (std::chrono::steady_clock::now() - lastTime_ < std::chrono::seconds(1)) return;
    if (changed || LastWriteFailed()) HandOver();
  }

  bool Save() {
    // With nothing changed, this still waits for a write under way, and hands the values over
    // again if it failed.
    if (changed || !Settled()) HandOver();
    return Settled() && !changed;
  }

  // Whether writing has begun to fail since the last call.
  bool HasBegunToFail() {
    std::lock_guard lock(guard_);
    // Calls that find good, bad, bad, good, bad return true at the second and the fifth.
    const bool hadFailed = std::exchange(hasFailed_, !sound_);
    return hasFailed_ && !hadFailed;
  }

 private:
  // Waits for pending writes, and returns whether the last one succeeded.
  bool Settled() {
    std::unique_lock lock(guard_);
    turn_.wait(lock, [this] { return !waiting_ && !writing_; });
    return sound_;
  }

  struct Job {
    std::string path;
    Values values;
  };

  bool LastWriteFailed() {
    std::lock_guard lock(guard_);
    return !sound_ && !writing_;
  }

  void Run() {
    std::unique_lock lock(guard_);
    for (;;) {
      turn_.wait(lock, [this] { return ending_ || waiting_; });
      // A waiting job goes before ending_, so the last snapshot is written before the thread ends.
      if (!waiting_) return;
      Job job = std::move(*waiting_);
      waiting_.reset();
      writing_ = true;
      // Unlocked during the disk work, so that the main thread can hand over the next snapshot
      // without waiting.
      lock.unlock();
      bool sound = Files::Replace(job.path, Written(job.values), BackupOf(job.path));
      lock.lock();
      writing_ = false;
      sound_ = sound;
      turn_.notify_all();
    }
  }

  std::string path_;  // empty while no store is open
  std::optional<FolderLock> folderLock_;
  std::chrono::steady_clock::time_point lastTime_;
  bool hasFailed_ = false;  // when HasBegunToFail was last asked

  std::mutex guard_;  // protects the members below
  std::condition_variable turn_;
  std::optional<Job> waiting_;
  bool writing_ = false, sound_ = true, ending_ = false;
  // Declared last, because the thread starts at once and Run uses the members above.
  std::thread writer_{[this] { Run(); }};
};

Keeper& TheKeeper() {
  static Keeper keeper;
  return keeper;
}

Event<> onFailure;
STATICS(onFailure)

void TellOfFailure() {
  if (TheKeeper().HasBegunToFail()) onFailure();
}

// The keeper with a store open: by default that of the data folder.
Keeper& Mine() {
  if (!TheKeeper().isOpen()) TheKeeper().Open(Folders::Data());
  return TheKeeper();
}

void Set(const std::string& key, Value value) {
  // A new key starts as int 0, so without `added`, setting it to 0 would look like no change and
  // not be marked for saving.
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
  if (reported.insert(key).second)
    Log::Error("the saved value \"" + key + "\" has another type or is out of range, and is ignored");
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
  DeleteIf([](const std::string&) { return true; });
}
void Store::DeleteIf(const std::function<bool(const std::string& key)>& test) {
  Mine().changed |= std::erase_if(Mine().values, [&](const auto& value) { return test(value.first); }) > 0;
}

bool Store::Save() {
  Keeper& keeper = TheKeeper();
  keeper.savePutOff = keeper.transactions > 0;
  if (keeper.savePutOff) return false;
  const bool saved = keeper.Save();
  TellOfFailure();
  return saved;
}

Event<>& Store::OnFailure() { return onFailure; }

void Store::Transaction(const std::function<void()>& changes) {
  Keeper& keeper = Mine();
  // Each level has its own copy, so a nested transaction that throws undoes just its own changes
  // if the outer one catches the exception.
  Values before = keeper.values;
  ++keeper.transactions;
  try {
    changes();
  } catch (...) {
    --keeper.transactions;
    keeper.values = std::move(before);
    throw;
  }
  // The count drops first, or Save would put itself off again.
  if (--keeper.transactions == 0 && keeper.savePutOff) Save();
}

void Store::AtEndOfFrame() {
  TheKeeper().HandOverIfDue();
  TellOfFailure();
}

void Store::Open(const std::string& folder) { TheKeeper().Open(folder); }

void Store::Discard() {
  // After a sound write, this keeps the Save within Open from handing over the changes.
  TheKeeper().changed = false;
  Open(Folders::Data());
}
