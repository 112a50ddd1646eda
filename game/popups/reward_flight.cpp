#include "game/popups/reward_flight.h"

#include <algorithm>

#include "engine/object/template.h"
#include "engine/time/tween.h"
#include "engine/ui/root.h"
#include "engine/ui/tweens.h"
#include "game/frame/sound_manager.h"
#include "game/popups/panel_coin_gem.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(RewardFlight)

constexpr float kStep = 206;  // from one counter to the next

// The home screen's bar has no room for energy, so that counter moves below the gems.
static void KeepOnScreen(SceneObject& counter) {
  constexpr float kHalfWidth = 97, kRowHeight = 56;
  Vec2 place = counter.localPosition();
  if (place.x > UIRoot::Size().x / 2 - kHalfWidth) counter.SetLocalPosition(place - Vec2{kStep, kRowHeight});
}

void RewardFlight::Play(const std::vector<Source>& sources) {
  Ref<PopupManagerPelar> manager = PopupManagerPelar::Instance();
  if (!manager) return;
  for (Purse::Currency currency : {Purse::Gold, Purse::Gem, Purse::Energy}) {
    std::vector<Source> own = sources;
    std::erase_if(own,
                  [&](const Source& each) { return each.reward.currency() != currency || each.reward.amount < 1; });
    if (own.empty()) continue;
    if (Ref<SceneObject> made = Instantiate("ui/reward_flight", &manager->object())) {
      Ref<RewardFlight> flight = made->Get<RewardFlight>();
      flight->Start(flight->Fly(currency, std::move(own)));
    }
  }
}

Routine RewardFlight::Fly(Purse::Currency currency, std::vector<Source> sources) {
  int64_t won = 0;
  for (const Source& source : sources) won += source.reward.amount;
  int64_t before = std::max<int64_t>(0, Purse::Total(currency) - won);
  won = Purse::Total(currency) - before;

  if (Ref<PanelCoinGem> bar = PanelCoinGem::Instance())
    purse->SetPosition(bar->PlaceOf(currency));
  else
    purse->object().SetLocalPosition({kStep * (float(currency) - 1), UIRoot::Size().y / 2 - 48});
  KeepOnScreen(purse->object());
  sign->SetPicture(sources[0].reward.Picture());
  total->SetText(GameContext::FormatNumber(before));
  purse->SetAlpha(0);
  FadeTo(purse, 1, 0.2f).RealTime();

  int64_t pieces = std::min<int64_t>(won, won < 1000 ? 8 : 14);
  for (int64_t piece = 1; piece <= pieces; ++piece) {
    Start(FlyOne(sources[size_t(piece) % sources.size()].place, int32_t(before + won * piece / pieces)));
    co_await RealSeconds(0.045);
  }
  co_await RealSeconds(1.5);
  co_await FadeTo(purse, 0, 0.3f).RealTime();
  object().Destroy();
}

// A piece jumps out to one side, then speeds to the counter, which shows this total when it arrives.
Routine RewardFlight::FlyOne(Vec2 from, int32_t shown) {
  Ref<SceneObject> piece = SceneObject::Make("piece", &object());
  Ref<UISprite> picture = piece->Add<UISprite>();
  picture->SetPicture(sign->picture());
  picture->SetSize({60, 60});
  picture->depth = 2;
  piece->SetPosition(from);
  Vec2 aside = Vec2{dice_.Share() * 2 - 1, dice_.Share() * 1.6f - 0.9f} * 1.3f;
  co_await MoveTo(piece, from + aside, 0.3f).Ease(Ease::OutCubic).RealTime();
  ScaleTo(piece, 0.65f, 0.45f).Ease(Ease::InQuad).RealTime();
  co_await MoveTo(piece, sign->position(), 0.45f).Ease(Ease::InCubic).RealTime();
  piece->Destroy();
  total->SetText(GameContext::FormatNumber(shown));
  sign->Get<TweenScale>()->Restart();
  SoundManager::SoundGetCoinSmall();
}
