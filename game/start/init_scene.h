#pragma once
#include "engine/object/statics.h"
#include "game/popups/loading_scene_manager.h"

// The start-up screen, shown until the next scene is chosen: the tutorial, the map or the home screen. If there is a
// server it waits for the log-in first, which may bring newer progress.
class InitScene : public Behaviour {
 public:
  // Set by the network code when there is a server to wait for.
  static inline bool serverInReach = false;

  void OnCreated() override;
  void OnFirstFrame() override;

  // Loads the scene that suits the saved progress.
  void LoadHome();

 private:
  Routine Wait5s();
  Routine EnterCampaign(bool isNew);
  void Enter(const std::string& scene);

  Ref<Curtain> title;
  RoutineHandle wait_;

  FIELDS(title)

  STATICS(serverInReach)
};
