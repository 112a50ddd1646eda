#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/hangar/craft_view.h"

// The ceremony for a craft that was just unlocked or evolved: its silhouette, or its former rank, glows up and bursts
// into what the player now has. Everything is saved before it starts, so it may be closed at any moment.
class PanelCongratulations : public Behaviour {
 public:
  enum class CongraType { NewItem, NewRank };

  void ShowPanel(CraftEntry craft, Rank rank, CongraType congraType);
  void ShowPanelAircraft(AircraftTypeEnum type, Rank rank, CongraType why) { ShowPanel(type, rank, why); }
  void ShowPanelWingman(WingmanTypeEnum type, Rank rank, CongraType why) { ShowPanel(type, rank, why); }
  void ShowPanelWing(WingTypeEnum type, Rank rank, CongraType why) { ShowPanel(type, rank, why); }
  void OnClickBtnBack() { object().SetActive(false); }

 private:
  Routine Reveal(CraftEntry craft, Rank rank, CongraType congraType);

  Ref<CraftView> craftView;
  Ref<SceneObject> gathering, revealed;  // what is seen before and after the burst
  Ref<Label> lName, lMessage;
  Ref<UISprite> sRank, sGlowRank;

  FIELDS(craftView, gathering, revealed, lName, lMessage, sRank, sGlowRank)
  OPERATIONS(OnClickBtnBack)
};

// The light in a rank's colour that lies behind a craft.
std::string GlowOf(Rank rank);
