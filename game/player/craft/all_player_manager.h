#pragma once
#include "engine/draw/picture.h"
#include "game/frame/singleton.h"

class PlayerInit;

// The players of a level: the local one, and the partner, who is active only in two-against-two matches.
class AllPlayerManager : public Singleton<AllPlayerManager> {
 public:
  Ref<PlayerInit> playerCampaign, playerCoop;
  // Bullet trails in such a match: for bullets that deal damage, and for the partner's harmless ones.
  std::vector<PictureName> listMaterial;

  // The one who plays on this device.
  static Ref<PlayerInit> LocalPlayer();

  void OnCreated() override;

  FIELDS(playerCampaign, playerCoop, listMaterial)
};
