#include "game/popups/order.h"

#include <algorithm>
#include <list>

#include "engine/data/store.h"
#include "engine/time/time.h"
#include "game/locale/script_localization.h"
#include "game/net/login.h"
#include "game/state/account_memory.h"

// The orders that the server may still answer, the oldest first. The answer can come with the next connection.
class SentOrders {
 public:
  struct Sent {
    OrderWait::Terms terms;
    Ref<OrderWait> screen;
    int32_t login = Login::count;
    double since = Time::Real();
  };

  // An order that was lost with the line must not take the answer to this one.
  static void Add(OrderWait& screen) {
    std::erase_if(
        all, [&](const Sent& each) { return each.terms.answer == screen.terms_.answer && !IsSameLogin(each.login); });
    all.push_back({std::move(screen.terms_), &screen});
  }

  static const Sent* Find(const OrderWait::Terms& terms) {
    auto found = std::ranges::find_if(all, [&](const Sent& each) {
      return each.terms.kind == terms.kind && each.terms.subject == terms.subject && IsSameLogin(each.login);
    });
    return found == all.end() ? nullptr : &*found;
  }

  static void Settle(const char* event, const SCMessage& reply) {
    auto found = std::ranges::find_if(all, [&](const Sent& each) {
      return each.terms.answer == event && (!each.terms.isMine || each.terms.isMine(reply));
    });
    if (found == all.end()) return;
    const auto [terms, screen, login, since] = std::move(*found);
    all.erase(found);
    const bool isYes = reply.status == SCMessage::SUCCESS;
    if (screen) screen->answered_ = true, screen->decision_ = isYes ? Decision::Yes : Decision::No;
    if (!isYes) return TellRefusal(reply, terms.refusals, terms.toastSeconds, bool(screen));
    if (terms.yes) terms.yes(reply);
    Store::Save();  // also in a level, since the server has booked it
  }

  static bool IsAnswer(const std::string& event) {
    return std::ranges::any_of(all, [&](const Sent& each) { return each.terms.answer == event; });
  }
  static void Forget() { all.clear(); }

 private:
  static inline std::list<Sent> all;
  ACCOUNT_STATICS(all)
};

bool NetManager::IsOrdered(const std::string& event) { return SentOrders::IsAnswer(event); }

static void FollowAnswers() {
  ZQNet::ServerMessages::OnHandled.Add(SentOrders::Settle);
  NetManager::OnForgotten.Add(SentOrders::Forget);
}
AT_START(FollowAnswers)

OrderWait::OrderWait(Terms terms) : terms_(std::move(terms)) {
  lateToast_ = ScriptLocalization::msg_order_not_answered();
}

// Replies carry no request id, so a second order of a kind could take the answer to the first one. If the server has
// been silent for long, the line may be dead. A new connection brings the answer if there is one, and ends the wait.
bool OrderWait::Place() {
  constexpr double kLongestSilence = 60;
  if (!NetManager::IsOnline()) return false;
  if (const SentOrders::Sent* earlier = SentOrders::Find(terms_)) {
    seconds_ = 0;
    if (Time::Real() > earlier->since + kLongestSilence) NetManager::Instance().Reconnect();
    return false;
  }
  SentOrders::Add(*this);
  return true;
}
