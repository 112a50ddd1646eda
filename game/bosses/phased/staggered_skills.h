#pragma once
#include "game/bosses/phased/phased_boss.h"
#include "game/enemies/patterns/zelb_shot.h"

// Adds to either kind of phased boss the two skills that light a row of effects one by one and then fire the
// controllers on the children of the action's controllers.
template <class Base>
class StaggeredSkills : public Base {
 public:
  FIELDS_AND(Base, effectSkill2, effGun2Phase2)

 protected:
  // The controllers fire 0.2 s apart.
  Routine FireOneByOne(std::string actionName) { return Fire(std::move(actionName), effectSkill2, 0.2f, 0.2f); }
  Routine FireTogether(std::string actionName) { return Fire(std::move(actionName), effGun2Phase2, 0.1f, 0); }

  void EndAttacks() override {
    HideAll(effectSkill2);
    HideAll(effGun2Phase2);
  }

 private:
  using Effects = std::vector<Ref<SceneObject>>;

  Routine Fire(std::string actionName, const Effects& effects, float afterEffect, float afterGun) {
    const ActionInPhase* entry = this->GetActionInPhase(actionName);
    if (!entry || entry->bulletData.empty()) co_return;
    for (auto& effect : effects) {
      effect->SetActive(true);
      co_await Seconds(afterEffect);
    }
    for (const BulletData& shot : entry->bulletData) {
      for (auto& gun : GunsBelow(*shot.bulletInfo)) {
        gun->StartShotRoutine();
        if (afterGun > 0) co_await Seconds(afterGun);
      }
    }
    HideAll(effects);
  }

  Effects effectSkill2, effGun2Phase2;
};
