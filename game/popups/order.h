#pragma once
#include "game/popups/ask.h"

// A request by which the player spends, claims or changes something. It is declared with the reply that decides on it,
// CLIENT_ORDER("shop_buy_ticket", SCBuyTicket, pack), and can only be sent as an Order:
//
//   Routine TicketShop::Buy(TicketPack pack) {
//     constexpr Refusal kRefusals[] = {{SCBuyTicket::SOLD_OUT, ScriptTerms::msg_item_sold_out}};
//     auto pay = [pack](const SCBuyTicket&) { Purse::Add(Purse::Gem, -pack.price, "TicketShop", ""); };
//     auto loading = ShowLoading();
//     if (co_await Order(CSBuyTicket{.pack = pack.id}, pay, kRefusals) == Decision::Yes) ShowTickets();
//   }
//
// The function runs exactly once, in the moment of the server's yes, however late that comes and whatever screen is
// open then. So it captures values, or a Ref that may be gone. If the line has broken meanwhile, the answer comes with
// the next connection, before the log-in. Nothing else may take or give: the reply's own OnData runs again for an
// answer that is repeated. A refusal is told by the table, just as late. The screen waits for 15 s, only to know what
// to show next.
//
// While an order waits for its answer, another one of its kind isn't sent, and a toast says so. Only those about
// different players, clans or chat lines run side by side (CLIENT_ORDER_ABOUT).

enum class Decision { None, Yes, No };  // none: not sent, not answered yet, or the line was lost; a toast has said so

// A copy of a table of refusals, which outlives its caller.
struct Refusals : std::vector<Refusal> {
  Refusals() = default;
  template <size_t count>
  Refusals(const Refusal (&table)[count]) : std::vector<Refusal>(table, table + count) {}
};

class OrderWait : public ServerWait {
 public:
  Decision await_resume() const { return decision_; }

 protected:
  // What happens at the answer. It is kept until then, whatever becomes of the wait.
  struct Terms {
    std::string answer, kind, subject;  // the answer's event; the subject is empty for an order about nobody
    Refusals refusals;
    float toastSeconds;
    std::function<bool(const SCMessage&)> isMine = {};
    std::function<void(const SCMessage&)> yes = {};
  };

  explicit OrderWait(Terms terms);
  // Whether the request may be sent now.
  bool Place();

  Terms terms_;

 private:
  friend class SentOrders;
  Decision decision_ = Decision::None;
};

template <class Request>
class [[nodiscard]] Order : public OrderWait {
 public:
  using Reply = typename Request::Reply;
  using Yes = std::function<void(const Reply&)>;

  explicit Order(Request request, Yes yes = {}, Refusals refusals = {}, float toastSeconds = 1.5f)
      : OrderWait({Reply::GetEvent(), Reply::GetEvent(), SubjectOf(request), std::move(refusals), toastSeconds}),
        request_(std::move(request)) {
    if (yes) terms_.yes = [yes = std::move(yes)](const SCMessage& reply) { yes(static_cast<const Reply&>(reply)); };
    if (terms_.subject.empty()) return;
    If([subject = terms_.subject](const Reply& reply) {
      const std::string named = SubjectOf(reply);
      return named == subject || named.empty();
    });
  }
  // For a reply that also answers something else.
  Order& If(std::function<bool(const Reply&)> isMine) {
    terms_.isMine = [isMine = std::move(isMine)](const SCMessage& reply) {
      return isMine(static_cast<const Reply&>(reply));
    };
    return *this;
  }
  // Orders with different replies wait for each other if they are of one kind.
  Order& OfKind(std::string kind) { return terms_.kind = std::move(kind), *this; }
  Order& Within(double seconds) { return seconds_ = seconds, *this; }
  // Without a toast about the wait or the connection.
  Order& Quietly() { return lostToast_ = lateToast_ = "", *this; }

  // For a caller who doesn't wait.
  void Send() {
    if (Place()) request_.Send();
  }
  bool await_ready() {
    Send();
    return ServerWait::await_ready();
  }

 private:
  // The player, clan or chat line that a message is about; empty if it names none.
  template <class Message>
  static std::string SubjectOf(const Message& message) {
    if constexpr (requires { Request::Subject(message); }) {
      const auto& subject = Request::Subject(message);
      if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(subject)>>)
        return subject ? std::to_string(subject) : "";
      else
        return subject;
    } else {
      return "";
    }
  }

  Request request_;
};

// Covers the screen while an order waits, for a screen that shows nothing of its own afterwards.
template <class Request>
Routine PlaceOrder(Request request, typename Order<Request>::Yes yes = {}, Refusals refusals = {},
                   float toastSeconds = 1.5f) {
  auto loading = ShowLoading();
  co_await Order(std::move(request), std::move(yes), std::move(refusals), toastSeconds);
}
