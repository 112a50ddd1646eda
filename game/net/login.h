#pragma once
#include "engine/object/event.h"
#include "game/net/message.h"
#include "game/net/records/player.h"

// The steps of the log-in that several replies and scenes share. The server greets every connection with
// "session_information", and the game goes on with the first of these that it can:
//
//   "validate_token"      with a saved token and player code; an invalid token leads to "get_token"
//   "validate_device_id"  with the device's id; an account found is offered to the scene, none leads to "get_token"
//   "get_token"           for a new account
//
// The outcome is posted on the event bus under EventName::SyncData. A step that the server doesn't answer, or refuses
// without a hint what to do instead, is repeated until a log-in has completed.
//
// The account can change at any time: the player takes one that the server offers, or a reply names another one. From
// that moment the game is offline, and drops all messages but the steps of a log-in, until the connection belongs to
// the new account. A wait for an answer therefore ends when NetManager::IsOnline() turns false or Login::count changes.
struct Login {
  // The completed log-ins of this run.
  static inline int32_t count = 0;

  static void ValidateToken(const std::string& token);
  static void CheckDevice();
  static void GetToken();

  // Replaces the saved game with the offered account and logs in to it. False when its record is refused; nothing is
  // sent then, so the old saved game can't overwrite that account.
  static bool TakeAccount(const DataSync& offer);
  // Forgets what is known of the account, and is offline until the connection belongs to the next one.
  static void LeaveAccount();
  // Whether a message may still be about an account that the game has left.
  static bool IsOutdated(const std::string& event);
  // Whether the log-in waits for the answer to another request by now. One that was repeated may be answered twice.
  static bool HasPassed(const std::string& event);
  // Whether the server has refused a question of the log-in and is asked again in some seconds, since it may only be
  // busy. There is no status for "no such account", so what it refuses four times counts as answered.
  static bool Repeats(const SCMessage& reply);
  static constexpr int32_t kRepetitions = 3;
  static constexpr double kPauseAfterRefusal = 3;

  // Raised when the game has changed to another account.
  static inline Event<> OnAccountReplaced;
  // Raised with the reply when the server refuses to link the player of a social network.
  static inline Event<const SCMessage&> OnLinkRefused;
  // Links the Facebook user of this run, if there is one, to the account.
  static void ConnectFacebook(int32_t dataSyncType);
  // Links the player of the device's game service.
  static void ConnectGameCenter(int32_t dataSyncType);

  // Keeps the ranks, the clan and the other records that come with the player's.
  static void StoreRecords(const Mp::Pvp::Player& player);
  // Tells the server, once in a run, that the home screen has been reached and how long that took.
  static void ReportHome();

  STATICS(OnAccountReplaced, OnLinkRefused, count)
};

// The account duties of the home screen and the map: it takes an account that the server offers, and asks again for one
// that was offered during a level.
class AccountCheck : public Behaviour {
 public:
  void OnCreated() override;
};
