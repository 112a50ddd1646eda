#pragma once
#include "engine/object/event.h"
#include "game/net/records/player.h"

// The steps of the log-in that several replies and scenes share. The server greets every connection with
// "session_information", and the game goes on with the first of these that it can:
//
//   "validate_token"      with a saved token and player code; an invalid token leads to "get_token"
//   "validate_device_id"  with the device's id; an account found is offered to the scene, none leads to "get_token"
//   "get_token"           for a new account
//
// The outcome is posted on the event bus under EventName::SyncData.
struct Login {
  // The completed log-ins of this run.
  static inline int32_t count = 0;

  static void ValidateToken(const std::string& token);
  static void CheckDevice();
  static void GetToken();

  // Replaces the saved game with the offered account and logs in to it. False when its record is refused; nothing is
  // sent then, so the old saved game can't overwrite that account.
  static bool TakeAccount(const DataSync& offer);
  // Remembers whose account the server has named. If it is another one than before, what is known of that is forgotten.
  static void UseAccount(const std::string& code);
  // Raised when the game has changed to another account.
  static inline Event<> OnAccountReplaced;
  // Links the Facebook user of this run, if there is one, to the account.
  static void ConnectFacebook(int32_t dataSyncType);
  // Links the player of the device's game service.
  static void ConnectGameCenter(int32_t dataSyncType);

  // Keeps the ranks, the clan and the other records that come with the player's.
  static void StoreRecords(const Mp::Pvp::Player& player);
  // Tells the server, once in a run, that the home screen has been reached and how long that took.
  static void ReportHome();

  STATICS(OnAccountReplaced, count)
};

// The account duties of the home screen and the map: it takes an account that the server offers, and asks again for one
// that was offered during a level.
class AccountCheck : public Behaviour {
 public:
  void OnCreated() override;
};
