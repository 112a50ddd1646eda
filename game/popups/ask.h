#pragma once
#include <limits>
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
//   co_await Ask<SCFollow>(CSFollow{.code = code}, [&](const SCFollow& reply) { return reply.code == code; });
//
// Answer<SCMyShop>() waits in the same way but sends nothing: for a loading mark over a list that others ask for, and
// that a listener on the event bus fills.
//
// A request that spends or grants is an Order. What its success costs or brings stands in a function, which runs
// exactly once, even if the answer comes late or the screen has closed. So it captures values, never the screen. While
// an order waits for its answer, another one of its kind isn't sent.
//
//   auto reply = co_await Order<SCBuyTicket>(CSBuyTicket{}, [price](const SCBuyTicket&) { Pay(price); });
//   if (reply && !Refused(*reply, kTicketRefusals)) ShowTickets();

class ServerWait : public Living {
 public:
  ServerWait();
  bool await_ready() { return IsOver(); }
  void await_suspend(Routine::Frame frame) { over_.await_suspend(frame); }

 protected:
  bool answered_ = false;
  double seconds_ = 15;
  std::string toast_;

 private:
  bool IsOver();

  const double start_;
  const std::string account_;
  Until over_{[this] { return IsOver(); }};
};

// Runs a routine that must outlive every screen.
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
  Answer& OrTell(std::string text) { return toast_ = std::move(text), *this; }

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

template <class Kind>
struct OrderOf {
  static inline Ref<ServerWait> waiting;
};

// The kind is the reply, or a class that several replies name, since their orders must wait for each other.
template <class Reply, class Kind = Reply>
class Order : public Answer<Reply> {
 public:
  using Test = typename Answer<Reply>::Test;
  using Settle = std::function<void(const Reply&)>;

  template <class Request>
  Order(const Request& request, Settle settle, Test isMine = {}) : Answer<Reply>(isMine) {
    if (OrderOf<Kind>::waiting) {
      this->seconds_ = 0;
    } else if (NetManager::IsOnline()) {
      KeepRunning(SettleOnce(std::move(settle), std::move(isMine)));
      request.Send();
    }
  }

 private:
  static Routine SettleOnce(Settle settle, Test isMine) {
    Answer<Reply> answer(std::move(isMine));
    OrderOf<Kind>::waiting = &answer;
    auto reply = co_await answer.Within(std::numeric_limits<double>::infinity()).OrTell("");
    OrderOf<Kind>::waiting = nullptr;
    if (reply && reply->status == SCMessage::SUCCESS) settle(*reply);
  }
};

// Waits until the next log-in has completed.
struct NextLogin : Until {
  NextLogin();
};

// Shows the screen's own loading mark, or else one that covers everything and takes all taps, until the scope ends.
AtEnd ShowLoading(Ref<SceneObject> mark = {});

// What to say to a status: {SCShopReset::NOT_ENOUGH_MEDAL, ScriptTerms::msg_not_enough_medal}.
struct Refusal {
  int32_t status;
  const char* term;
};
// Whether the server has refused. If so, a toast says why, by the table or else in the server's own words.
bool Refused(const SCMessage& reply, std::span<const Refusal> refusals = {}, float seconds = 1.5f);
