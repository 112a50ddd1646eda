#include "game/bosses/phases.h"

#include "game/enemies/patterns/zelb_shot.h"

std::vector<Ref<ZelbShotCtrl>> GunsBelow(const ZelbShotCtrl& group) {
  std::vector<Ref<ZelbShotCtrl>> guns;
  for (SceneObject* child : group.object().children()) {
    if (auto gun = child->Get<ZelbShotCtrl>()) guns.push_back(gun);
  }
  return guns;
}

void HideAll(const std::vector<Ref<SceneObject>>& effects) {
  for (auto& effect : effects) effect->SetActive(false);
}
