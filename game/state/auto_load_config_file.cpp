#include "game/state/auto_load_config_file.h"

#include <sstream>

#include "engine/data/random.h"
#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/net/web.h"
#include "game/frame/numbers.h"
#include "game/state/cache_pvp.h"
#include "game/state/serializable_set.h"

COMPONENT(AutoLoadConfigFile)

namespace {

constexpr double kDownloadTimeout = 120;
const SavedKey kKeptAddressKey(Owner::Operator, "asset_bundle_current_url");

struct IndexLine {
  int32_t lowest, highest, enabled, version;
  std::string address;
};

std::optional<IndexLine> ParseIndexLine(const std::string& text) {
  std::istringstream pieces(text);
  IndexLine line;
  for (int32_t* field : {&line.lowest, &line.highest, &line.enabled, &line.version}) {
    std::string piece;
    std::getline(pieces, piece, ',');
    std::optional<int32_t> number = ParseNumber<int32_t>(piece);
    if (!number || pieces.eof()) return {};
    *field = *number;
  }
  std::getline(pieces, line.address, ',');
  if (line.address.ends_with('\r')) line.address.pop_back();
  return line;
}

// Makes the address of the index a new one each time, so that no cache on the way answers.
std::string CacheBuster() {
  return std::to_string(Random::Below(1'000'000, 8'000'000)) + std::to_string(Random::Below(1'000'000, 8'000'000));
}

}  // namespace

int64_t AutoLoadConfigFile::VersionNumber(std::string version) {
  std::erase(version, '.');
  return int64_t(ParseNumber<int32_t>(version).value_or(0)) * 100;
}

Routine AutoLoadConfigFile::StartLoadBundle() {
  WebReply index;
  co_await Web::Get(CachePvp::assetBundleUrl() + "?p=" + CacheBuster(), kDownloadTimeout, index);
  int64_t ownVersion = VersionNumber(Program::Mine().version);
  std::istringstream lines(index.body);
  for (std::string text; std::getline(lines, text);) {
    if (text.size() < 5) continue;
    std::optional<IndexLine> line = ParseIndexLine(text);
    if (!line) co_return Log::Error("the index of data sets has a malformed line: " + text.substr(0, 200));
    if (ownVersion < line->lowest || ownVersion > line->highest) continue;
    co_await Download(line->address, line->version);
    CachePvp::assetBundleEnable(line->enabled);
  }
}

Routine AutoLoadConfigFile::Download(std::string address, int32_t version) {
  if (version == CachePvp::assetBundleCurrentVersion() && address == Store::Text(kKeptAddressKey)) co_return;
  WebReply reply;
  co_await Web::Get(address, kDownloadTimeout, reply);
  if (!reply.ok()) co_return Log::Warning("can't download the data set " + address + ": " + reply.error);
  try {
    SerializableSet set = SerializableSet::Parse(reply.body);
    Deserializer::Check(set);
    CachePvp::serializableSet(set);
    CachePvp::assetBundleCurrentVersion(version);
    Store::SetText(kKeptAddressKey, address);
  } catch (const DataError& error) {
    Log::Error("the data set " + address + " is not kept: " + error.what());
  }
}
