#pragma once
#include <map>

#include "engine/ui/label.h"
#include "game/frame/singleton.h"

// A popup that marks a level as unlocked with stars. Nothing opens it at present: levels open by being reached.
class PopupUnlockLevel : public Behaviour {
 public:
  void ShowPopup(int32_t level) {}
  void OnClickBtnUnlock();
  void OnClickBtnClose() { object().SetActive(false); }

 private:
  int32_t levelUnlock = 0;

  FIELDS(levelUnlock)
  OPERATIONS(OnClickBtnUnlock, OnClickBtnClose)
};

// The map's star counter: the stars of the chosen difficulty, those of extra levels included, out of `unlockStars`.
// It counts once, when the map opens.
class MSLManager : public Singleton<MSLManager> {
 public:
  int32_t TotalStars() const { return totalStars; }
  int32_t UnlockStars() const { return unlockStars; }

  void OnChangeDifficultMode() { UpdateUnlockStarsUI(); }
  void ShowUnlockLevelEffect() { UpdateUnlockStarsUI(); }
  void UpdateUnlockStarsUI();

 protected:
  void RegisterInstance() override;

 private:
  std::map<std::string, int32_t> starsByDifficulty_;
  int32_t totalStars = 0, unlockStars = 0;
  Ref<PopupUnlockLevel> popupUnlockLevel;
  Ref<Label> lTotalStars, lUnlockStars;

  FIELDS(popupUnlockLevel, lTotalStars, lUnlockStars, unlockStars)
};
