#pragma once
#include <map>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/net/records/social.h"
#include "game/popups/reload_clocks.h"

// The ranking popup: three tabs for one of four boards, which PopupManager chooses. Its tabs ask for their players on
// the event bus, SendListenerManager answers, and the lists draw the answer.
class PopupLeaderboard : public Behaviour {
 public:
  // Missing before the popup was first shown.
  static Ref<PopupLeaderboard> Instance();

  void OnClickBtnWorld() { Choose(RankTab::World); }
  void OnClickBtnLocal() { Choose(RankTab::Local); }
  void OnClickBtnFacebook() { Choose(RankTab::Facebook); }
  void OnClickClosePopup();

  RankTab tab() const { return tab_; }
  // The name of what is on show: "local", or "local_pvp" for matches and the tournament.
  std::string loadRank() const;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Choose(RankTab tab);
  void ShowTab(RankTab tab);

  Ref<Label> lTitle;
  Ref<SceneObject> scrollviewWorld, scrollviewLocal, scrollviewFacebook;
  Ref<UISprite> sBtnWorld, sBtnLocal, sBtnFacebook;
  RankTab tab_ = RankTab::Local;

  FIELDS(lTitle, scrollviewWorld, scrollviewLocal, scrollviewFacebook, sBtnWorld, sBtnLocal, sBtnFacebook)
  OPERATIONS(OnClickBtnWorld, OnClickBtnLocal, OnClickBtnFacebook, OnClickClosePopup)
};

// Answers the tabs: from the server, or with the entries that a board already has while its reload clock runs.
class SendListenerManager : public Behaviour {
 public:
  void OnCreated() override;

 private:
  void Load(RankTab tab);
  Routine AskServer(int32_t type);
  void SendKept(int32_t type);

  std::map<int32_t, Mp::Pvp::Leaderboard> kept_;  // the last answer for each board
  Ref<SceneObject> loading;

  FIELDS(loading)
};
