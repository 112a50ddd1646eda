#pragma once
#include "engine/ui/label.h"
#include "game/clans/popup_clan.h"

// Whom a clan takes: its type and the level that it requires, while they are being chosen. The same labels and arrows
// stand on the form of a new clan and on the card of the own one, and the question whether to save a change has them
// too.
class ClanSettings : public Behaviour {
 public:
  struct Rules {
    bool isPrivateTeamType = false;
    int32_t levelRequired = 0;
    bool operator==(const Rules&) const = default;
  };

  // The settings of the player's clan; those of a new one without a clan.
  void Take(const ClanInfo* clan);
  const Rules& chosen() const { return chosen_; }

  void bLeftType() { Choose({!chosen_.isPrivateTeamType, chosen_.levelRequired}); }
  void bRightType() { bLeftType(); }
  void bLeftRequiredLevel() { ChangeLevel(-5); }
  void bRightRequiredLevel() { ChangeLevel(5); }

  // If the master has changes that aren't saved, asks about them and returns true. Afterwards that tab opens, or the
  // popup closes for ClanTab::None.
  bool AskToSave(ClanTab then);
  void SaveConfirmSaveChange() { Start(Save()); }
  void DontSaveConfirmSaveChange();

 private:
  void Choose(const Rules& rules);
  void ChangeLevel(int32_t by);
  Routine Save();
  void GoOn();

  Rules chosen_, saved_;
  ClanTab then_ = ClanTab::None;
  std::vector<Ref<Label>> typeLabels, levelLabels;
  Ref<SceneObject> confirmSaveChange;

  FIELDS(typeLabels, levelLabels, confirmSaveChange)
  OPERATIONS(bLeftType, bRightType, bLeftRequiredLevel, bRightRequiredLevel, SaveConfirmSaveChange,
             DontSaveConfirmSaveChange)
};
