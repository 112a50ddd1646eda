#pragma once
#include "engine/ui/label.h"
#include "game/pvp/invitation.h"

// A floating button for an offer of its kind. A scene that shows offers has one for each; it appears for half a minute,
// and a newer offer takes the place of the old one. When one goes, those of the duel and the tournament go with it.
class ButtonInvitePVP : public Behaviour {
 public:
  // Shows the offer, if this scene has a button for it.
  static void Show(const Invitation& offer);

  const Invitation& invitation() const { return invitation_; }
  void ButtonInvite();

  void OnFrame() override;
  void OnDisabled() override;

 private:
  Invitation::Kind kind = Invitation::StakeOffer;
  Ref<Label> lGold;  // may be missing
  FIELDS(kind, lGold)
  OPERATIONS(ButtonInvite)

  Invitation invitation_;
  double until_ = 0;  // in real time
};
