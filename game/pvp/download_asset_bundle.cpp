#include "game/pvp/download_asset_bundle.h"

#include <algorithm>
#include <cstdio>

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/net/web.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/frame/numbers.h"
#include "game/frame/settings.h"
#include "game/net/report_messages.h"
#include "game/state/cache_pvp.h"

COMPONENT(StartDownload)

namespace {

constexpr double kTimeout = 30;

// "2.10" is 210000.
uint32_t VersionOfGame() {
  std::string digits = Program::Mine().version;
  std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
  return ParseNumber<uint32_t>(digits).value_or(0) * 1000;
}

void Tell(const std::string& what) { Log::Info("<color=#fb8c00>DownloadAssetBundle: </color>" + what); }

}  // namespace

Routine DownloadAssetBundle::Start() {
  if (isRunning) {
    Tell("Is Running");
    co_return;
  }
  isRunning = true;
  AtEnd free([] { isRunning = false; });
  IsDone = UseBuildin = false;
  progress_ = {};
  co_await Fetch();
}

void DownloadAssetBundle::Fail(const std::string& error) {
  Error = error;
  Log::Error("<color=#fb8c00>DownloadAssetBundle: </color>" + error);
}

Routine DownloadAssetBundle::Fetch() {
  const std::string base = Url.empty() ? Settings::Get().storage : Url;
  const double start = Time::Now();
  WebReply version, data;
  co_await Web::Get(base + versionFile, kTimeout, version);
  if (!version.ok()) co_return Fail(version.error);
  const std::optional<uint32_t> published = ParseNumber<uint32_t>(version.body);
  if (!published) co_return Fail("Parse version error");
  Result.clear();
  if (*published < VersionOfGame()) {
    IsDone = UseBuildin = true;
    co_return Tell("appVersion > version");
  }
  // The kept file begins with its version.
  const std::string kept = Folders::Cache() + "/" + dataFile, head = std::to_string(*published) + '\n';
  data.body = Files::Read(kept).value_or("");
  const bool isKept = data.body.starts_with(head);
  if (isKept)
    data.body.erase(0, head.size());
  else
    co_await Web::Get(base + dataFile, kTimeout, data, &progress_);
  CompleteTime = float(Time::Now() - start);
  Tell("Complete download time: " + std::to_string(CompleteTime));
  if (!data.ok()) co_return Fail(data.error);
  try {
    ReadJson(Json::Parse(data.body)["duel"], Result);
  } catch (const DataError& error) {
    std::remove(kept.c_str());
    co_return Fail(error.what());
  }
  if (!isKept) Files::Replace(kept, head + data.body);
  IsDone = true;
  CachePvp::PvpVersion(int32_t(*published));
  CSClientInfo{.pvpVersion = CachePvp::PvpVersion(), .fcmToken = CachePvp::FcmToken()}.Send();
}

Routine StartDownload::Run() {
  co_await dab.Start();
  if (dab.IsDone)
    Scenes::Load("PVPLevel");
  else
    Log::Error(dab.Error);
}
