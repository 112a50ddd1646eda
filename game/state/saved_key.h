#pragma once
#include <string>

// Whose a saved value is. When another account takes over the device, the account's values are deleted, while those of
// the device and of the operator stay.
enum class Owner { Account, Device, Operator };

// The key of a value in the store. It says whose the value is, so declare it once, as a constant:
//
//   const SavedKey kUserKey(Owner::Account, "M_FacebookUserID");
//   Store::SetText(kUserKey, session->userId);
//
// Keys can share their beginning: Store::SetText(kPriceKey + product, price). A SavedInt, SavedVariable or SavedDate
// needs no such constant, and belongs to the account.
class SavedKey {
 public:
  constexpr SavedKey(Owner owner, const char* key) : key_(key) {
    if (owner != Owner::Account) Keep(key);
  }
  operator std::string() const { return key_; }
  friend std::string operator+(const SavedKey& key, const std::string& rest) { return key.key_ + rest; }

  // Deletes all values of the account.
  static void DeleteThoseOfAccount();

 private:
  static void Keep(const char* key);

  const char* key_;
};
