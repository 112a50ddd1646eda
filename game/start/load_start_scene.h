#pragma once
#include "engine/object/behaviour.h"

class Label;

// The program's first scene, "LoadStart": it resets global settings and loads "InitScene".
class LoadStartScene : public Behaviour {
 public:
  void OnFirstFrame() override;
};

// A notice that some regions require before "LoadStart".
class ChinaStartScene : public Behaviour {
 public:
  void OnFirstFrame() override { Start(ShowThenLeave()); }

 private:
  Routine ShowThenLeave();
};

// Switches the log's output off.
class DisableDebugLog : public Behaviour {
 public:
  void OnCreated() override;
};

// Remembers the version with which the player began.
class VersionManager : public Behaviour {
 public:
  int32_t version = 0;
  FIELDS(version)

  void OnCreated() override;
};

// Shows under which identifier advertisers know this device.
class GetDeviceId : public Behaviour {
 public:
  void OnEnabled() override;

 private:
  Ref<Label> lDeviceId;

  FIELDS(lDeviceId)
};
