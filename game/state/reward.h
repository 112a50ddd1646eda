#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "game/frame/game_context.h"
#include "game/state/purse.h"

struct Card;
struct RewardItem;

// The names by which tables and layouts call a reward item. Wingmen are "Drone" here.
// clang-format off
enum class ItemInfoEnumType {
  Gold, Gold1, Gold2, Gold3, Gem, Life, ActiveSkill, PowerUp,
  AircraftGeneralCard, Aircraft1Card, Aircraft2Card, Aircraft3Card, Aircraft6Card, Aircraft7Card, Aircraft8Card,
  Aircraft9Card, DroneGeneralCard, Drone1Card, Drone2Card, Drone3Card, Drone4Card, Drone5Card, Drone6Card,
  BoxCard, BoxCard1, BoxCard2, BoxCard3, BoxCard4, HalloweenCandy, XMasBell,
  WingGeneralCard, Wing1Card, Wing2Card, Wing3Card, Energy, Aircraft10Card, Drone7Card
};
// clang-format on

// An amount of one item that the player can be given. Tables name the item by a text, the server by a key, the reward
// popup by a kind; all three lead to the same row of the reward table (reward_table.cpp).
//
//   Reward given = Reward(row.name, row.amount).Grant("DailyLogin");
//   PopupItemReward::Show({given});
//
// An unknown name, key or kind gives an empty reward, which has no picture or text and grants nothing.
class Reward {
 public:
  using PopupKind = GameContext::TypeItemInPopupItemReward;

  Reward() = default;
  explicit Reward(std::string_view name, int32_t amount = 0);
  Reward(const Card& card, int32_t amount);
  // For a ship, wingman or wing the value is its number minus 1; one that doesn't exist gives an empty reward.
  static Reward OfKey(int32_t key, int32_t value);
  static Reward OfPopupKind(PopupKind kind, int32_t amount);

  explicit operator bool() const { return item_; }
  bool operator==(const Reward&) const = default;

  int32_t amount = 0;

  // ---- what it is

  std::string name() const;
  int32_t key() const;
  PopupKind popupKind() const;
  std::optional<Purse::Currency> currency() const;
  const Card* card() const;  // none unless it is cards
  bool IsCardBox() const;
  bool IsCraft() const;

  // ---- how it is shown

  std::string Picture() const;
  std::string WheelPicture() const;
  std::string Title() const;
  std::string Description() const;
  // False for a negative amount, and for items such as a ship whose amount isn't a count.
  bool ShowsAmount() const;

  // ---- granting

  // When the currency bar counts up: at once, or with Announce, so that it doesn't give a prize away too early.
  enum class Shown { Now, Later };

  // Adds it to the saved game and returns what the player received: for a card box the cards inside, and an empty
  // reward if that was nothing. `why` is the reason for analytics and the server, and `where` the place that they
  // are told for a currency.
  Reward Grant(const std::string& why, Shown shown = Shown::Now, const std::string& where = "unknown") const;
  // Lets the currency bar catch up with a reward that was granted with Shown::Later.
  void Announce() const;

 private:
  Reward(const RewardItem* item, int32_t amount) : amount(amount), item_(item) {}

  const RewardItem* item_ = nullptr;
};
