#pragma once
#include "game/popups/back_key.h"
#include "game/pvp/invitation.h"
#include "game/pvp/match_card.h"

// An invitation that the player accepts or refuses: the card of who invites, or the seats of a room.
class PopupPVPInvite : public Behaviour, public AnswersBack {
 public:
  static constexpr const char *AVATAR_IN = "avt_player_in", *AVATAR_OUT = "avt_player_wait";

  void SetInformation(const Invitation& invitation);
  const Invitation& invitation() const { return invitation_; }

  void ButtonGo();
  void ButtonClose();
  bool OnBack() override;

 private:
  void ShowRoom();
  void ShowPlayer();
  Routine AwaitAnswer();
  void Close();

  bool closesOnBack = true;  // the back key refuses; otherwise only the buttons answer
  Ref<SceneObject> g1vs1, g2vs2;
  Ref<Label> lTitle, lMessage, lBetting, lStatus2v2;
  Ref<MatchCard> card;
  std::vector<Ref<UISprite>> listSpritePlayer2v2;

  FIELDS(closesOnBack, g1vs1, g2vs2, lTitle, lMessage, lBetting, lStatus2v2, card, listSpritePlayer2v2)
  OPERATIONS(ButtonGo, ButtonClose)

  Invitation invitation_;
};
