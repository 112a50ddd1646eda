/*
 * Forwards to the settings and the store on behalf of the accessors that the header's macros
 * generate. Overloads on the type of the fallback or value choose between the integer and the text
 * form of a setting.
 */
#include "game/state/cache_remote_config.h"

#include "engine/data/store.h"
#include "game/frame/settings.h"

std::string CacheRemoteConfig::ServerAddress() { return Settings::Get().GameServer(); }
std::string CacheRemoteConfig::ServerListAddress() { return Settings::Get().ServerList(); }

int32_t CacheRemoteConfig::Read(const SavedKey& key, int32_t fallback) { return Store::Int(key, fallback); }
std::string CacheRemoteConfig::Read(const SavedKey& key, const std::string& fallback) {
  return Store::Text(key, fallback);
}
void CacheRemoteConfig::Write(const SavedKey& key, int32_t value) { Store::SetInt(key, value); }
void CacheRemoteConfig::Write(const SavedKey& key, const std::string& value) { Store::SetText(key, value); }
