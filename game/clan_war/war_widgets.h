#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/clan_war/war_record.h"

// The emblem and the name of a clan on a row of its own: an object with the parts `avatar` and `name`.
void ShowWarClan(SceneObject& row, int32_t avatar, const std::string& name, bool isOwn);

// A clan's league: its badge, and the stars of its tier.
class LeagueBadge : public Behaviour {
 public:
  void Show(const std::string& code, const std::string& tier);

 private:
  bool starAlways = true;  // an unknown tier has one star, as the first one does
  Ref<UISprite> sRank;
  std::vector<Ref<SceneObject>> listStar;  // left, middle, right

  FIELDS(starAlways, sRank, listStar)
};

// A boss above the bar with its hit points.
class BossBar : public Behaviour {
 public:
  void Show(const WarRecord::Boss& boss);
  // Only the hit points.
  void ShowLeft(const WarRecord::Boss& boss);
  // A boss whose round has not begun.
  void ShowComing(const WarRecord::Boss& boss);
  // A round that is over is half transparent.
  void SetPast(bool isPast);

 private:
  bool grouped = true;  // "1.500/2.000" rather than "1500/2000"
  Ref<UISprite> sBoss, sProgressBoss;
  Ref<Label> lDamageBoss;

  FIELDS(grouped, sBoss, sProgressBoss, lDamageBoss)
};

// The player's ships in a row, on the object of a Grid.
class ShipRow : public Behaviour {
 public:
  // First the used ships, then the free ones, then those that the player lacks.
  void ShowAll();
  // The used ones alone.
  void ShowUsed();

 private:
  void Fill(const std::vector<int32_t>& ships);
};

// A row of tabs, each with a panel of its own.
class WarTabs : public Behaviour {
 public:
  static constexpr const char *TAB_ACTIVE = "2vs2_list_tab_1", *TAB_DEACTIVE = "2vs2_list_tab_0";

  // Opens a tab, from 0. Returns false if it is open already.
  bool Select(int32_t tab);
  // Lets the next Select open any tab.
  void Reset() { tab_ = -1; }
  int32_t tab() const { return tab_; }

 private:
  int32_t tab_ = -1;
  std::vector<Ref<UISprite>> buttons;
  std::vector<Ref<SceneObject>> panels;

  FIELDS(buttons, panels)
};
