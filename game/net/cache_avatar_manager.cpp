#include "game/net/cache_avatar_manager.h"

#include "engine/device/social_network.h"
#include "engine/net/web.h"
#include "engine/object/messages.h"
#include "game/frame/settings.h"
#include "game/net/event_name.h"
#include "game/state/social_manager.h"

COMPONENT(CacheAvatarManager)

void CacheAvatarManager::DownloadImageFormUrl(const std::string& imageLink, const std::string& id,
                                              std::shared_ptr<const Photo> texture) {
  if (texture)
    Keep(id, std::move(texture));
  else
    Start(Fetch(imageLink, [this, id](std::shared_ptr<const Photo> picture) { Keep(id, std::move(picture)); }));
}

void CacheAvatarManager::DownloadImage(const std::string& id) {
  DownloadImageFormUrl(Settings::Get().PictureOf(Web::Escape(id)), id);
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
