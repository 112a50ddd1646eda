#include "game/social/avatar.h"

#include "engine/object/messages.h"
#include "game/net/cache_avatar_manager.h"
#include "game/net/event_name.h"

COMPONENT(Avatar)

Avatar::Avatar() { picture = CacheAvatarManager::defaultAvatar; }

void Avatar::OnCreated() { Messages::Listen(EventName::LoadProfile::RefreshAvatar, this, &Avatar::Refresh); }

void Avatar::OnEnabled() {
  UITexture::OnEnabled();
  Refresh();
}

void Avatar::ShowPlayer(const std::string& facebookId) {
  facebookID_ = facebookId;
  SetPhoto(nullptr);
  Refresh();
  if (!photo() && !facebookID_.empty()) CacheAvatarManager::Instance()->DownloadImage(facebookID_);
}

void Avatar::Refresh() {
  if (photo() || facebookID_.empty()) return;
  const auto& downloaded = CacheAvatarManager::Instance()->dictImageDownloaded;
  if (auto found = downloaded.find(facebookID_); found != downloaded.end()) SetPhoto(found->second);
}
