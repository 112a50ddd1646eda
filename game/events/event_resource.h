#pragma once
#include <functional>
#include <vector>

#include "engine/ui/sprite.h"
#include "game/state/reward.h"
#include "game/state/vuro_cache_game.h"

// What an event lets the player collect. The balance can be spent; the accumulated total only grows.
struct EventResource {
  EventItemType type;

  // As saved keys spell it.
  std::string name() const { return EnumText(type); }
  int32_t Balance() const { return VuroCacheGame::GetEventResources(name()); }
  int32_t Accumulated() const { return VuroCacheGame::GetEventAccumulatedResources(name()); }

  // Changes only the balance, and tells the open screens.
  void Add(int32_t amount) const;
  // Pays the price, then grants and shows the rewards; `mark` saves what belongs to the same trade. A balance below the
  // price is refused with a toast.
  void Trade(int32_t price, const std::vector<Reward>& rewards, const std::string& why,
             const std::function<void()>& mark = {}) const;
};

// The steps that all event screens share when the player asks for a reward.
struct EventRewards {
  // Grants the rewards in one save with what `mark` changes, then shows what the player received.
  static void GrantAndShow(const std::vector<Reward>& rewards, const std::string& why,
                           const std::function<void()>& mark);
  static void Refuse(const std::string& reason);
  // Dims the claim button of a step that isn't reached yet, and puts a lock on it.
  static void ShowLocked(UISprite& claimButton, bool isLocked);
};
