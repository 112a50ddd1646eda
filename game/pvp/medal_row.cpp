#include "game/pvp/medal_row.h"

#include <cmath>

#include "engine/time/tween.h"
#include "game/frame/sound_manager.h"
#include "game/net/records/player.h"
#include "game/social/medal_rank_title.h"

COMPONENT(MedalRow)

namespace {

constexpr const char *kLit = "PVP_rank_medal_1", *kEmpty = "PVP_rank_medal_0";

}  // namespace

void MedalRow::Show(const Mp::Pvp::PlayerLevel& rank) { Show(rank, rank.medal); }

void MedalRow::Show(const Mp::Pvp::PlayerLevel& rank, int32_t medals) {
  constexpr float kStep = 46;
  object().SetActive(true);
  count_ = MedalRankTitle::MedalsOf(rank);
  for (int32_t i = 0; i < places->childCount(); ++i) {
    SceneObject& place = *places->child(i);
    place.SetActive(i < count_);
    place.SetLocalPosition({kStep * (float(i) - float(count_ - 1) / 2), 0});
    place.Get<UISprite>()->SetPicture(i < medals ? kLit : kEmpty);
  }
  ShowPoints(float(rank.elo));
}

void MedalRow::ShowPoints(float rating) {
  sBonusMedal->SetFill(std::fmod(std::max(rating, 0.f), float(kPointsOfMedal)) / float(kPointsOfMedal));
}

void MedalRow::Change(int32_t place, bool lit) {
  constexpr float kGrown = 1.9f, kShrunk = 0.4f;
  if (place < 0 || place >= count_) return;
  SceneObject& medal = *places->child(place);
  medal.Get<UISprite>()->SetPicture(lit ? kLit : kEmpty);
  medal.SetLocalScale(lit ? kGrown : kShrunk);
  ScaleTo(&medal, 1, 0.45f).Ease(Ease::OutBack).RealTime().OwnedBy(this);
  if (Ref<SceneObject> light = medal.FindChild("light")) {
    light->Get<UISprite>()->SetAlpha(1);
    FadeTo(light->Get<UISprite>(), 0, 0.6f).RealTime().OwnedBy(this);
  }
  lit ? SoundManager::SoundStarWin() : SoundManager::PlayEffect("foe_stun");
}
