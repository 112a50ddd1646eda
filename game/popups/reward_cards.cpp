#include "game/popups/reward_cards.h"

#include <algorithm>

#include "engine/object/template.h"
#include "engine/time/tween.h"
#include "game/frame/sound_manager.h"
#include "game/popups/reward_flight.h"

COMPONENT(RewardCards)

namespace {

constexpr int kCardsInRow = 5;
constexpr float kCardRowHeight = 170;  // a cell and two lines of its name

int RowsOfCards(int count) { return (count + kCardsInRow - 1) / kCardsInRow; }

Vec2 PlaceOfCard(int index, int count) {
  int columns = std::min(count, kCardsInRow);
  float step = columns < kCardsInRow ? 150 : 125;
  return {(float(index % kCardsInRow) - float(columns - 1) / 2) * step,
          (float(RowsOfCards(count) - 1) / 2 - float(index / kCardsInRow)) * kCardRowHeight};
}

float ScaleOfCards(int count) {
  constexpr float kByCount[] = {1, 1.6f, 1.5f, 1.4f, 1.15f, 1.08f};
  return kByCount[std::min(count, kCardsInRow)];
}

}  // namespace

void RewardCards::Show(const std::vector<Reward>& rewards) {
  Deal(int(rewards.size()));
  for (int i = 0; i < count_; ++i) Set(i, rewards[size_t(i)]);
}

void RewardCards::Deal(int count) {
  StopRoutines();
  count_ = std::clamp(count, 0, kMost);
  while (object().childCount() < count_) InstantiateAsleep("ui/reward_card", &object());
  for (int i = 0; i < object().childCount(); ++i) {
    Ref<SceneObject> card = object().child(i);
    Tweens::End(card);
    Tweens::End(card->Get<Widget>());
    card->SetActive(false);
    card->SetLocalPosition(PlaceOfCard(i, count_));
    card->Get<Widget>()->SetAlpha(1);
  }
  float scale = ScaleOfCards(count_), half = float(RowsOfCards(count_)) * kCardRowHeight * scale / 2;
  object().SetLocalScale(scale);
  if (above) above->SetLocalPosition(object().localPosition() + Vec2{0, half + 100});
  if (below) below->SetLocalPosition(object().localPosition() - Vec2{0, half + 130});
  dealing_ = Start(PopIn());
}

void RewardCards::Set(int index, const Reward& reward, bool isValuable) {
  if (index >= 0 && index < count_) cells()[size_t(index)]->Show(reward, isValuable);
}

std::vector<Ref<ElementItemInfo>> RewardCards::cells() const {
  std::vector<Ref<ElementItemInfo>> all = object().GetAll<ElementItemInfo>(true);
  all.resize(size_t(count_));
  return all;
}

Routine RewardCards::PopIn() {
  for (int i = 0; i < count_; ++i) {
    co_await RealSeconds(std::min(0.14, 0.8 / count_));
    Ref<SceneObject> card = object().child(i);
    card->SetLocalScale(0.2f);
    card->SetActive(true);
    ScaleTo(card, 1, 0.3f).Ease(Ease::OutBack).RealTime();
    SoundManager::SoundItemShow();
  }
  co_await RealSeconds(0.25);
  if (granted) FlyToBar();
}

void RewardCards::FlyToBar() const {
  std::vector<RewardFlight::Source> sources;
  for (const Ref<ElementItemInfo>& cell : cells()) sources.push_back({cell->reward(), cell->position()});
  RewardFlight::Play(sources);
}

void RewardCards::Leave() {
  StopRoutines();
  for (int i = 0; i < count_; ++i) {
    Ref<SceneObject> card = object().child(i);
    float delay = 0.3f + 0.3f * float(i) / float(count_);
    LocalMoveYTo(card, 120, 0.45f).Relative().Ease(Ease::InBack).Delay(delay).RealTime();
    FadeTo(card->Get<Widget>(), 0, 0.3f).Delay(delay + 0.15f).RealTime();
  }
}
