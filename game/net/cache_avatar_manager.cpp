#include "game/net/cache_avatar_manager.h"

#include "engine/net/web.h"
#include "engine/object/messages.h"
#include "game/frame/settings.h"
#include "game/net/event_name.h"

COMPONENT(CacheAvatarManager)

void CacheAvatarManager::DownloadImageFormUrl(const std::string& imageLink, const std::string& id,
                                              std::shared_ptr<const Photo> texture) {
  if (texture)
    Keep(id, std::move(texture));
  else
    Start(Download(imageLink, id));
}

void CacheAvatarManager::DownloadImage(const std::string& id) {
  DownloadImageFormUrl(Settings::Get().PictureOf(Web::Escape(id)), id);
}

Routine CacheAvatarManager::Download(std::string imageLink, std::string id) {
  constexpr double kTimeout = 30;
  WebReply reply;
  co_await Web::Get(imageLink, kTimeout, reply);
  if (!reply.ok()) co_return;
  if (std::shared_ptr<const Photo> picture = Photo::Decode(reply.body)) Keep(id, std::move(picture));
}

// The first picture of a player stays.
void CacheAvatarManager::Keep(const std::string& id, std::shared_ptr<const Photo> picture) {
  dictImageDownloaded.emplace(id, std::move(picture));
  Messages::Send(EventName::LoadProfile::RefreshAvatar);
}
