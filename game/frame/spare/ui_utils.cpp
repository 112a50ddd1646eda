/*
 * Makes objects from templates. They stay asleep while name, parent and scale are set, and
 * SetActive comes last.
 */
#include "game/frame/spare/ui_utils.h"

#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "engine/ui/root.h"

namespace Vemlo {

Ref<SceneObject> UIUtils::Make(const std::string& path, bool keepAcrossScenes) {
  // Without the cut, a path that ends in a slash would give an empty name: "ui/shop/" becomes
  // "ui/shop" and the object "shop".
  std::string trimmed = path.substr(0, path.find_last_not_of('/') + 1);
  Ref<SceneObject> made = InstantiateAsleep(trimmed);
  made->SetName(trimmed.substr(trimmed.rfind('/') + 1));
  if (keepAcrossScenes) made->KeepAcrossScenes();
  return made;
}

Ref<SceneObject> UIUtils::LoadPrefab(const std::string& path, bool active, bool keepAcrossScenes) {
  Ref<SceneObject> made = Make(path, keepAcrossScenes);
  made->SetActive(active);
  return made;
}

void UIUtils::PutOnScreen(SceneObject& object) {
  Ref<UIRoot> root = Scenes::FindFirst<UIRoot>();
  if (root) object.SetParent(&root->object(), false);
  object.SetLocalScale(root ? 1 : 0.01f);
}

}  // namespace Vemlo
