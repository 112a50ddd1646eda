#pragma once
#include <vector>

#include "engine/object/messages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/craft_entry.h"

// A craft in a popup where one of several is chosen, with its rank and level. The chosen one has a frame.
class CraftChoice : public Behaviour {
 public:
  void Show(CraftEntry craft, Rank rank, int32_t level);
  CraftEntry craft() const { return craft_; }

  void OnClickAircraft();
  // Shows the frame and tells the popup.
  void SetAsSelected();
  void SetAsDeselected() { sSelected->SetActive(false); }

  FIELDS(sIcon, sRank, lLevel, sSelected)
  OPERATIONS(OnClickAircraft)

 protected:
  // Whether a tap chooses it. If not, this tells the player why.
  virtual bool Admits() const { return true; }

 private:
  Ref<UISprite> sIcon, sRank;
  Ref<Label> lLevel;
  Ref<SceneObject> sSelected;
  CraftEntry craft_;
};

MESSAGE(OnCallingBackup, Ref<CraftChoice>)

// The part that such popups share: one choice at a time, and a button that confirms it.
class CraftChooser : public Behaviour {
 public:
  void OnEnabled() override;

  FIELDS(listElements, btnConfirm, lConfirm)

 protected:
  void OnSelectedCallingBackup(Ref<CraftChoice> element);
  // For the confirm button. Without a choice, a toast asks for one.
  Ref<CraftChoice> Confirmed() const;

  std::vector<Ref<CraftChoice>> listElements;

 private:
  Ref<UISprite> btnConfirm;
  Ref<Label> lConfirm;
  Ref<CraftChoice> selected_;
};
