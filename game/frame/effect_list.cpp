/*
 * Plays or briefly shows effects of the scene's one EffectList, which callers pick by a pointer to
 * its member.
 */
#include "game/frame/effect_list.h"

#include "engine/ui/tweens.h"
#include "game/frame/extension_methods.h"
#include "game/frame/fu.h"

COMPONENT(EffectList)

Ref<SceneObject> EffectList::Play(Template EffectList::*effect, Vec2 position) {
  auto list = Instance();
  return list ? Fu::SpawnExplosion((*list).*effect, position) : nullptr;
}

void EffectList::Show(Ref<SceneObject> EffectList::*effect, float seconds) {
  auto list = Instance();
  if (!list) return;
  Ref<SceneObject> shown = (*list).*effect;
  if (!shown) return;
  // Switching it off first makes an effect that is still showing start over.
  shown->SetActive(false);
  shown->SetActive(true);
  for (Ref<Tweener>& tween : shown->GetAll<Tweener>()) tween->Restart();
  // Read after the switch above: a later Show or another hiding raises the count, and this timer
  // then leaves the object alone.
  uint32_t showing = shown->deactivations();
  auto hide = [shown, showing] {
    if (shown && shown->deactivations() == showing) shown->SetActive(false);
  };
  ExtensionMethods::Delay(*list, seconds, hide, true);
}

void EffectList::Spark(const SceneObject& at, Template EffectList::*effect) {
  if (at.activeInTree()) Play(effect, at.position());
}
