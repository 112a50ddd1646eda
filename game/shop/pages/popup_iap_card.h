#pragma once
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"

// The shop's event page: six packs of one ship's cards, and two combos with gold and gems that are sold once each.
class PopupIAPCard : public Behaviour {
 public:
  void Btn_InApp_1USD() { Buy("inapp_event_black_1usd"); }
  void Btn_InApp_2USD() { Buy("inapp_event_black_2usd"); }
  void Btn_InApp_5USD() { Buy("inapp_event_black_5usd"); }
  void Btn_InApp_10USD() { Buy("inapp_event_black_10usd"); }
  void Btn_InApp_15USD() { Buy("inapp_event_black_15usd"); }
  void Btn_InApp_20USD() { Buy("inapp_event_black_20usd"); }
  void Btn_InApp_50USD() { Buy("inapp_event_black_50usd"); }
  void Btn_InApp_100USD() { Buy("inapp_event_black_100usd"); }

  // Hides the combos that were bought.
  void SetPackStart();

  void OnEnabled() override;

 private:
  void Buy(const char* product);
  Routine ShowTimeLeft();

  Ref<SceneObject> megaComboObj, standardComboObj, timer;
  Ref<ScrollView> scrollViewPopupIAPCard;
  Ref<Label> lTimeEnd;

  FIELDS(megaComboObj, standardComboObj, timer, scrollViewPopupIAPCard, lTimeEnd)
  OPERATIONS(Btn_InApp_1USD, Btn_InApp_2USD, Btn_InApp_5USD, Btn_InApp_10USD, Btn_InApp_15USD, Btn_InApp_20USD,
             Btn_InApp_50USD, Btn_InApp_100USD)
};
