#include "game/bosses/phased/staggered_skills.h"
#include "game/levels/panel_boss_healbar.h"

// A boss whose phases follow a countdown that the player sees below its bar. Each skill fires the action of its own
// name.
class BossBirdBrainPhaseTime : public StaggeredSkills<TimePhasedBoss> {
 public:
  void ShootSkill1() { ShootGunInAction("ShootSkill1"); }
  void ShootSkill3() { ShootGunInAction("ShootSkill3"); }
  void ShootSkill4() { ShootGunInAction("ShootSkill4"); }
  Routine ShootSkill2Phase1() { return FireOneByOne("ShootSkill2Phase1"); }
  Routine ShootSkill2Phase2() { return FireTogether("ShootSkill2Phase2"); }

  OPERATIONS_AND(PhasedBoss, ShootSkill1, ShootSkill2Phase1, ShootSkill2Phase2, ShootSkill3, ShootSkill4)

 private:
  void SetTimerBoss(float time) override {
    PanelBossHealbar& bar = *PanelBossHealbar::Instance();
    time <= 0 && InLastPhase() ? bar.HideTimer() : bar.ShowTimer(time);
  }
};
COMPONENT(BossBirdBrainPhaseTime)
