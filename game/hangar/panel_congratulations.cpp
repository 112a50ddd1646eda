/*
 * Plays the ceremony in two halves. ShowPanel sets what stays the same throughout, then starts
 * Reveal, which shows the gathering half, waits until the burst and swaps it for the revealed
 * half.
 */
#include "game/hangar/panel_congratulations.h"

#include "engine/data/enums.h"
#include "engine/ui/tweens.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/hangar_kind.h"
#include "game/state/hangar_value.h"

COMPONENT(PanelCongratulations)

std::string GlowOf(Rank rank) { return "Glow_" + EnumText(rank); }

void PanelCongratulations::ShowPanel(CraftEntry craft, Rank rank, CongraType congraType) {
  const HangarKind& kind = HangarKind::Of(craft);
  lName->SetText(craft.Name());
  lMessage->SetTerm(congraType == CongraType::NewItem ? kind.newItem : kind.newRank);
  sRank->SetPicture(HangarValue::RankSpriteName(rank));
  // Rank C has no light of its own: ships and wings borrow that of B, wingmen go without.
  sGlowRank->SetPicture(GlowOf(std::max(rank, Rank::B)));
  sGlowRank->object().SetActive(rank > Rank::C || craft.kind() != Card::kWingman);
  object().SetActive(true);
  // Ends a reveal still running from an earlier call, or two routines would switch the same two
  // halves.
  StopRoutines();
  Start(Reveal(craft, rank, congraType));
}

Routine PanelCongratulations::Reveal(CraftEntry craft, Rank rank, CongraType congraType) {
  constexpr float kGathering = 0.9f;  // until the sound bursts
  bool evolved = congraType == CongraType::NewRank && rank > Rank::C;
  revealed->SetActive(false);
  gathering->SetActive(true);
  // A craft evolved to A is seen as B until the burst; a new one is seen at its own rank, with a
  // far weaker glow.
  craftView->Show(craft, evolved ? Rank(int(rank) - 1) : rank);
  craftView->GlowUp(evolved ? 1 : 0.1f, kGathering);
  SoundManager::SoundCraftReveal();
  co_await RealSeconds(kGathering);

  gathering->SetActive(false);
  revealed->SetActive(true);
  for (Ref<Tweener>& tween : revealed->GetAll<Tweener>()) tween->Restart();
  craftView->Show(craft, rank);
  craftView->Flash();
}
