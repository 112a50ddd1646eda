#include "game/state/service_address.h"

#include "engine/data/store.h"
#include "engine/device/secrets.h"

std::string ServiceAddress::Get(const SavedKey& key, const std::string& usual) {
  const std::string noted = Secrets::Get(key);
  return !noted.empty() && noted == Store::Text(key) ? noted : usual;
}

bool ServiceAddress::IsInDoubt(const SavedKey& key) { return Store::Text(key) != Secrets::Get(key); }

void ServiceAddress::Set(const SavedKey& key, const std::string& address, const std::string& usual) {
  const bool isUsual = address == usual;
  Secrets::Set(key, isUsual ? "" : address);
  isUsual ? Store::Delete(key) : Store::SetText(key, address);
}
