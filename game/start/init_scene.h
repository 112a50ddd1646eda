#pragma once
#include "engine/object/statics.h"
#include "game/popups/loading_scene_manager.h"

// Shown until it is known where the player goes on: in the tutorial, on the map or at home. If there is a server, its
// log-in comes first, since it may bring other progress.
class InitScene : public Behaviour {
 public:
  // The network side says so when it is there.
  static inline bool serverInReach = false;

  void OnCreated() override;
  void OnFirstFrame() override;

  // Goes where the saved progress leads.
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
