#include "game/state/service_address.h"

#include "engine/data/store.h"
#include "engine/device/secrets.h"

std::string ServiceAddress::Get(const SavedKey& key, const std::string& usual) {
  std::string saved = Store::Text(key, usual);
  return saved == usual || saved == Secrets::Get(key) ? saved : usual;
}

void ServiceAddress::Set(const SavedKey& key, const std::string& address, const std::string& usual) {
  const bool isUsual = address == usual;
  Secrets::Set(key, isUsual ? "" : address);
  isUsual ? Store::Delete(key) : Store::SetText(key, address);
}
