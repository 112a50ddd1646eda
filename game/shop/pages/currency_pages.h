#pragma once
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "game/shop/offer_view.h"
#include "game/state/purse.h"

// The tile of one gold or gem pack.
class CurrencyPackCell : public OfferView {
 public:
  // firstPurchase: it is doubled because the player has never bought it.
  void ShowPack(const Offer& pack, bool firstPurchase);

 private:
  Ref<UISprite> sBgPack;
  Ref<SceneObject> titleOrigiObj, titleOneTimeObj, saleObj;
  Ref<Label> lBefore;

  FIELDS(sBgPack, titleOrigiObj, titleOneTimeObj, saleObj, lBefore)
};

// A page of six packs of one currency. The server's settings choose how packs are doubled: each until its first
// purchase, or those that the server's "shop" message names, which then also gives their order.
class CurrencyPage : public Behaviour {
 public:
  // The names are older than the prices: the first pack costs two dollars.
  void Btn_InApp_1USD() { BuyPack(1); }
  void Btn_InApp_5USD() { BuyPack(2); }
  void Btn_InApp_10USD() { BuyPack(3); }
  void Btn_InApp_20USD() { BuyPack(4); }
  void Btn_InApp_50USD() { BuyPack(5); }
  void Btn_InApp_100USD() { BuyPack(6); }

  virtual void SetSalePackStart();

  void OnCreated() override;
  void OnEnabled() override;

 protected:
  explicit CurrencyPage(Purse::Currency currency) : gold_(currency == Purse::Gold) {}
  WherePurchase getTypeProductLogServer(int32_t indexProduct) const;

 private:
  void BuyPack(int32_t number) { packs[size_t(number - 1)]->BuyAt(getTypeProductLogServer(number)); }
  bool IsDoubledByServer(int32_t number) const;
  bool WasBought(int32_t number) const;
  void SortItemBySever();

  const bool gold_;
  std::vector<Ref<CurrencyPackCell>> packs;
  std::vector<Ref<SceneObject>> listPosOrigi;  // the slots that the packs stand in, in reading order

  FIELDS(packs)
  OPERATIONS(Btn_InApp_1USD, Btn_InApp_5USD, Btn_InApp_10USD, Btn_InApp_20USD, Btn_InApp_50USD, Btn_InApp_100USD)
};

// The gold page, with the infinity pack above its packs until that is bought.
class PopupIAP : public CurrencyPage {
 public:
  PopupIAP() : CurrencyPage(Purse::Gold) {}

  void Btn_InApp_InfinityPack() { objInfinityPack->BuyAt(getTypeProductLogServer(-1)); }
  void SetSalePackStart() override;

 private:
  Ref<OfferView> objInfinityPack;
  Ref<ScrollView> scrollViewPopupIAP;

  FIELDS_AND(CurrencyPage, objInfinityPack, scrollViewPopupIAP)
  OPERATIONS_AND(CurrencyPage, Btn_InApp_InfinityPack)
};

class PopupIAPGem : public CurrencyPage {
 public:
  PopupIAPGem() : CurrencyPage(Purse::Gem) {}
};
