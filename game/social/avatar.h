#pragma once
#include "engine/ui/texture.h"

// A player's picture. Its own `picture` shows until that of the player has been downloaded, or if there is none. In a
// layout: "sAvatar": { "Avatar": { "size": [73, 73], "round": true } }.
class Avatar : public UITexture {
 public:
  Avatar();

  // The player with this Facebook id; empty for one without.
  void ShowPlayer(const std::string& facebookId);
  const std::string& facebookID() const { return facebookID_; }

  void OnCreated() override;
  void OnEnabled() override;

 private:
  // Takes the picture once the cache has it.
  void Refresh();

  std::string facebookID_;
};
