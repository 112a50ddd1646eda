#include "engine/device/secrets.h"

#include <map>
#include <utility>

#include "engine/data/fields.h"
#include "engine/device/files.h"
#include "engine/device/log.h"

namespace {

using SecretsByName = std::map<std::string, std::string>;

std::string SecretsFile() { return Folders::Data() + "/secrets.json"; }

// None when the file is there but can't be read at the moment. A damaged one counts as empty.
std::optional<SecretsByName> ReadSecrets() {
  try {
    return FromJson<SecretsByName>(Json::Parse(Files::ReadIfExists(SecretsFile()).value_or("{}")));
  } catch (const FileError& error) {
    Log::Error(error.what());
    return {};
  } catch (const DataError&) {
    Log::Error(SecretsFile() + " is damaged");  // the parser's complaint may quote a secret
    return SecretsByName();
  }
}

}  // namespace

std::string Secrets::Get(const std::string& name) { return ReadSecrets().value_or(SecretsByName())[name]; }

bool Secrets::Set(const std::string& name, const std::string& value) {
  std::optional<SecretsByName> secrets = ReadSecrets();
  if (!secrets) return false;
  if (std::exchange((*secrets)[name], value) == value) return true;
  if (value.empty()) secrets->erase(name);
  return Files::Replace(SecretsFile(), WriteJson(*secrets).Dump());
}
