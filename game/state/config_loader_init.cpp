#include "game/state/config_loader_init.h"

#include "engine/data/content.h"
#include "engine/device/log.h"
#include "game/state/cache_pvp.h"
#include "game/state/config_tables.h"
#include "game/state/serializable_set.h"

COMPONENT(ConfigLoaderInit)

namespace {

bool FillSheets(const char* origin, SerializableSet set) {
  Deserializer::Clear();
  try {
    Deserializer::Deserialize(std::move(set));
    return true;
  } catch (const DataError& error) {
    Log::Error(std::string(origin) + ": " + error.what());
    return false;
  }
}

SerializableSet BuiltInSet() {
  constexpr const char* kFile = "tables/SerializableSet.json";
  try {
    return SerializableSet::Parse(Content::ReadText(kFile));
  } catch (const DataError& error) {
    Log::Error(std::string(kFile) + ": " + error.what());
    return {};
  }
}

}  // namespace

void ConfigLoaderInit::RegisterInstance() {
  PersistentSingleton::RegisterInstance();
  if (!_enabled) return;  // a duplicate, which is being destroyed
  ConfigLoader::Load();
  auto downloaded = CachePvp::assetBundleEnable() == 1 ? CachePvp::serializableSet() : std::nullopt;
  if (!downloaded || !FillSheets("downloaded data set", std::move(*downloaded)))
    FillSheets("built-in data set", BuiltInSet());
  loadDataExcelCompleted = true;
  Log::Info("SerializableSet complete:" + std::to_string(AircraftSheet::GetDictionary().size()));
}
