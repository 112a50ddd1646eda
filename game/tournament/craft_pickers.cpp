#include "game/tournament/craft_pickers.h"

#include <algorithm>

#include "game/frame/sound_manager.h"
#include "game/hangar/select_items.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/state/save_together.h"
#include "game/state/sheets.h"

COMPONENT(ElementSelectAircraftTournament)
COMPONENT(ElementSelectWingTournament)
COMPONENT(ElementSelectWingmanTournament)
COMPONENT(PopupSelectAircraftTournament)
COMPONENT(PopupSelectWingTournament)
COMPONENT(PopupSelectWingmanTournament)

void TournamentChoice::CreateItem(CraftEntry craft) {
  Show(craft, Rank::SSS, RankSheet::Get(int32_t(Rank::SSS)).max_level);
  if (!sPosition) return;
  const bool isLeft = TournamentPlace::kLeftWingman.craft() == craft;
  sPosition->object().SetActive(isLeft || TournamentPlace::kRightWingman.craft() == craft);
  sPosition->SetPicture(isLeft ? WingmanItem::LEFT_POS_SPRITE : WingmanItem::RIGHT_POS_SPRITE);
}

void TournamentPicker::OnEnabled() {
  CraftChooser::OnEnabled();
  Messages::Listen(OnCallingBackup, WhileEnabled(this), [this](Ref<CraftChoice> chosen) {
    lName->SetText(chosen->craft().Name());
    lAbout->SetText(chosen->craft().Description());
  });
  InitListElements();
}

// The list opens with what the place holds, or with its first craft.
void TournamentPicker::InitListElements() {
  const std::vector<CraftEntry> offered = CraftEntry::All(place_->kind);
  OnSelectedCallingBackup({});
  for (size_t i = 0; i < listElements.size(); ++i) {
    listElements[i]->object().SetActive(i < offered.size());
    if (i < offered.size()) listElements[i]->Get<TournamentChoice>()->CreateItem(offered[i]);
  }
  auto chosen = std::ranges::find(listElements, place_->craft(), [](const auto& each) { return each->craft(); });
  (chosen == listElements.end() ? listElements.front() : *chosen)->SetAsSelected();
}

// A wingman that was in the other place leaves it empty.
void TournamentPicker::OnClickBtnConfirm() {
  SoundManager::PlayClickButton();
  const Ref<CraftChoice> chosen = Confirmed();
  if (!chosen) return;
  SaveTogether([&] {
    for (const TournamentPlace* other : {&TournamentPlace::kLeftWingman, &TournamentPlace::kRightWingman}) {
      if (other != place_ && other->craft() == chosen->craft()) other->choose(0);
    }
    place_->choose(chosen->craft().type());
  });
  PopupManager::Instance()->Close(popup_);
  Messages::Send(EventName::Tournament::RefreshSelected);
}

void TournamentPicker::OnSkip() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->Close(popup_);
}

void PopupManager::ShowSelectWingmanPopup(bool isRight) {
  Open<PopupSelectWingmanTournament>("select_wingman")->SetData(isRight);
}

void PopupSelectWingmanTournament::SetData(bool isRight) {
  place_ = isRight ? &TournamentPlace::kRightWingman : &TournamentPlace::kLeftWingman;
  InitListElements();
}
