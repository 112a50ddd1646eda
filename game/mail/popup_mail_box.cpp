#include "game/mail/popup_mail_box.h"

#include "engine/object/messages.h"
#include "game/clans/my_clan.h"
#include "game/frame/trimmed.h"
#include "game/locale/script_localization.h"
#include "game/mail/data_json_mail.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"

COMPONENT(PopupMailBox)

void PopupMailBox::OnEnabled() {
  CloseSendMail();
  panelClanInfo->Close();
  DataJsonMail mailbox = DataJsonMail::Stored();
  // A day on which the server sent mails by mistake.
  std::erase_if(mailbox.listTormekMail,
                [](const Mail& mail) { return DateTime::From1970(mail.eventTime).Date() == DateTime(2019, 3, 6); });
  mailbox.Store();
  Start(Announce());
}

Routine PopupMailBox::Announce() {
  co_await EndOfFrame();
  Messages::Send(EventName::LoadMailBox::LoadedMailBox);
}

void PopupMailBox::ButtonClose() {
  if (panelClanInfo->object().active()) return panelClanInfo->Close();
  if (sendMailObject->active()) return CloseSendMail();
  PopupManager::Instance()->HideMailPopup();
}

bool PopupMailBox::OnBack() {
  ButtonClose();
  return true;
}

// ---- the clan

void PopupMailBox::ButtonJoinClan() {
  if (panelClanInfo->clan()) Start(AcceptInvitation(panelClanInfo->clan()->id));
}

Routine PopupMailBox::AcceptInvitation(int64_t clanId) {
  panelClanInfo->SetAsked(true);
  Decision decision = co_await MyClan::AcceptInvitation(clanId);
  panelClanInfo->SetAsked(false);
  if (decision != Decision::Yes) co_return;
  panelClanInfo->Close();
  ShowSuccess(ScriptLocalization::success());
}

// ---- writing to the makers

void PopupMailBox::OpenSendMail() {
  iMail->SetValue("");
  sendMailObject->SetActive(true);
}

void PopupMailBox::ButtonSendMail() {
  const std::string& text = iMail->value();
  if (Trimmed(text).empty()) return ShowRefusal(ScriptLocalization::msg_content_cant_empty());
  if (!Gates::Online()) return;
  CSMailToServer{.content = text}.Send();
  ShowSuccess(ScriptLocalization::msg_thank_send_mail(), 3);
  CloseSendMail();
}
