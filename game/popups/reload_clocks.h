#pragma once
#include "engine/time/time.h"

enum class RankTab { World, Local, Facebook };

// When one tab of a leaderboard was last asked of the server. A tab is asked again after 10 s; until then it shows the
// entries that it has.
struct ReloadClock {
  bool canLoad = true;  // asks whatever the time
  double asked = 0;

  double SecondsPassed() const { return Time::Real() - asked; }
  bool IsDue() const { return canLoad || SecondsPassed() > 10; }
  void Reset() { canLoad = false, asked = Time::Real(); }
};

// The clocks of all leaderboards. The tournament shares those of matches.
class ReloadClocks {
 public:
  enum Group { Campaign, TwoVsTwo, Pvp, ClanWar };
  ReloadClock& Clock(Group group, RankTab tab) { return clocks_[group][int(tab)]; }

#define RELOAD_CLOCK(Tab, Suffix, group)                                                               \
  bool GetAvailableClick##Tab##Suffix() { return Clock(group, RankTab::Tab).canLoad; }                 \
  double GetSecondsClick##Tab##Passed##Suffix() { return Clock(group, RankTab::Tab).SecondsPassed(); } \
  void ResetClick##Tab##Suffix() { Clock(group, RankTab::Tab).Reset(); }
  RELOAD_CLOCK(World, , Campaign)
  RELOAD_CLOCK(Local, , Campaign)
  RELOAD_CLOCK(Facebook, , Campaign)
  RELOAD_CLOCK(World, 2v2, TwoVsTwo)
  RELOAD_CLOCK(Local, 2v2, TwoVsTwo)
  RELOAD_CLOCK(Facebook, 2v2, TwoVsTwo)
  RELOAD_CLOCK(World, PVP, Pvp)
  RELOAD_CLOCK(Local, PVP, Pvp)
  RELOAD_CLOCK(Facebook, PVP, Pvp)
  RELOAD_CLOCK(World, ClanWar, ClanWar)
  RELOAD_CLOCK(Local, ClanWar, ClanWar)
#undef RELOAD_CLOCK

 protected:
  // The player's record has changed, so the next look asks the server.
  void OnUpdatePlayerInfo() {
    for (Group group : {Campaign, Pvp}) {
      for (ReloadClock& clock : clocks_[group]) clock.canLoad = true;
    }
  }

 private:
  ReloadClock clocks_[4][3];
};
