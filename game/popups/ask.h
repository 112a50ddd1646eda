#pragma once
#include <span>

#include "engine/time/routine.h"
#include "game/net/message.h"
#include "game/net/net_manager.h"
#include "game/popups/toast.h"

// A screen asks the server and waits for the reply in a routine that reads straight down:
//
//   Routine ClanShop::Load() {
//     for (;; co_await NextLogin()) {         // an open screen asks again for what it shows
//       auto loading = ShowLoading(spinner);  // ends with this scope
//       auto reply = co_await Ask<SCMyShop>(CSMyShop{});
//       if (reply && !Refused(*reply)) Fill(*reply);
//     }
//   }
//
// There is no reply if the game is offline (then nothing is sent), the connection is lost, or 15 s have passed. A toast
// has told the player. Replies carry no request id, so a wait can be given a test:
//
//   co_await Ask<SCClanInfo>(CSClanInfo{.id = clan}, [&](const SCClanInfo& reply) { return reply.info->id == clan; });
//
// Answer<SCMyShop>() waits in the same way but sends nothing: for a loading mark over a list that others ask for, and
// that a listener on the event bus fills.
//
// A request that changes something is an Order (game/popups/order.h).

class ServerWait : public Living {
 public:
  ServerWait();
  bool await_ready() { return IsOver(); }
  void await_suspend(Routine::Frame frame) { over_.await_suspend(frame); }

 protected:
  bool answered_ = false;
  double seconds_ = 15;
  std::string lostToast_, lateToast_;  // an empty text shows none

 private:
  bool IsOver();

  const double start_;
  const int32_t login_;
  Until over_{[this] { return IsOver(); }};
};

// Whether the log-in of this number still holds. An answer to a question from an earlier one would be about something
// that is over.
bool IsSameLogin(int32_t login);

// Runs a routine that must outlive every screen, but not a change of account.
void KeepRunning(Routine routine);

template <class Reply>
class Answer : public ServerWait {
 public:
  using Test = std::function<bool(const Reply&)>;

  explicit Answer(Test isMine = {}) {
    Messages::Listen(ZQNet::Received<Reply>, this, [this, isMine = std::move(isMine)](const Reply& reply) {
      if (!answered_ && (!isMine || isMine(reply))) reply_ = reply, answered_ = true;
    });
  }
  Answer& Within(double seconds) { return seconds_ = seconds, *this; }
  // Replaces the toast about the lost connection. An empty text shows none.
  Answer& OrTell(const std::string& text) { return lostToast_ = lateToast_ = text, *this; }

  std::optional<Reply> await_resume() { return std::move(reply_); }

 private:
  std::optional<Reply> reply_;
};

template <class Reply>
class Ask : public Answer<Reply> {
 public:
  template <class Request>
  explicit Ask(const Request& request, typename Answer<Reply>::Test isMine = {}) : Answer<Reply>(std::move(isMine)) {
    if (NetManager::IsOnline()) request.Send();
  }
};

// Waits until the next log-in has completed.
struct NextLogin : Until {
  NextLogin();
};

// Shows the screen's own loading mark, or else one that covers everything and takes all taps and the back key, until
// the scope ends.
AtEnd ShowLoading(Ref<SceneObject> mark = {});

// Whether such a cover lies over the screen.
bool IsCovered();

// What to say to a status: {SCShopReset::NOT_ENOUGH_MEDAL, ScriptTerms::msg_not_enough_medal}. A screen that still
// waits may do something else instead. The server's own words tell what the table doesn't know.
struct Refusal {
  static constexpr int32_t kAnyOther = -1;  // in a table's last row
  int32_t status;
  const char* term;  // an empty one tells nothing
  void (*act)() = nullptr;
};
inline constexpr Refusal kNoOther{Refusal::kAnyOther, ""};
// For refusals that the reply or the screen shows by itself.
inline constexpr Refusal kSilent[] = {kNoOther};

// Tells the player why the server has refused.
void TellRefusal(const SCMessage& reply, std::span<const Refusal> refusals, float seconds, bool isScreenOpen);
// Whether the server has refused. If so, the player is told.
bool Refused(const SCMessage& reply, std::span<const Refusal> refusals = {}, float seconds = 1.5f);
