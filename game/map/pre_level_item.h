#pragma once
#include <array>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/saved_value.h"

// One of the three items that the player can take into a level. Choosing it sets a saved flag, which the level reads;
// the item leaves the player's stock only when the level starts.
struct PreLevelItem {
  int32_t (*total)();
  void (*setTotal)(int32_t);
  const SavedVariable* flag;
  const char *hintStart, *term;

  // The power-up, the active skill and the extra life.
  static const std::array<PreLevelItem, 3>& All();
  // Takes the chosen items from the stock. Their flags stay set.
  static void SpendChosen();

  bool IsOwned() const { return total() > 0; }
  bool IsChosen() const { return *flag == 1; }
  // Clears the choice of an item of which none is left.
  void DropIfMissing() const;
  void Toggle() const { *flag = IsOwned() && !IsChosen(); }
  std::string Hint() const;
};

// The tile of such an item: chosen, available or out of stock, and how many will be left.
class PreLevelItemButton : public Behaviour {
 public:
  void Show(const PreLevelItem& item);

 private:
  Ref<Widget> content;
  Ref<Label> count;
  Ref<SceneObject> icon, tick;

  FIELDS(content, count, icon, tick)
};
