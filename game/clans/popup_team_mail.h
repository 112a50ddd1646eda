#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/lists/record_list.h"
#include "game/net/records/clan.h"

// Those members of the own clan who can get a mail: everybody but the player. The state of a row is its tick.
class InfiniteListTeamMail : public ListOf<Mp::Pvp::Player> {
 public:
  void Show(const ClanInfo& clan);
  void CheckAll(bool checked);
  void OnEnabled() override;

 protected:
  void OnClick(const Mp::Pvp::Player& member) override;
};

class InfiniteItemTeamMail : public RowOf<Mp::Pvp::Player> {
 public:
  static constexpr const char *CHECK = "wolrdchat_checkbox_1", *UNCHECK = "wolrdchat_checkbox_0";
  void SetData(const Mp::Pvp::Player& member) override;

 private:
  Ref<UISprite> sCheckBox;
  Ref<Label> lScore;

  FIELDS(sCheckBox, lScore)
};

// Sends one of six fixed texts to chosen members.
class PopupTeamMail : public Behaviour {
 public:
  void ChooseContent(int32_t type);  // from 1
  void ButtonCheckAll();
  void CheckSelectAll();  // somebody was unticked
  void bSend();
  void bBack();

  void OnEnabled() override;

 private:
  void ShowCheckAll(bool checked);

  int32_t typeContent = 1;
  bool isCheckAll = false;
  Ref<InfiniteListTeamMail> listTeamMail;
  Ref<SceneObject> gWrapper, lNoClanMember;  // the parent of the texts
  Ref<UISprite> sSelectAll;

  FIELDS(listTeamMail, gWrapper, lNoClanMember, sSelectAll)
  OPERATIONS(ChooseContent, ButtonCheckAll, bSend, bBack)
};
