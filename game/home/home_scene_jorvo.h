#pragma once
#include "game/frame/singleton.h"

// The online side of the home screen: its reports to the server, the buttons of the online features, and the offer
// wall. The account's duties are those of AccountCheck, which the map shares.
class HomeSceneJorVO : public Singleton<HomeSceneJorVO> {
 public:
  void ShowClan();
  void ShowGloryChest();
  void ShowMailBox();
  void ShowLiveScore();
  void ShowTournament();
  void ShowCommunity();
  void ShowChat();
  void Promotion();
  void ShowOfferWall();
  // Grants a reward that is given as a text of the form "500 Gold".
  void OnRewardClaimed(const std::string& text);

  // The server has announced the reward of a season of matches.
  bool HasSessionReward() const { return buttonWarningButtonExtra->active(); }

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  static void LoadedMailBox();
  void ListenToOfferWall();

  Ref<SceneObject> buttonWarningButtonExtra;

  FIELDS(buttonWarningButtonExtra)
  OPERATIONS(ShowClan, ShowGloryChest, ShowMailBox, ShowLiveScore, ShowTournament, ShowCommunity, ShowChat, Promotion,
             ShowOfferWall, OnRewardClaimed)
};
