#pragma once
#include "engine/draw/picture.h"
#include "game/frame/singleton.h"

class PlayerInit;

// The players of a level: the own one, and the partner of a two-against-two match, who is away in all other modes.
class AllPlayerManager : public Singleton<AllPlayerManager> {
 public:
  Ref<PlayerInit> playerCampaign, playerCoop;
  // The trails of player bullets in such a match: of those that hurt, and of those that only show the partner's fire.
  std::vector<PictureName> listMaterial;

  // The one who plays on this device.
  static Ref<PlayerInit> LocalPlayer();

  void OnCreated() override;

  FIELDS(playerCampaign, playerCoop, listMaterial)
};
