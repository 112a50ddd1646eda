#include "game/state/paid_records.h"

#include <algorithm>

#include "engine/data/store.h"
#include "game/state/anti_cheat.h"
#include "game/state/cache_pvp.h"

namespace {

// The second one is followed by the account's code. Alone it is the key of a membership that waits for an account.
const SavedKey kLedgerKey(Owner::Device, "purchase_ledger"), kMembershipEndKey(Owner::Device, "membership_end");
constexpr const char* kMembershipEndForm = "yyyy-MM-dd HH:mm:ss";

DateTime MembershipEndOf(const std::string& code) {
  return DateTime::Parse(AntiCheat::GetString(kMembershipEndKey + code, ""), kMembershipEndForm).value_or(DateTime());
}

}  // namespace

std::string PaidRecords::GetLedger() { return AntiCheat::GetString(kLedgerKey, ""); }
void PaidRecords::SetLedger(const std::string& ledger) { AntiCheat::SetString(kLedgerKey, ledger); }

DateTime PaidRecords::GetMembershipEnd() { return std::max(MembershipEndOf(CachePvp::Code()), MembershipEndOf("")); }

void PaidRecords::SetMembershipEnd(DateTime end) {
  Store::Delete(kMembershipEndKey);
  AntiCheat::SetString(kMembershipEndKey + CachePvp::Code(), end.Text(kMembershipEndForm));
}

void PaidRecords::HandMembershipTo(const std::string& code) {
  DateTime end = std::max(GetMembershipEnd(), MembershipEndOf(code));
  if (end == DateTime()) return;
  for (const std::string& former : {std::string(), CachePvp::Code()}) Store::Delete(kMembershipEndKey + former);
  AntiCheat::SetString(kMembershipEndKey + code, end.Text(kMembershipEndForm));
}
