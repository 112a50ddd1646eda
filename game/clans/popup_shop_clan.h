#pragma once
#include "engine/object/message_type.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/net/records/shop.h"

// One of the nine items of the medal shop, as a pile of what it brings.
class ShopClanItem : public Behaviour {
 public:
  void Show(const ShopItem& item);
  void Clear();
  void Buy();
  void OnCreated() override;

 private:
  std::optional<ShopItem> item_;
  Ref<SceneObject> goods, buy, soldOut;
  Ref<SceneObject> pile;  // the parent of the pieces
  Ref<Label> lQuantity, lPrice;

  FIELDS(goods, buy, soldOut, pile, lQuantity, lPrice)
};

// The shop for clan medals. The server keeps it for each player and restocks it from time to time, or at once for
// medals.
class PopupShopClan : public Behaviour {
 public:
  void ButtonReset();
  void ButtonClose();

  void OnEnabled() override;

 private:
  Routine Load();
  template <class Reply>
  void Follow(MessageType<Reply> news);
  void ShowMedals();
  void ReloadShop(const Shop& shop);
  Routine CountDownToReset(int64_t seconds);

  std::optional<Shop> m_shop;
  RoutineHandle load_, countDown;
  Ref<SceneObject> items, fxLoading, priceReset;
  Ref<Label> lMedal, lResetTime, lReset, lPriceReset;

  FIELDS(items, fxLoading, priceReset, lMedal, lResetTime, lReset, lPriceReset)
  OPERATIONS(ButtonReset, ButtonClose)
};

// Asks whether to pay for a new stock.
class PopupResetClanShop : public Behaviour {
 public:
  void SetData(int32_t price);
  void PressButtonSendActive();
  void PressButtonSendDeactive();
  void bBack();

 private:
  Routine Restock();

  int32_t price_ = 0;
  Ref<SceneObject> buttonSendActive, buttonSendDeactive;
  Ref<Label> lPrice;

  FIELDS(buttonSendActive, buttonSendDeactive, lPrice)
  OPERATIONS(PressButtonSendActive, PressButtonSendDeactive, bBack)
};
