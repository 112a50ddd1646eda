#pragma once
#include <memory>

#include "game/frame/singleton.h"
#include "game/popups/popup_cache.h"
#include "game/popups/reload_clocks.h"

namespace Mp::Pvp {
struct Player;
}
struct CoopPvPPlayerData;
struct Invitation;
struct ItemVolumeTormekMail;
struct PromotionItem;

// Manages the popups that last for the whole run: those of players, clans, matches, VIPs and server notices. Shown ones
// are children of the scene's "UI Root"; hidden ones survive scene changes with their contents.
class PopupManager : public PersistentSingleton<PopupManager>, public PopupCache, public ReloadClocks {
 public:
  PopupManager();

#define POPUP_LIST "game/popups/popups.inc"
#include "game/popups/popup_operations.inc"
  OPERATIONS_AND(Listed, ShowRegisterPopup, ShowForceUpdatePopup, ShowVipPopup)

  // Asks for a name, then opens the target: "ranking", "pvp", "2vs2", "tournament", "chatworld", "clan" or nothing.
  void ShowRegisterPopup(const std::string& target);
  // The player's own profile, or that of another one.
  void ShowProfilePopup();
  void ShowProfilePopup(const Mp::Pvp::Player& player);
  void ShowProfilePopupOnTop();
  void ShowProfilePopupOnTop(const Mp::Pvp::Player& player);
  void ShowFollowPopup();

  // The world chat: a panel that slides in from the side of the home screen. The first makes it ready and closed, the
  // second opens or closes it; neither does anything while the pre-level popup is open.
  void ShowChatWorldPopup();
  void ShowChatWorld();
  void HideChatWorldPopup();
  bool IsChatWorldPopupActive() const;  // whether it is open

  // The leaderboards of the campaign, the tournament or two against two; those of matches.
  void ShowRanking(bool isMega = false, bool is2v2 = false);
  void ShowRankingPVP(bool is2v2 = false);
  int32_t typeRank = 0;  // which one is open: 0 campaign or tournament, 1 matches, 2 two against two
  void ShowLeaderboardClanWarPopup();
  void ShowBonusRewardPopup(int32_t bonus);
  void ShowSelectWingmanPopup(bool isRight);
  // The clan's war-day screen. It refreshes when the war log closes.
  void ShowWardayPopup();
  void ShowLogClanWarPopup() { Show("log_clan_war"); }
  void HideLogClanWarPopup();
  bool IsLogClanWarPopupActive() const { return IsActive("log_clan_war"); }
  void ShowClanCongratulationPopup(int32_t index, const std::string& name);
  void ShowResetShopClanPopup(int32_t price);
  void ShowReceiveRequestPopup(int32_t cardType, int32_t cardAmount);
  void ShowCongratulationVip();
  void ShowVipPopup(bool openFromHome);
  // Rewards from the server, granted when the player confirms. `why` is the reason that is reported with them. Call it
  // in the transaction that marks them as given: they wait in the saved game, and the popup opens once that is saved. A
  // season's reward is claimed from the server first.
  void ShowClaimPopup(const std::vector<ItemVolumeTormekMail>& items, const std::string& why,
                      bool rewardFromPVP = false, bool rewardFromPVP2v2 = false);
  // Opens the next list that hasn't been claimed yet, if there is one and the player isn't in the middle of a fight.
  void ShowWaitingClaim();
  // Lets the player choose between the device's progress and this account of the server.
  void ShowSyncPopup(const Mp::Pvp::Player& player, const std::string& token);
  // The server's notices.
  void ShowNotifyPopup(int64_t id, const std::string& url, const std::string& message, const std::string& urlImage,
                       int32_t type, const std::vector<PromotionItem>& promotions);
  void ShowNotifyFeaturePopup(const std::string& action, const std::string& message);
  // Starts the news ticker, or appends to the running one. timeRemaining is the part of its time that has passed.
  void ShowTextRunningPopup(const std::string& text, float startPosition, float timeRemaining, const std::string& url);
  void HideTextRunningPopup();
  bool IsTextRunningPopupActive() const { return IsActive("text_running"); }
  // Remembers a ticker whose scene has ended. It continues, without its link, in the next menu scene.
  void RunningTextAgain(const std::string& text, float startPosition, float timeRemaining);
  // Whether the active scene is one that shows the server's notices: the home screen, the map or the hub of matches.
  static bool IsMenuScene();
  // A feature is closed: for maintenance, or until the game is updated.
  void ShowForceUpdatePopup(bool isMaintain);

  // These bring an open popup to the front.
  void ChangeDepthRegisterPopup() { Raise("register"); }
  void ChangePopupVipDepth() { Raise("vip"); }
  void ChangeVipInfoDepth() { Raise("vip_info"); }

  // Shows one line of text for 1.31 s. A toast within 0.36 s of the previous one is dropped.
  void ShowToast(const std::string& text);
  // The same for one that tells why the scene changes: the next scene shows it again.
  void ShowToastAcrossScenes(const std::string& text);
  // The same for one that the player must read: it waits until a scene can show it, stays for longer, and comes again
  // if the scene changes too soon.
  void ShowToastUntilRead(const std::string& text) { Start(KeepToastUntilRead(text)); }

  // What the next home screen opens at once; goToPVP is for the hub of matches, which then opens its search.
  bool goToPVP = false, goToTournament = false, goTo2v2 = false, goToClanWar = false;
  // Whether the player can go to a match now: from a menu or the result of the last match, while no other one is on.
  static bool CanGoToMatch();
  // Opens the search of matches, wherever the player is, for a match that has been arranged.
  void GoToPVP();
  // The same for two against two.
  void GoTo2v2();
  // What the server offers to everybody: with the flag 0 its floating button appears, with 1 the offer has ended.
  void ShowInviteButton(const std::string& token, const Mp::Pvp::Player& player, int32_t flag, int32_t gold);
  void ShowInviteButtonTournament(const std::string& token, const Mp::Pvp::Player& player, int32_t flag, int32_t gold);
  void ShowInviteButton2v2(const std::string& roomId, const std::vector<CoopPvPPlayerData>& players, int32_t flag,
                           int32_t gold);
  // Asks the player to a match; a tournament has a popup of its own.
  void ShowInvitePopup(const Invitation& invitation);
  void ShowInvitePopupTournament(const std::string& token, const Mp::Pvp::Player& player, int32_t gold);
  // The other player of that match.
  std::shared_ptr<const Mp::Pvp::Player> cachedPlayer;

  // For developers: the log-in treats even a fresh saved game as one with progress.
  bool isTest = false;
  FIELDS(isTest)

 protected:
  void RegisterInstance() override;
  Ref<SceneObject> Place(const PopupRow& row) const override;
  void PutAway(SceneObject& popup) const override;

 private:
  struct InterruptedText {
    std::string text;
    float startPosition, timePassed;
  };

  Routine ShowNextToast();
  Routine KeepToastUntilRead(std::string text);
  void OnSceneFinishedLoading();
  void OpenRanking(int32_t rank, bool isMega);

  std::optional<InterruptedText> interruptedText_;
  double toastsFrom_ = 0;  // the real time from which toasts are accepted again
  std::string nextToast_;  // for the next scene
};
