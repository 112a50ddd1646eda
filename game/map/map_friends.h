#pragma once
#include "engine/ui/label.h"
#include "game/frame/singleton.h"
#include "game/net/records/social.h"
#include "game/social/avatar.h"

// The player's friends on the map: where each of them stands, and the strip with those who have reached a level.
class MapFriends : public Singleton<MapFriends> {
 public:
  static constexpr int kShown = 5;

  // The friends whose highest completed level in the chosen difficulty is this one.
  static std::vector<Mp::Pvp::Player> At(int32_t level);

  void ShowFriends(const std::vector<Mp::Pvp::Player>& players, int32_t level);
  void Hide() { backgroundFriends->SetActive(false); }
  void ShowProfile(int32_t place);

  void OnCreated() override;

 private:
  std::vector<Mp::Pvp::Player> listPlayer;  // in the strip
  Ref<SceneObject> backgroundFriends;
  Ref<Label> lFriendsPass;
  std::vector<Ref<Avatar>> listSpriteAvatar;

  FIELDS(backgroundFriends, lFriendsPass, listSpriteAvatar)
  OPERATIONS(Hide, ShowProfile)
};
