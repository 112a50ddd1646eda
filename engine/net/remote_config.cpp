#include "engine/net/remote_config.h"

#include "engine/data/json.h"
#include "engine/net/web.h"

Routine RemoteConfig::Fetch(std::string address, double timeout) {
  WebReply reply;
  co_await Web::Get(address, timeout, reply);
  fetchError_ = reply.error;
  if (!reply.ok()) co_return;
  try {
    Json served = Json::Parse(reply.body);
    Values values;
    for (const auto& [key, value] : served.Members()) {
      if (!value.IsNull()) values[key] = value.IsText() ? value.Text() : value.Dump();
    }
    fetched_ = std::move(values);
  } catch (const DataError&) {
    fetchError_ = "the reply is not a JSON object";
  }
}

std::string RemoteConfig::Value(const std::string& key) const {
  for (const Values* values : {&active_, &defaults_}) {
    if (auto found = values->find(key); found != values->end()) return found->second;
  }
  return {};
}

RemoteConfig::Values RemoteConfig::All() const {
  Values all = active_;
  all.insert(defaults_.begin(), defaults_.end());
  return all;
}
