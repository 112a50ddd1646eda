#include "game/mail/data_json_mail.h"

#include <set>

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/state/account_memory.h"
#include "game/state/save_together.h"

BIND_MESSAGE(SCMail)

static std::map<std::string, PlayerClan> senderClans;  // by the sender's code; the stored text has no room for them
ACCOUNT_STATICS(senderClans)

DataJsonMail DataJsonMail::Stored() {
  DataJsonMail mailbox = ToJsonObject(CachePvp::TormekMailJson());
  for (Mail& mail : mailbox.listTormekMail) {
    if (!mail.player) continue;
    if (auto clan = senderClans.find(mail.player->code); clan != senderClans.end())
      mail.player->playerClan = clan->second;
  }
  return mailbox;
}

std::string DataJsonMail::ToJson() const {
  CachePvp::NeedReloadMailBox = true;
  DataJsonMail whole = *this;
  for (Mail& mail : whole.listTormekMail) {
    if (!mail.player) mail.player.emplace();
  }
  Json json = DictionaryUtils::encodeVariables(whole);
  for (Json& mail : json["listTormekMail"].Items())
    std::erase_if(mail["player"].Members(), [](const Json::Member& member) { return member.value.IsObject(); });
  return json.Dump();
}

DataJsonMail DataJsonMail::ToJsonObject(const std::string& json) {
  if (json.empty()) return {};
  try {
    DataJsonMail mailbox;
    return DictionaryUtils::Decode(mailbox, Json::Parse(json));
  } catch (const DataError& error) {
    Log::Warning(std::string("the stored mailbox can't be read: ") + error.what());
    return {};
  }
}

namespace {

constexpr size_t kMailsKept = 300;
constexpr size_t kMostStored = 3'000'000;  // bytes; only a server that floods the mailbox gets there

// Older mails go, unless they have a gift for the player.
void ForgetOldMails(std::vector<Mail>& mails) {
  size_t place = 0, stored = 0;
  std::erase_if(mails, [&](const Mail& mail) {
    const bool hasGift = !mail.items.empty() && !mail.hasClaimed;
    if (++place > kMailsKept && !hasGift) return true;
    const size_t size = DictionaryUtils::encodeVariables(mail).Dump().size();
    if (stored + size > kMostStored) return true;
    stored += size;
    return false;
  });
}

// The server sends a mail again if it can't know whether that has arrived.
void RemoveKnown(std::vector<Mail>& received, const std::vector<Mail>& mailbox) {
  std::set<std::string> known;
  for (const Mail& mail : mailbox) known.insert(mail.id);
  std::erase_if(received, [&](const Mail& mail) { return !mail.id.empty() && !known.insert(mail.id).second; });
}

}  // namespace

void SCMail::OnData() {
  if (status != SUCCESS) return;
  for (Mail& mail : listMailbox) {
    if (!mail.player || !mail.player->playerClan) continue;
    mail.clanId = mail.player->playerClan->id;
    senderClans[mail.player->code] = *mail.player->playerClan;
  }
  SaveTogether([this] {
    DataJsonMail mailbox = DataJsonMail::Stored();
    RemoveKnown(listMailbox, mailbox.listTormekMail);
    mailbox.listTormekMail.insert(mailbox.listTormekMail.begin(), listMailbox.begin(), listMailbox.end());
    ForgetOldMails(mailbox.listTormekMail);
    mailbox.Store();
    if (type != 1)
      CachePvp::NewMailNumber(0);
    else if (!listMailbox.empty())
      CachePvp::NewMailNumberForce(int32_t(listMailbox.size()));
  });
  Messages::Send(EventName::LoadMailBox::LoadedMailBox);
}
