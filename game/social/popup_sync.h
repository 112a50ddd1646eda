#pragma once
#include "game/net/records/player.h"
#include "game/social/player_card.h"
#include "game/social/profile_card.h"

// The server has another account for the player of the device's game service. This popup shows both accounts side by
// side and asks twice which one to keep. It only tells the choice; the scene's AccountCheck applies it.
class PopupSync : public Behaviour {
 public:
  void SetData(const Mp::Pvp::Player& player, const std::string& token);

  void ButtonYes();  // takes the server's account
  void ButtonNo();   // keeps the one on this device
  void ButtonYesConfirm();
  void ButtonNoConfirm();

 private:
  enum TypeSync { kKeepCurrent, kTakeServer };

  void Compare(bool on);
  void Confirm(TypeSync choice, const Mp::Pvp::Player& player, const std::string& title);

  DataSync data;
  TypeSync typeSync = kKeepCurrent;
  Ref<SceneObject> popupSync, popupSyncConfirm;
  Ref<Label> lTextStatusAccount;
  Ref<PlayerCard> current, old, confirmed;  // the device's account, the server's, and the one to be confirmed

  FIELDS(popupSync, popupSyncConfirm, lTextStatusAccount, current, old, confirmed)
  OPERATIONS(ButtonYes, ButtonNo, ButtonYesConfirm, ButtonNoConfirm)
};
