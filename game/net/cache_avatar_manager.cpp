#include "game/net/cache_avatar_manager.h"

#include <cmath>

#include "engine/device/social_network.h"
#include "engine/net/web.h"
#include "engine/object/messages.h"
#include "engine/time/time.h"
#include "game/frame/settings.h"
#include "game/net/event_name.h"
#include "game/state/social_manager.h"

COMPONENT(CacheAvatarManager)

void CacheAvatarManager::DownloadImageFormUrl(const std::string& imageLink, const std::string& id,
                                              std::shared_ptr<const Photo> texture) {
  if (texture) return Keep(id, std::move(texture));
  std::erase_if(notBefore_, [](const auto& each) { return each.second <= Time::Real(); });
  if (notBefore_.contains(imageLink)) return;
  std::erase_if(waiting_, [&](const Download& each) { return each.address == imageLink; });
  waiting_.push_back({imageLink, id});
  constexpr int kAtOnce = 6;
  if (running_ < kAtOnce) Start(DownloadWaiting());
}

void CacheAvatarManager::DownloadImage(const std::string& id) {
  DownloadImageFormUrl(Settings::Get().PictureOf(Web::Escape(id)), id);
}

// The latest come first, since they are those on the screen.
Routine CacheAvatarManager::DownloadWaiting() {
  constexpr double kRestAfterFailure = 60;
  ++running_;
  while (!waiting_.empty()) {
    const Download next = std::move(waiting_.back());
    waiting_.pop_back();
    notBefore_[next.address] = INFINITY;
    std::shared_ptr<const Photo> picture;
    co_await Fetch(next.address, [&](std::shared_ptr<const Photo> fetched) { picture = std::move(fetched); });
    notBefore_[next.address] = picture ? 0 : Time::Real() + kRestAfterFailure;
    if (picture) Keep(next.id, std::move(picture));
  }
  --running_;
}

Routine CacheAvatarManager::Fetch(std::string imageLink, std::function<void(std::shared_ptr<const Photo>)> then) {
  constexpr double kTimeout = 30;
  WebReply reply;
  co_await Web::Get(imageLink, kTimeout, reply);
  if (!reply.ok()) co_return;
  if (std::shared_ptr<const Photo> picture = Photo::Decode(reply.body)) then(std::move(picture));
}

// The first picture of a player stays. When there are many, a new one replaces all that no screen holds.
void CacheAvatarManager::Keep(const std::string& id, std::shared_ptr<const Photo> picture) {
  constexpr size_t kMany = 200;
  if (dictImageDownloaded.size() >= kMany)
    std::erase_if(dictImageDownloaded, [](const auto& kept) { return kept.second.use_count() == 1; });
  dictImageDownloaded.emplace(id, std::move(picture));
  Messages::Send(EventName::LoadProfile::RefreshAvatar);
}

void SocialManager::FetchAvatar(const std::string& userId, int32_t width, int32_t height,
                                std::function<void(std::shared_ptr<const Photo>)> then) {
  const std::string size = "height=" + std::to_string(height) + "&width=" + std::to_string(width);
  const std::string picture = Settings::Get().graph + Web::Escape(userId) + "/picture?type=square&" + size;
  SocialNetwork::Instance()->Start(CacheAvatarManager::Fetch(picture, std::move(then)));
}
