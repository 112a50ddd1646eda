#include "game/map/map_friends.h"

#include "engine/object/messages.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/map/difficulty.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/net/social_messages.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(MapFriends)

// The answer may arrive after the map is laid out; its nodes show it when they are next numbered.
void MapFriends::OnCreated() {
  constexpr int32_t kFriendsOfCampaign = 5;
  Singleton::OnCreated();
  Hide();
  Messages::Listen(EventName::LoadLeaderboard::LoadedFacebookRank, this, [](const Mp::Pvp::Leaderboard& board) {
    if (board.type == kFriendsOfCampaign) CachePvp::listPlayerLeaderboard = board.topRanking;
  });
  if (CachePvp::FacebookId().empty())
    CachePvp::listPlayerLeaderboard.clear();  // those of another account
  else
    CSLeaderboard{.type = kFriendsOfCampaign}.Send();
}

std::vector<Mp::Pvp::Player> MapFriends::At(int32_t level) {
  size_t group = 2 * size_t(&Difficulty::Chosen() - Difficulty::All().data());
  std::vector<Mp::Pvp::Player> here;
  for (const Mp::Pvp::Player& player : CachePvp::listPlayerLeaderboard) {
    int32_t completed =
        std::clamp(PvpUtil::LevelValueDecode(player.levelValue)[group] - 1, 0, GameContext::TOTAL_LEVEL);
    if (completed == level && player.code != CachePvp::Code()) here.push_back(player);
  }
  return here;
}

void MapFriends::ShowFriends(const std::vector<Mp::Pvp::Player>& players, int32_t level) {
  listPlayer.assign(players.begin(), players.begin() + std::min(players.size(), size_t(kShown)));
  lFriendsPass->SetText(Filled(ScriptLocalization::msg_friends_passed_level(), "level_info", std::to_string(level)));
  backgroundFriends->SetActive(true);
  constexpr float kDistance = 84;
  for (size_t i = 0; i < listSpriteAvatar.size(); ++i) {
    SceneObject& slot = *listSpriteAvatar[i]->object().parent();
    slot.SetActive(i < listPlayer.size());
    if (!slot.active()) continue;
    slot.SetLocalPosition({kDistance * (float(i) - float(listPlayer.size() - 1) / 2), slot.localPosition().y});
    listSpriteAvatar[i]->ShowPlayer(listPlayer[i].facebookId);
  }
}

void MapFriends::ShowProfile(int32_t place) {
  SoundManager::PlayClickButton();
  if (place >= 0 && size_t(place) < listPlayer.size())
    PopupManager::Instance()->ShowProfilePopup(listPlayer[size_t(place)]);
}
