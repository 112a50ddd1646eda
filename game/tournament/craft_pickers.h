#pragma once
#include "game/popups/craft_choice.h"
#include "game/tournament/tournament.h"

// A craft of the whole catalogue, at the top rank. A wingman that is in the loadout shows its side.
class TournamentChoice : public CraftChoice {
 public:
  void CreateItem(CraftEntry craft);

 private:
  Ref<UISprite> sPosition;  // wingmen only

  FIELDS_AND(CraftChoice, sPosition)
};
class ElementSelectAircraftTournament : public TournamentChoice {};
class ElementSelectWingTournament : public TournamentChoice {};
class ElementSelectWingmanTournament : public TournamentChoice {};

// Chooses a craft for one place of the tournament's loadout.
class TournamentPicker : public CraftChooser {
 public:
  void InitListElements();
  void OnClickBtnConfirm();
  void OnSkip();

  void OnEnabled() override;

  FIELDS_AND(CraftChooser, lName, lAbout)
  OPERATIONS(OnClickBtnConfirm, OnSkip)

 protected:
  TournamentPicker(const char* popup, const TournamentPlace& place) : place_(&place), popup_(popup) {}

  const TournamentPlace* place_;

 private:
  const char* popup_;  // its key
  Ref<Label> lName, lAbout;
};

class PopupSelectAircraftTournament : public TournamentPicker {
 public:
  PopupSelectAircraftTournament() : TournamentPicker("select_aircraft", TournamentPlace::kShip) {}
};

class PopupSelectWingTournament : public TournamentPicker {
 public:
  PopupSelectWingTournament() : TournamentPicker("select_wing", TournamentPlace::kWing) {}
};

class PopupSelectWingmanTournament : public TournamentPicker {
 public:
  PopupSelectWingmanTournament() : TournamentPicker("select_wingman", TournamentPlace::kLeftWingman) {}
  void SetData(bool isRight);
};
