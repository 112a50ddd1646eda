#pragma once
#include "engine/object/behaviour.h"

// One of the buttons in a GroupButtonTopRightHome, which is on its parent.
class ButtonTopRightHome : public Behaviour {
 public:
  // Whether the open column lists it.
  bool canShow = true;

  // A button that asks for attention comes first, and stays visible while the column is closed.
  bool showFirst() const { return showFirst_; }
  void SetShowFirst(bool showFirst);

  void OnCreated() override;

 private:
  Ref<SceneObject> callingLamp;  // lit while it asks for attention
  bool showFirst_ = false;

  FIELDS(canShow, callingLamp)
};

// The column of secondary buttons at the top right of the home screen. Its children slide out from under a toggle.
class GroupButtonTopRightHome : public Behaviour {
 public:
  // Opens or closes the column.
  void bClick();
  // Lays out the closed column: only the buttons that ask for attention.
  void RePosition();

  void OnCreated() override;

 private:
  void Open();
  void Close();
  float HeightOfSlot(int slot) const { return -space * float(slot + 1); }

  std::vector<Ref<ButtonTopRightHome>> listButton;
  bool isOpen = false;
  float space = 105;
  Ref<SceneObject> arrow;  // of the toggle; points up while the column is open

  FIELDS(space, arrow)
  OPERATIONS(bClick)
};

// The community's button at the foot of the home screen. It stands in for the clan's while the server has clans off.
class ButtonBottomLeftHomeCommunity : public Behaviour {
 public:
  void RefreshUI();

  void OnCreated() override;
};
