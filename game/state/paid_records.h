#pragma once
#include <functional>
#include <string>

#include "engine/time/calendar.h"

// What the device alone knows about the player's purchases. The server's profile doesn't carry it, so it is kept when
// that profile replaces the saved game.
struct PaidRecords {
  // The open orders and granted transactions, as PurchaseLedger writes them.
  static std::string GetLedger();
  static void SetLedger(const std::string& ledger);

  // The earliest date for a player who never was a member.
  static DateTime GetMembershipEnd();
  static void SetMembershipEnd(DateTime end);

  // Runs something that deletes the whole store, and writes these records back.
  static void KeepThrough(const std::function<void()>& wipe);

  // Purchases made while the save had no player code may be followed by an account that the server knew all along. Then
  // it replaces the save with their goods, and they are granted again. A new account keeps that save, and they are
  // forgotten. Both are defined in the shop.
  static void GrantAgain();
  static void ForgetGrantsWithoutAccount();
};
