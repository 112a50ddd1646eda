#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/levels/main_scene.h"

// On a button that leaves the level: layouts call it "Map", which it is not in all modes.
class WayOut : public Behaviour {
 public:
  void OnFirstFrame() override {
    if (MainScene::LeadsToMap()) return;
    sign->SetPicture("sign_home");
    words->SetText("Home");
  }

  FIELDS(sign, words)

 private:
  Ref<UISprite> sign;
  Ref<Label> words;
};

COMPONENT(WayOut)
