#include "engine/device/secrets.h"

#include <map>
#include <utility>

#include "engine/data/fields.h"
#include "engine/device/files.h"
#include "engine/device/log.h"

namespace {

using SecretsByName = std::map<std::string, std::string>;

std::string SecretsFile() { return Folders::Data() + "/secrets.json"; }

SecretsByName ReadSecrets() {
  std::optional<std::string> text = Files::Read(SecretsFile());
  try {
    return text ? FromJson<SecretsByName>(Json::Parse(*text)) : SecretsByName();
  } catch (const DataError&) {
    Log::Error(SecretsFile() + " is damaged");  // the parser's complaint may quote a secret
    return {};
  }
}

}  // namespace

std::string Secrets::Get(const std::string& name) { return ReadSecrets()[name]; }

bool Secrets::Set(const std::string& name, const std::string& value) {
  SecretsByName secrets = ReadSecrets();
  if (std::exchange(secrets[name], value) == value) return true;
  if (value.empty()) secrets.erase(name);
  return Files::Replace(SecretsFile(), WriteJson(secrets).Dump());
}
