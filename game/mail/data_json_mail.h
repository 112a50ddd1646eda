#pragma once
#include "game/net/records/mail.h"
#include "game/state/cache_pvp.h"

// The mailbox: one text of the saved game. The server hands each mail over only once, so this is its only copy. Whoever
// changes it reads it, changes it and stores it.
struct DataJsonMail {
  std::vector<Mail> listTormekMail;  // the newest first
  FIELDS(listTormekMail)

  // Senders have the clan that the mails of this session told.
  static DataJsonMail Stored();
  void Store() const { CachePvp::TormekMailJson(ToJson()); }

  // Senders lose their nested records, and a mail from the system gets a sender without a code.
  std::string ToJson() const;
  // A text that can't be read gives an empty mailbox.
  static DataJsonMail ToJsonObject(const std::string& json);
};
