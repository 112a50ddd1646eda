#pragma once
#include "engine/object/behaviour.h"

class SceneObject;

// For the scenes of menus before and after a match. The match may have slowed the time down, and a level holds back
// what the server should hear. `sceneIndex` is one of CSSceneLoaded.
void BeginMatchMenu(int32_t sceneIndex);

// What the result screens of all kinds of match share.
class MatchResult : public Behaviour {
 public:
  // Returns to where the players came from.
  virtual void OnClickBtnBack();
  void ShowShop();

  void OnCreated() override;
  void OnEnabled() override;

 protected:
  virtual void RefreshUI() = 0;
};

// The scene "PVPEndGame" has a result screen for two players and one for two teams, and opens the right one.
class ResultScreens : public Behaviour {
 public:
  void OnCreated() override;

 private:
  Ref<SceneObject> result, result2v2;

  FIELDS(result, result2v2)
};
