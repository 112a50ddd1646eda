#pragma once
#include "engine/object/message_type.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/craft_entry.h"

// The cell of one craft in a hangar's strip: its picture, rank and name, and whether it is locked or equipped. The
// hangar decides its state; the cell only draws itself and announces a tap with OnHangarItemChanged.
class BaseSelectItem : public Behaviour {
 public:
  enum class ItemStage { Normal, Locked, Selected, LockedAndSelected };

  virtual CraftEntry craft() const = 0;
  ItemStage Stage() const { return stage; }
  ::Rank Rank() const { return rank; }

  // All three hide the focus frame.
  void SetAsNormal() { SetStage(ItemStage::Normal); }
  void SetAsLocked() { SetStage(ItemStage::Locked); }
  // The place matters for wingmen only.
  virtual void SetAsSelected(WingmanPosType = WingmanPosType::None) { SetStage(ItemStage::Selected); }
  void ShowFocusEffect() { sFocus->SetActive(true); }
  void HideFocusEffect() { sFocus->SetActive(false); }

  // Reads the saved rank without drawing it.
  void LoadData() { rank = craft().rank(); }
  void SetRank(::Rank newRank);
  void UpdateRankUI();

  virtual void OnClickItem();
  void OnCreated() override;

 protected:
  virtual void SetStage(ItemStage newStage);

  ::Rank rank = ::Rank::C;
  ItemStage stage = ItemStage::Normal;
  Ref<UISprite> sIcon, sRank, sBG;
  Ref<SceneObject> sLocked, sFocus;
  Ref<Label> lName, lNote;

  FIELDS(sIcon, sRank, sBG, sLocked, sFocus, lName, lNote)
};

// A cell that isn't in focus was tapped. Every open hangar hears it, whatever its kind.
MESSAGE(OnHangarItemChanged, Ref<BaseSelectItem>)

class AircraftItem : public BaseSelectItem {
 public:
  AircraftTypeEnum aircraftType = AircraftTypeEnum::BataFD;
  FIELDS_AND(BaseSelectItem, aircraftType)

  CraftEntry craft() const override { return aircraftType; }
};

class WingItem : public BaseSelectItem {
 public:
  WingTypeEnum wingType = WingTypeEnum::WingOfJustice;
  FIELDS_AND(BaseSelectItem, wingType)

  CraftEntry craft() const override { return wingType; }
};

// A wingman's cell also shows the place in which it flies, and may be barred from event levels.
class WingmanItem : public BaseSelectItem {
 public:
  static constexpr const char *LEFT_POS_SPRITE = "Item_laber_L", *RIGHT_POS_SPRITE = "Item_laber_R";
  static const char* SpriteOf(WingmanPosType place) {
    return place == WingmanPosType::LeftWingman ? LEFT_POS_SPRITE : RIGHT_POS_SPRITE;
  }

  WingmanTypeEnum wingmanType = WingmanTypeEnum::GatlingGun;
  Ref<UISprite> sPosition;
  Ref<SceneObject> sLockedForEvent;  // may be missing
  FIELDS_AND(BaseSelectItem, wingmanType, sPosition, sLockedForEvent)

  CraftEntry craft() const override { return wingmanType; }
  void SetAsSelected(WingmanPosType place) override;
  void OnClickItem() override;
  void OnEnabled() override;

 protected:
  void SetStage(ItemStage newStage) override;
};

// Records which ship a cell of the clan war's battle set-up stands for.
class ItemAircraftAttemp : public Behaviour {
 public:
  AircraftTypeEnum aircraftTypeEnum = AircraftTypeEnum::BataFD;
  FIELDS(aircraftTypeEnum)

  void SetData(AircraftTypeEnum type) { aircraftTypeEnum = type; }
};
