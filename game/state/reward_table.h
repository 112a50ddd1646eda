#pragma once
#include <span>
#include <variant>

#include "game/frame/game_context.h"
#include "game/state/card.h"
#include "game/state/purse.h"

// A row of the reward table: one kind of item, with its name in each of the three vocabularies, its pictures, its texts
// and the place where it is stored. Game code uses Reward, which looks the rows up.
struct RewardItem {
  // Where an item is stored, besides the purse and the card counts.
  struct Nowhere {};  // the server keeps it, or it is only shown
  struct Counter {
    void (*add)(int32_t amount);
  };
  struct Flag {  // the amount doesn't matter
    void (*set)();
  };
  struct CardBox {};  // opened at once
  struct Unlock {     // the amount is the craft's number minus 1
    Card::Craft craft;
  };
  using Stock = std::variant<Nowhere, Purse::Currency, Card, Counter, Flag, CardBox, Unlock>;

  // Terms. Where the item belongs to a craft, the texts have a mark for its name.
  struct Texts {
    const char *title, *description;
  };

  const char* name;                              // in tables; empty for what only the server gives
  int32_t key;                                   // the server's; 0 for none
  GameContext::TypeItemInPopupItemReward popup;  // in the reward popup
  const char* picture;
  Texts texts;
  Stock stock;

  const char* alias = "";  // its name in some older tables
  const char* wheelPicture = "";
  std::span<const char* const> picturesByValue = {};  // in place of `picture`, where the amount selects a craft

  static std::span<const RewardItem> All();
};
