#pragma once
#include "engine/object/behaviour.h"

struct SCGetRoyaltyPackInfo;

// Asks the server, when the home screen starts and after each log-in, whether the player holds the royal pack, and
// saves the answer. The royal pack is a second membership, which only the server keeps.
class SCHomeManager : public Behaviour {
 public:
  void OnFirstFrame() override;

 private:
  Routine AskAtEachLogin();
  void OnGetRoyaltyPackInfo(const SCGetRoyaltyPackInfo& reply);
};
