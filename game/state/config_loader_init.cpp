/*
 * Fills the game's tables while the singleton registers: first the text tables, then one
 * serialized set, the downloaded one if it is enabled and present, else the built-in one. The flag
 * is set last, and also after a data error, so that start-up goes on.
 */
#include "game/state/config_loader_init.h"

#include "engine/device/log.h"
#include "game/state/cache_pvp.h"
#include "game/state/config_tables.h"
#include "game/state/serializable_set.h"

COMPONENT(ConfigLoaderInit)

void ConfigLoaderInit::RegisterInstance() {
  PersistentSingleton::RegisterInstance();
  if (!_enabled) return;  // a duplicate, which is being destroyed
  ConfigLoader::Load();
  auto downloaded = CachePvp::assetBundleEnable() == 1 ? CachePvp::serializableSet() : std::nullopt;
  Deserializer::Clear();
  try {
    Deserializer::Deserialize(downloaded ? std::move(*downloaded) : SerializableSet::BuiltIn());
  } catch (const DataError& error) {
    Log::Error(std::string("built-in data set: ") + error.what());
  }
  loadDataExcelCompleted = true;
  Log::Info("SerializableSet complete:" + std::to_string(AircraftSheet::GetDictionary().size()));
}
