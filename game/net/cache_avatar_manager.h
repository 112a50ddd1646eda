#pragma once
#include <functional>
#include <memory>
#include <unordered_map>

#include "engine/ui/texture.h"
#include "game/frame/singleton.h"

// The pictures of players, by their Facebook ids: those on a screen, and a limited number of others. Screens show them
// with an Avatar (game/social/avatar.h), which asks for what it needs.
class CacheAvatarManager : public PersistentSingleton<CacheAvatarManager> {
 public:
  // Shown for a player without a picture.
  static constexpr const char* defaultAvatar = "portrait_night";

  std::unordered_map<std::string, std::shared_ptr<const Photo>> dictImageDownloaded;

  // Keeps the given picture, or downloads one. RefreshAvatar announces it; a failed download announces nothing. Rows
  // ask each time they are filled, so a picture that is on its way, or has failed within the last minute, isn't asked
  // for again.
  void DownloadImageFormUrl(const std::string& imageLink, const std::string& id,
                            std::shared_ptr<const Photo> texture = nullptr);
  // Downloads the picture that the social network has of this user.
  void DownloadImage(const std::string& id);
  // Downloads a picture without keeping it. A failure calls nothing.
  static Routine Fetch(std::string imageLink, std::function<void(std::shared_ptr<const Photo>)> then);

 private:
  struct Download {
    std::string address, id;
  };
  Routine DownloadWaiting();
  void Keep(const std::string& id, std::shared_ptr<const Photo> picture);

  std::vector<Download> waiting_;
  int running_ = 0;
  std::unordered_map<std::string, double> notBefore_;  // by address: when it may be asked for again
};
