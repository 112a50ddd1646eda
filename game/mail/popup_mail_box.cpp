#include "game/mail/popup_mail_box.h"

#include "engine/object/messages.h"
#include "game/locale/script_localization.h"
#include "game/mail/data_json_mail.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/popups/toast.h"

COMPONENT(PopupMailBox)

void PopupMailBox::OnEnabled() {
  CloseSendMail();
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
  if (sendMailObject->active()) return CloseSendMail();
  PopupManager::Instance()->HideMailPopup();
}

bool PopupMailBox::OnBack() {
  ButtonClose();
  return true;
}

void PopupMailBox::OpenSendMail() {
  iMail->SetValue("");
  sendMailObject->SetActive(true);
}

void PopupMailBox::ButtonSendMail() {
  const std::string& text = iMail->value();
  if (text.find_first_not_of(" \t\r\n") == text.npos) return ShowRefusal(ScriptLocalization::msg_content_cant_empty());
  if (!Gates::Online()) return;
  CSMailToServer{.content = text}.Send();
  ShowSuccess(ScriptLocalization::msg_thank_send_mail(), 3);
  CloseSendMail();
}
