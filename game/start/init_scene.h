#pragma once
#include "game/popups/loading_scene_manager.h"

struct DataSync;

// The start-up screen, shown until the next scene is chosen: the tutorial, the map or the home screen. If there is a
// server it waits for the log-in first, which may bring newer progress.
class InitScene : public Behaviour {
 public:
  void OnCreated() override;
  void OnFirstFrame() override;

  // Loads the scene that suits the saved progress.
  void LoadHome();

 private:
  void OnNoSync() { LoadHome(); }
  void OnSyncFromServerToClient(const DataSync& offer);
  void OnSyncFromClientToServer();
  // Cancels the time limit of the log-in, whose outcome has just been handled.
  void OnStopCoroutineWait() { wait_.Stop(); }
  Routine Wait5s();  // waits 10 s, despite its name
  Routine EnterCampaign(bool isNew);
  void Enter(const std::string& scene);

  Ref<Curtain> title;
  RoutineHandle wait_;

  FIELDS(title)
};
