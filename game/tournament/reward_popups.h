#pragma once
#include "game/tournament/tournament.h"

struct SCMegaTournamentInfo;

// All rewards of one line of the track as a grid, with the unlocking of the bonus line.
class PopupBonusReward : public Behaviour {
 public:
  void SetData(int32_t bonus);
  void UnlockBonus();
  void OnClose();

  void OnEnabled() override;

 private:
  void RefreshInfo();
  void ShowGrid();

  bool m_bonus = false;
  Ref<Label> lTitle, lPrice, lCurrentWin;
  Ref<SceneObject> gBonus, gFree, unlockButton, unlocked, cells;
  Ref<LossMarks> losses;

  FIELDS(lTitle, lPrice, lCurrentWin, gBonus, gFree, unlockButton, unlocked, cells, losses)
  OPERATIONS(UnlockBonus, OnClose)
};

// A cell of the grid.
class ItemBonusReward : public Behaviour {
 public:
  // The step is given by its place in the track. Returns whether it has a reward on this line.
  bool SetData(size_t id, bool bonus);
  void ClickButton() { Get<TrackCell>()->Tap(); }

 private:
  Ref<Label> lStatus;

  FIELDS(lStatus)
  OPERATIONS(ClickButton)
};

// Sells tickets in two packs.
class PopupBuyTicket : public Behaviour {
 public:
  void PressButtonBuy1Ticket() { Buy(0); }
  void PressButtonBuy5Ticket() { Buy(1); }
  void bBack();

  void OnEnabled() override;

 private:
  struct Pack {
    Ref<SceneObject> row;
    Ref<Label> title, price;
    FIELDS(row, title, price)
  };

  void ShowPacks();
  void OnMegaTournamentInfo(const SCMegaTournamentInfo& reply);
  void Buy(size_t pack);

  std::vector<Pack> packs;

  FIELDS(packs)
  OPERATIONS(PressButtonBuy1Ticket, PressButtonBuy5Ticket, bBack)
};
