#include "game/mail/mail_list.h"

#include "engine/device/device.h"
#include "engine/object/messages.h"
#include "engine/ui/label.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/mail/data_json_mail.h"
#include "game/net/event_name.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/social/ask_for_player.h"
#include "game/social/clan_panel.h"
#include "game/state/save_together.h"

COMPONENT(InfiniteListPopupMail)
COMPONENT(InfiniteItemPopupMail)

namespace {

constexpr float kClosedText = 43;  // the height that the text has in a closed mail, and at least in an open one

bool IsFromPlayer(const Mail& mail) { return mail.player && !mail.player->code.empty(); }

void Pay(Mail& mail) {
  if (!std::exchange(mail.hasClaimed, 1)) PopupManager::Instance()->ShowClaimPopup(mail.items, "PopupMail");
}

}  // namespace

// ---- the list

void InfiniteListPopupMail::OnCreated() {
  ListOf::OnCreated();
  Messages::Listen(EventName::LoadMailBox::LoadedMailBox, this, &InfiniteListPopupMail::LoadedMailBox);
}

void InfiniteListPopupMail::LoadedMailBox() {
  if (std::exchange(CachePvp::NeedReloadMailBox, false)) originalData = DataJsonMail::Stored().listTormekMail;
  for (Mail& mail : originalData) mail.hasConfirm = 0;
  lEmptyMail->SetActive(originalData.empty());
  Build(int(originalData.size()));
}

float InfiniteListPopupMail::HeightOf(const Mail& mail) const {
  return State(KeyOf(mail)) ? static_cast<InfiniteItemPopupMail&>(ruler()).OpenHeight(mail) : cellHeight;
}

bool InfiniteListPopupMail::Change(const std::string& id, int itemDataIndex, const std::function<void(Mail&)>& change) {
  bool isFound = false;
  SaveTogether([&] {
    DataJsonMail mailbox = DataJsonMail::Stored();
    auto& mails = mailbox.listTormekMail;
    isFound = itemDataIndex < int(mails.size()) && mails[itemDataIndex].id == id;
    if (!isFound) return;
    Mail& mail = mails[itemDataIndex];
    change(mail);
    mailbox.Store();
    originalData[itemDataIndex].action = mail.action;
    originalData[itemDataIndex].hasClaimed = mail.hasClaimed;
  });
  if (isFound) RefillRecord(itemDataIndex);
  return isFound;
}

bool InfiniteListPopupMail::SetReceivedTormekMailWithId(const std::string& id, int itemDataIndex) {
  return Change(id, itemDataIndex, [](Mail& mail) {
    if (!mail.items.empty()) Pay(mail);
  });
}

bool InfiniteListPopupMail::SetClaimedTormekMailWithId(const std::string& id, int itemDataIndex) {
  return Change(id, itemDataIndex, [](Mail& mail) {
    mail.action = Mail::ACTION_CLAIMED;
    Pay(mail);
  });
}

bool InfiniteListPopupMail::DeleteTormekMailWithId(const std::string& id, int itemDataIndex) {
  DataJsonMail mailbox = DataJsonMail::Stored();
  auto& mails = mailbox.listTormekMail;
  if (itemDataIndex >= int(mails.size()) || mails[itemDataIndex].id != id) return false;
  mails.erase(mails.begin() + itemDataIndex);
  mailbox.Store();
  Messages::Send(EventName::LoadMailBox::LoadedMailBox);
  return true;
}

void InfiniteListPopupMail::SetConfirm(int itemDataIndex, bool isAsking) {
  originalData[itemDataIndex].hasConfirm = isAsking;
  RefillRecord(itemDataIndex);
}

void InfiniteListPopupMail::OpenLink(int itemDataIndex) {
  linkAt_ = itemDataIndex;
  CachePvp::tormekMailId = originalData[itemDataIndex].id;
  Device::OpenAddress(originalData[itemDataIndex].url);
}

void InfiniteListPopupMail::OnPause(bool paused) {
  if (paused || CachePvp::tormekMailId.empty()) return;
  std::string id = std::exchange(CachePvp::tormekMailId, {});
  if (SetReceivedTormekMailWithId(id, linkAt_)) return;
  // New mail has arrived meanwhile.
  auto mail = std::ranges::find(originalData, id, &Mail::id);
  if (mail != originalData.end()) SetReceivedTormekMailWithId(id, int(mail - originalData.begin()));
}

void InfiniteListPopupMail::OnClick(const Mail& mail) {
  if (IsFromPlayer(mail)) Start(ShowProfile(*mail.player));
}

// The mailbox keeps only a part of what the server knows about a sender. That part shows if the server doesn't answer.
Routine InfiniteListPopupMail::ShowProfile(Mp::Pvp::Player sender) {
  constexpr double kLongestWait = 5;
  std::optional<SCPlayerInfo> reply;
  {
    auto loading = ShowLoading();
    reply = co_await AskForPlayer(sender.code).Within(kLongestWait).OrTell("");
  }
  PopupManager::Instance()->ShowProfilePopup(reply && reply->player ? *reply->player : sender);
}

// ---- a row

