#include "game/pvp/match_card.h"

#include "engine/object/messages.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/net/records/player.h"

COMPONENT(MatchCard)
COMPONENT(GlobalObject)

void MatchCard::PlaceName(float y) {
  const PlayerCard& card = *Get<PlayerCard>();
  for (SceneObject* each : {&card.lName->object(), &card.sVipIcon->object()})
    each->SetLocalPosition({each->localPosition().x, y});
}

void MatchCard::Fill(const Mp::Pvp::Player& player) {
  constexpr float kAboveClan = 44, kAlone = 24;
  Get<PlayerCard>()->Show(player);
  Get<PlayerCard>()->lName->SetFit(TextFit::Dots);
  PlaceName(player.playerClan && !player.playerClan->name.value_or("").empty() ? kAboveClan : kAlone);
  lWinRate->SetText(Filled(ScriptLocalization::win_rate(), "percent_number", ZQNetExtensions::GetWinrateText(player)));
  if (medalRow) medalRow->Show(player.playerLevel.value_or(Mp::Pvp::PlayerLevel()));
}

void MatchCard::Show(const Mp::Pvp::Player& player) {
  Fill(player);
  Get<PlayerCard>()->lName->SetText(Label::Literal(player.name));
}

void MatchCard::ShowUnknown() {
  constexpr float kNameY = 42;
  PlayerCard& card = *Get<PlayerCard>();
  card.Show({.name = "????????????????"});
  card.lName->SetFit(TextFit::Shrink);
  if (card.sMedalRank) card.sMedalRank->SetPicture("PVP_rank_0");
  PlaceName(kNameY);
  for (const Ref<Label>& label : {card.lElo, card.lMedalRank, lWinRate}) {
    if (label) label->SetText("?");
  }
  if (medalRow) medalRow->object().SetActive(false);
}

void GlobalObject::OnEnabled() {
  Messages::Listen(EventName::ChangeProperties::UpdatePlayerInfo, WhileEnabled(this), &GlobalObject::ShowSelf);
  ShowSelf();
}

void GlobalObject::ShowSelf() { Fill(CachePvp::MyInfo()); }
