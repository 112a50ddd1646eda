#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/net/records/clan.h"
#include "game/state/craft_entry.h"

// Adds cards that the clan's members give each other, or takes them away; there are never fewer than none.
void AddCards(int32_t cardType, int32_t amount);

// The choice of the craft whose cards the player asks the clan for.
class ElementSelectCardType : public Behaviour {
 public:
  void CreateItem(CraftEntry craft);
  void SetSelected(bool selected);
  void OnClickAircraft();
  CraftEntry craft() const { return craft_; }

 private:
  CraftEntry craft_;
  Ref<UISprite> sIcon, sRank;
  Ref<Label> lLevel;
  Ref<SceneObject> sSelected, sLock;

  FIELDS(sIcon, sRank, lLevel, sSelected, sLock)
  OPERATIONS(OnClickAircraft)
};

class PopupSelectCardType : public Behaviour {
 public:
  void Select(Ref<ElementSelectCardType> cell);
  void OnClickBtnConfirm();
  void OnSkip();

  void OnEnabled() override;

 private:
  Ref<SceneObject> listElements;  // the parent of the cells
  Ref<ElementSelectCardType> selectedCardType;

  FIELDS(listElements)
  OPERATIONS(OnClickBtnConfirm, OnSkip)
};

// One of the player's latest requests, and who has given cards.
class DonateLogEntry : public Behaviour {
 public:
  void Show(const ClanDonateData& request);

 private:
  Ref<UISprite> sItem;
  Ref<Label> lDate, lStatus, lProgress, lNames;

  FIELDS(sItem, lDate, lStatus, lProgress, lNames)
};

class PopupDonateInfo : public Behaviour {
 public:
  void OnClickClosePopup();
  void OnEnabled() override;

 private:
  Routine Load();

  Ref<SceneObject> listWrapperDonate, lNoInfo, fxLoading;

  FIELDS(listWrapperDonate, lNoInfo, fxLoading)
  OPERATIONS(OnClickClosePopup)
};

// Cards that members have given while the player was away.
class PopupReceiveRequest : public Behaviour {
 public:
  void SetData(int32_t cardType, int32_t cardAmount);
  void OnClickClosePopup();

 private:
  Ref<UISprite> sCardType;
  Ref<Label> lCardAmount;

  FIELDS(sCardType, lCardAmount)
  OPERATIONS(OnClickClosePopup)
};