// What a mail's button says and does. A mail with another action has none.
struct InfiniteItemPopupMail::Action {
  int32_t action;
  const char *term, *picture;
  void (InfiniteItemPopupMail::*tap)();
};
const InfiniteItemPopupMail::Action InfiniteItemPopupMail::kActions[] = {
    {Mail::ACTION_CLAIM, ScriptTerms::claim, "ui_button_claim", &InfiniteItemPopupMail::ButtonClaim},
    {Mail::ACTION_GO_URL, ScriptTerms::view, "ui_button_blue", &InfiniteItemPopupMail::ButtonGoUrl},
    {Mail::ACTION_GO_SHOP, ScriptTerms::shop, "ui_button_blue", &InfiniteItemPopupMail::ButtonShop},
    {Mail::ACTION_CLAN_INFO, ScriptTerms::clan_info, "ui_button_blue", &InfiniteItemPopupMail::ButtonClan},
    {Mail::ACTION_CLAN_HOME, ScriptTerms::clan, "ui_button_blue", &InfiniteItemPopupMail::ButtonClanHome},
    {Mail::ACTION_CLAN_WAR, ScriptTerms::title_team_war, "ui_button_blue", &InfiniteItemPopupMail::ButtonClanWar}};

const InfiniteItemPopupMail::Action* InfiniteItemPopupMail::ActionOf(const Mail& mail) const {
  auto found = std::ranges::find(kActions, mail.action, &Action::action);
  return found == std::end(kActions) ? nullptr : found;
}

float InfiniteItemPopupMail::OpenHeight(const Mail& mail) {
  lMessage->SetFit(TextFit::GrowDown);
  lMessage->SetText(Label::Literal(mail.message));
  return std::max(lMessage->height(), kClosedText) + 211;
}

void InfiniteItemPopupMail::SetData(const Mail& mail) {
  bool isOpen = state() != 0;
  float height = mails().HeightOf(mail) - 10, top = mails().cellHeight / 2;  // 10 free between two mails
  Ref<UISprite> background = Get<UISprite>();
  background->SetSize({background->width(), height});
  background->SetPivot({0.5f, 1 - top / height});
  bool isWaiting = mail.action == Mail::ACTION_CLAIM && !mail.hasClaimed;
  background->SetPicture(isWaiting ? "ui_row_1" : mail.hasClaimed ? "ui_row_done" : "ui_row");
  foot->SetLocalPosition({0, top - height});

  ShowSender(mail);
  lDate->SetText(DateTime::From1970(mail.eventTime).Text("dd/MM/yyyy"));
  lMessage->SetFit(isOpen ? TextFit::GrowDown : TextFit::Dots);
  lMessage->SetText(Label::Literal(mail.message));
  buttonReadless->SetActive(isOpen);
  buttonReadmore->SetActive(!isOpen && lMessage->cut());
  ShowRewards(mail);
  ShowButtons(mail);
}

void InfiniteItemPopupMail::ShowSender(const Mail& mail) {
  bool isPlayer = IsFromPlayer(mail);
  sender->Show(isPlayer ? *mail.player : Mp::Pvp::Player());
  sAvatar->SetActive(isPlayer);
  sStarSystem->SetActive(!isPlayer);
  if (isPlayer) return;
  sender->lName->SetText(ScriptLocalization::system());
  sender->lName->SetColour(Colour::Hex(0xffd75a));
}

void InfiniteItemPopupMail::ShowRewards(const Mail& mail) {
  const Ref<ElementItemInfo> slots[] = {reward1, reward2, reward3};
  for (size_t i = 0; i < std::size(slots); ++i) {
    Reward reward = i < mail.items.size() ? Reward::OfKey(mail.items[i].key, mail.items[i].value) : Reward();
    // Boxes, clan medals and chests have no picture in a mail.
    bool isShown = !mail.hasConfirm && reward && !reward.IsCardBox() && reward.key() < Mail::ITEM_CLAN_MEDAL;
    slots[i]->object().SetActive(isShown);
    if (!isShown) continue;
    slots[i]->Show(reward);
    slots[i]->SetClaimed(mail.hasClaimed);
  }
}

void InfiniteItemPopupMail::ShowButtons(const Mail& mail) {
  const Action* action = mail.hasConfirm ? nullptr : ActionOf(mail);
  buttonAction->object().SetActive(action != nullptr);
  if (action) {
    buttonAction->SetPicture(action->picture);
    buttonAction->object().FindPart<Label>("words")->SetTerm(action->term);
  }
  buttonClaimed->SetActive(!mail.hasConfirm && mail.action == Mail::ACTION_CLAIMED);
  buttonDelete->SetActive(!mail.hasConfirm);
  confirm->SetActive(mail.hasConfirm);
}

void InfiniteItemPopupMail::ButtonAction() {
  if (const Action* action = ActionOf(record())) (this->*action->tap)();
}

void InfiniteItemPopupMail::ButtonShop() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowPanelInShop(TypePanelShowInShop::Upgrade);
  CachePvp::tormekMailId.clear();
  mails().SetReceivedTormekMailWithId(record().id, itemDataIndex);
}

void InfiniteItemPopupMail::ButtonClan() {
  int64_t clanId = record().clanId;
  if (clanId != 0 && Gates::Online()) PopupManager::Instance()->FindPopup<ClanPanel>("mail")->Load(clanId);
}

void InfiniteItemPopupMail::ButtonClanHome() { PopupManager::Instance()->ShowClanPopup(); }
void InfiniteItemPopupMail::ButtonClanWar() { PopupManager::Instance()->ShowWardayPopup(); }
