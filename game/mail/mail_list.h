#pragma once
#include <functional>

#include "game/lists/record_list.h"
#include "game/net/records/mail.h"
#include "game/popups/element_item_info.h"
#include "game/social/player_card.h"

// The list of the mailbox. It pays what a mail brings: the mark that it is paid and the waiting reward are saved
// together. Ids may repeat, so a mail is known by its place.
class InfiniteListPopupMail : public ListOf<Mail> {
 public:
  // Each returns false if another mail is at this place of the mailbox now.
  bool SetReceivedTormekMailWithId(const std::string& id, int itemDataIndex);
  bool SetClaimedTormekMailWithId(const std::string& id, int itemDataIndex);
  bool DeleteTormekMailWithId(const std::string& id, int itemDataIndex);
  // The row asks whether to delete the mail, or no longer does.
  void SetConfirm(int itemDataIndex, bool isAsking);
  // Opens the mail's link. What the mail brings is paid when the player returns to the game.
  void OpenLink(int itemDataIndex);

  std::string KeyOf(const Mail& mail) const override { return std::to_string(&mail - originalData.data()); }
  float HeightOf(const Mail& mail) const override;
  void OnCreated() override;
  void OnPause(bool paused) override;

 protected:
  void OnClick(const Mail& mail) override;

 private:
  void LoadedMailBox();
  Routine ShowProfile(Mp::Pvp::Player sender);
  bool Change(const std::string& id, int itemDataIndex, const std::function<void(Mail&)>& change);

  Ref<SceneObject> lEmptyMail;
  int linkAt_ = 0;  // the place of the mail whose link was opened last

  FIELDS_AND(ListOf, lEmptyMail)
};

// A mail. Closed it shows the first line of its text.
class InfiniteItemPopupMail : public RowOf<Mail> {
 public:
  // The height of its row while it is open.
  float OpenHeight(const Mail& mail);
  void SetData(const Mail& mail) override;

  void ButtonReadmore() { SetState(1); }
  void ButtonReadless() { SetState(0); }
  void ButtonDelete() { mails().SetConfirm(itemDataIndex, true); }
  void bNoConfirmDelete() { mails().SetConfirm(itemDataIndex, false); }
  void bYesConfirmDelete() { mails().DeleteTormekMailWithId(record().id, itemDataIndex); }
  void ButtonAction();  // does what the mail's action says, which is one of these:
  void ButtonClaim() { mails().SetClaimedTormekMailWithId(record().id, itemDataIndex); }
  void ButtonGoUrl() { mails().OpenLink(itemDataIndex); }
  void ButtonShop();
  void ButtonClan();
  void ButtonClanHome();
  void ButtonClanWar();

 private:
  struct Action;
  static const Action kActions[];

  InfiniteListPopupMail& mails() const { return static_cast<InfiniteListPopupMail&>(*listPopulator); }
  const Action* ActionOf(const Mail& mail) const;
  void ShowSender(const Mail& mail);
  void ShowRewards(const Mail& mail);
  void ShowButtons(const Mail& mail);

  Ref<PlayerCard> sender;
  Ref<SceneObject> sStarSystem, sAvatar;
  Ref<Label> lDate, lMessage;
  Ref<SceneObject> foot;  // what stands at the lower end
  Ref<ElementItemInfo> reward1, reward2, reward3;
  Ref<SceneObject> buttonReadmore, buttonReadless, buttonDelete, confirm, buttonClaimed;
  Ref<UISprite> buttonAction;

  FIELDS(sender, sStarSystem, sAvatar, lDate, lMessage, foot, reward1, reward2, reward3, buttonReadmore, buttonReadless,
         buttonDelete, confirm, buttonClaimed, buttonAction)
  OPERATIONS(ButtonReadmore, ButtonReadless, ButtonDelete, bNoConfirmDelete, bYesConfirmDelete, ButtonAction)
};
