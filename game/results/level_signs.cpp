#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/results/level_flow.h"
#include "game/results/level_result.h"

// Small behaviours of the level's screen that set their own texts.

namespace {

// A label that names the level.
class LevelName : public Behaviour {
 public:
  void OnFirstFrame() override { Get<Label>()->SetText(PlayedLevel::Now().Title()); }
};

// The button that leaves the level. Layouts label it "Map"; this changes the label in modes that lead elsewhere.
class WayOut : public Behaviour {
 public:
  void OnFirstFrame() override {
    if (LevelFlow::LeadsToMap()) return;
    sign->SetPicture("sign_home");
    words->SetTerm("home");
  }

  FIELDS(sign, words)

 private:
  Ref<UISprite> sign;
  Ref<Label> words;
};

}  // namespace

COMPONENT(LevelName)
COMPONENT(WayOut)
