#include "game/state/paid_records.h"

#include <algorithm>

#include "engine/data/store.h"
#include "game/state/anti_cheat.h"
#include "game/state/cache_pvp.h"

namespace {

// The second one is followed by the account's code. Alone it is the key of a membership that waits for an account.
const SavedKey kLedgerKey(Owner::Device, "purchase_ledger"), kMembershipEndKey(Owner::Device, "membership_end");
constexpr const char* kMembershipEndForm = "yyyy-MM-ddTHH:mm:ssZ";

DateTime MembershipEndOf(const std::string& code) {
  const std::string end = AntiCheat::GetString(kMembershipEndKey + code, "");
  if (std::optional<DateTime> utc = DateTime::Parse(end, kMembershipEndForm)) return *utc;
  std::optional<DateTime> local = DateTime::Parse(end, "yyyy-MM-dd HH:mm:ss");  // from an older version
  return local ? *local - (Calendar::Now() - Calendar::Utc()) : DateTime();
}

void StoreMembershipEnd(const std::string& code, DateTime end) {
  AntiCheat::SetString(kMembershipEndKey + code, end.Text(kMembershipEndForm));
}

}  // namespace

std::string PaidRecords::GetLedger() { return AntiCheat::GetString(kLedgerKey, ""); }
void PaidRecords::SetLedger(const std::string& ledger) { AntiCheat::SetString(kLedgerKey, ledger); }

DateTime PaidRecords::GetMembershipEnd() { return std::max(MembershipEndOf(CachePvp::Code()), MembershipEndOf("")); }

void PaidRecords::SetMembershipEnd(DateTime end) {
  Store::Delete(kMembershipEndKey);
  StoreMembershipEnd(CachePvp::Code(), end);
}

void PaidRecords::AddMembershipDays(const std::string& code, DateTime begin, int32_t days) {
  HandMembershipTo(CachePvp::Code());  // one that has waited for an account
  StoreMembershipEnd(code, std::max(begin, MembershipEndOf(code)) + Interval::Days(days));
}

void PaidRecords::HandMembershipTo(const std::string& code) {
  HandOrdersTo(code);
  DateTime end = std::max(GetMembershipEnd(), MembershipEndOf(code));
  if (end == DateTime()) return;
  for (const std::string& former : {std::string(), CachePvp::Code()}) Store::Delete(kMembershipEndKey + former);
  StoreMembershipEnd(code, end);
}
