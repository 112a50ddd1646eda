#include "game/state/paid_records.h"

#include "game/state/anti_cheat.h"

namespace {
constexpr const char *kLedgerKey = "purchase_ledger", *kMembershipEndKey = "membership_end";
constexpr const char* kMembershipEndForm = "yyyy-MM-dd HH:mm:ss";
}  // namespace

std::string PaidRecords::GetLedger() { return AntiCheat::GetString(kLedgerKey, ""); }
void PaidRecords::SetLedger(const std::string& ledger) { AntiCheat::SetString(kLedgerKey, ledger); }

DateTime PaidRecords::GetMembershipEnd() {
  return DateTime::Parse(AntiCheat::GetString(kMembershipEndKey, ""), kMembershipEndForm).value_or(DateTime());
}
void PaidRecords::SetMembershipEnd(DateTime end) {
  AntiCheat::SetString(kMembershipEndKey, end.Text(kMembershipEndForm));
}

void PaidRecords::KeepThrough(const std::function<void()>& wipe) {
  std::string ledger = GetLedger();
  DateTime membershipEnd = GetMembershipEnd();
  wipe();
  if (!ledger.empty()) SetLedger(ledger);
  if (membershipEnd != DateTime()) SetMembershipEnd(membershipEnd);
}
