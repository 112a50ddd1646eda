#include "game/popups/order.h"

#include <algorithm>
#include <list>

#include "engine/time/time.h"
#include "game/locale/script_localization.h"
#include "game/net/login.h"

// The orders that the server hasn't answered yet, the oldest first.
class SentOrders {
 public:
  struct Sent {
    OrderWait::Terms terms;
    Ref<OrderWait> screen;
    int32_t login = Login::count;
    double since = Time::Real();
  };

  static void Add(OrderWait& screen) { all.push_back({std::move(screen.terms_), &screen}); }

  static const Sent* Find(const OrderWait::Terms& terms) {
    std::erase_if(all, [](const Sent& each) { return !IsSameLogin(each.login); });
    auto isSame = [&](const Sent& each) {
      return each.terms.kind == terms.kind && each.terms.subject == terms.subject;
    };
    auto found = std::ranges::find_if(all, isSame);
    return found == all.end() ? nullptr : &*found;
  }

  static void Settle(const char* event, const SCMessage& reply) {
    auto found = std::ranges::find_if(all, [&](const Sent& each) {
      return each.terms.answer == event && IsSameLogin(each.login) && (!each.terms.isMine || each.terms.isMine(reply));
    });
    if (found == all.end()) return;
    const auto [terms, screen, login, since] = std::move(*found);
    all.erase(found);
    const bool isYes = reply.status == SCMessage::SUCCESS;
    if (screen) screen->answered_ = true, screen->decision_ = isYes ? Decision::Yes : Decision::No;
    if (!isYes) return TellRefusal(reply, terms.refusals, terms.toastSeconds, bool(screen));
    if (terms.yes) terms.yes(reply);
  }

 private:
  static inline std::list<Sent> all;
  STATICS(all)
};

static void FollowAnswers() { ZQNet::ServerMessages::OnHandled.Add(SentOrders::Settle); }
AT_START(FollowAnswers)

OrderWait::OrderWait(Terms terms) : terms_(std::move(terms)) {
  lateToast_ = ScriptLocalization::msg_order_not_answered();
}

// Replies carry no request id, so a second order of a kind could take the answer to the first one. If the server has
// been silent for long, a new connection makes sure that the first one isn't answered any more.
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
