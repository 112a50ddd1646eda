#pragma once
#include <string>

#include "engine/time/calendar.h"

// What the device alone knows about its players' purchases, since the server's profile doesn't carry it.
struct PaidRecords {
  // The open orders and granted transactions, as PurchaseLedger writes them.
  static std::string GetLedger();
  static void SetLedger(const std::string& ledger);

  // The saved account's membership, in UTC; the earliest date if it never had one. The device keeps one for each
  // account. One that was bought before the first log-in, or under an older version, waits for the next account.
  static DateTime GetMembershipEnd();
  static void SetMembershipEnd(DateTime end);
  // Prolongs the membership of any account, or begins one.
  static void AddMembershipDays(const std::string& code, DateTime begin, int32_t days);
  // Makes the membership another account's, with what is still being paid for.
  static void HandMembershipTo(const std::string& code);

  // Purchases made while the save had no player code may be followed by an account that the server knew all along. Then
  // it replaces the save with their goods, and they are granted again. A new account keeps that save, and they are
  // forgotten. Both are defined in the shop.
  static void GrantAgain();
  static void ForgetGrantsWithoutAccount();

 private:
  static void HandOrdersTo(const std::string& code);  // defined in the shop too
};
