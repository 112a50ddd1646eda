#pragma once
#include "engine/object/event.h"

class PooledList;

// A row of a pooled list, on the widget that is its background. Its origin is the middle of a closed row; what opens
// grows downwards. Rows are filled again and again, so a fill sets every widget, and a row keeps no state of its own.
// RowOf, in record_list.h, is the one to derive from.
class ListRow : public Behaviour {
 public:
  int itemNumber = 0, itemDataIndex = 0;  // its place in the pool, and the record that it shows
  Ref<PooledList> listPopulator;

  // A tap on the row's own button, or another touch area on its object. By default the list hears of it.
  virtual void HandleClick();
  virtual void HandlePress(bool isDown);

  // Gives the row of the player, or of their clan, another background than the rest.
  void ShowAsOwn(bool isOwn);
  // Slides in from the left; the i-th row a tenth of a second after the one before.
  void TweenAppear(int i);
  // Ends that and shows the row in its place.
  void Rest();
};
