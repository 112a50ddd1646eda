#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/reward.h"

// The cell that shows one reward with its icon and amount; a tap opens its description. The template is "ui/reward".
// A layout may leave out any of its parts.
class ElementItemInfo : public Behaviour {
 public:
  void Show(const Reward& reward, bool isValuable = false);
  // The same by the item's name. A negative quantity is hidden; without needChangeIcon the icon stays as it is.
  void CreateItem(const std::string& itemInfoStringType, int32_t quantity, bool isValuable, bool needChangeIcon,
                  bool needEventIcon);
  void UpdateQuantity(int32_t quantity);
  // Dims the cell and puts a tick on it.
  void SetClaimed(bool isClaimed);
  void SetIcon(const std::string& picture);

  const Reward& reward() const { return reward_; }

  void OnClickItem();
  void OnCreated() override;

 private:
  void Fill(const Reward& reward, bool isValuable, bool needEventIcon);
  void PlaceIcon(bool alone);

  Ref<UISprite> sIcon;
  Ref<Label> lQuantity, lName;
  Ref<SceneObject> sIconEventTag, isValueableEffect, claimed;
  bool fillWithIcon = true;  // an icon without an amount below it grows and moves to the middle

  // A cell whose reward is fixed by its layout.
  bool useEditor = false;
  ItemInfoEnumType itemInfoType{};
  int32_t inputQuantity = 0;

  Reward reward_;
  std::optional<Vec2> iconPlace_;  // in the layout

  FIELDS(sIcon, lQuantity, lName, sIconEventTag, isValueableEffect, claimed, fillWithIcon, useEditor, itemInfoType,
         inputQuantity)
  OPERATIONS(OnClickItem)
};
