#pragma once
#include "engine/object/messages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/lists/record_list.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"

// Those members of the own clan who can get a mail: everybody but the player. The state of a row is its tick.
class InfiniteListTeamMail : public ListOf<Mp::Pvp::Player> {
 public:
  // Those who were listed before keep their tick.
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

// One of the six texts.
class ItemContentTeamMail : public Behaviour {
 public:
  static constexpr const char *ACTIVE = "wolrdchat_conten_BG_1", *DEACTIVE = "wolrdchat_conten_BG_0";
  void ClickButton() { Messages::Send(EventName::TeamMail::ClickContent, id); }

 private:
  int32_t id = 0;
  FIELDS(id)
  OPERATIONS(ClickButton)
};

// Sends one of six fixed texts to chosen members.
class PopupTeamMail : public Behaviour {
 public:
  void ButtonCheckAll();
  void CheckSelectAll();  // somebody isn't ticked any more, or has just joined
  void bSend();
  void bBack();

  void OnEnabled() override;

 private:
  void OnClickContent(int32_t number);  // from 0
  void CheckAll(bool checked);
  void ShowCheckAll(bool checked);

  int32_t typeContent = 1;
  bool isCheckAll = false;
  Ref<InfiniteListTeamMail> listTeamMail;
  Ref<SceneObject> gWrapper, lNoClanMember;  // the parent of the texts
  Ref<UISprite> sSelectAll;

  FIELDS(listTeamMail, gWrapper, lNoClanMember, sSelectAll)
  OPERATIONS(ButtonCheckAll, bSend, bBack)
};
