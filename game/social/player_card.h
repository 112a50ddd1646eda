#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/social/avatar.h"

namespace Mp::Pvp {
struct Player;
struct PlayerLevel;
}  // namespace Mp::Pvp

// Shows a player wherever one appears: in rows, profiles, invitations and matches. A layout has those of the widgets
// below that it wants, each under its name; README.md has an example.
class PlayerCard : public Behaviour {
 public:
  // The rank is that of ordinary matches unless another one is given. A missing one reads as that of a beginner.
  void Show(const Mp::Pvp::Player& player);
  void Show(const Mp::Pvp::Player& player, const std::optional<Mp::Pvp::PlayerLevel>& rank);
  // The VIP level alone: the icon, the picture's frame and the colour of the name.
  void ShowVip(int32_t level);

  // For texts that name a player: the name, literally, or "ID: 4711" in place of a blank one.
  static std::string NameOf(const Mp::Pvp::Player& player, bool upperCase = true, bool codeAlone = false);
  // The picture of a flag, by the two letters of the country in any case.
  static std::string FlagOf(const std::string& country);

  bool upperCase = true;   // for the name
  bool codeAlone = false;  // a blank name gives "4711" in place of "ID: 4711"
  bool lowerId = false;    // the id reads "id: 4711" in place of "ID: 4711"
  std::string noCountry;   // whose flag a player without a country has; else it is "unknown_flag"
  float vipGap = 0;        // puts the VIP icon this far behind the name; 0 leaves it in its place

  Ref<Avatar> sAvatar;
  Ref<UISprite> sFrameVip;  // lies over the picture's plain frame from VIP 7 on
  Ref<Label> lName, lId, lNameClan;
  Ref<SceneObject> gMasterIcon, gViceMasterIcon;  // the player's role in the clan
  Ref<UISprite> sFlag, sVipIcon;
  Ref<UISprite> sStatusOffline;  // whether the player is online, as a dot and in words
  Ref<Label> lStatusOffline;
  Ref<UISprite> sMedalRank;  // the rank's badge, its title, and the parent of the stars for its medals
  Ref<Label> lMedalRank;
  Ref<SceneObject> sMedals;
  Ref<Label> lElo, lWinrate;
  Ref<Label> lLevel, lStars;  // progress in the campaign's three difficulties

  FIELDS(upperCase, codeAlone, lowerId, noCountry, vipGap, sAvatar, sFrameVip, lName, lId, lNameClan, gMasterIcon,
         gViceMasterIcon, sFlag, sVipIcon, sStatusOffline, lStatusOffline, sMedalRank, lMedalRank, sMedals, lElo,
         lWinrate, lLevel, lStars)

 private:
  void ShowRank(const Mp::Pvp::PlayerLevel& rank);
  void ShowCampaign(const Mp::Pvp::Player& player);
};
