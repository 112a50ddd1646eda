#include "game/map/star_chest_manager.h"

#include "engine/object/messages.h"
#include "engine/ui/tweens.h"
#include "game/frame/sound_manager.h"
#include "game/locale/language_change.h"
#include "game/locale/script_localization.h"
#include "game/map/map_messages.h"
#include "game/popups/level_gate.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(StarChestButton)
COMPONENT(StarChestManager)

static std::string StarsOutOfRequired(const StarChest& chest) {
  return std::to_string(chest.CountStars()) + "/" + std::to_string(chest.RequiredStars());
}

void StarChestButton::Show(StarChest chest) {
  chest_ = chest;
  int32_t stars = chest.CountStars();
  bool ready = chest.IsReady(stars);
  sChest->SetPicture(chest.Picture(stars));
  lRequireStars->SetText(chest.IsExtra() ? StarsOutOfRequired(chest) : std::to_string(chest.RequiredStars()));
  tickSprite->SetActive(chest.IsClaimed());
  shine->SetActive(ready);
  Ref<TweenScale> pulse = sChest->Get<TweenScale>();
  pulse->Restart();
  pulse->SetEnabled(ready);
}

void StarChestButton::OnClickBtnChest() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  if (chest_.IsExtra())
    popups.ShowStarChestPopupExtra(chest_.world, chest_.CountStars(), chest_.StarPicture(), sChest->spriteName());
  else
    popups.ShowStarChestPopup(chest_.world, chest_.index, chest_.CountStars(), chest_.StarPicture(),
                              sChest->spriteName());
}

void StarChestManager::OnCreated() {
  if (!LevelGate{3}.IsOpen()) return object().SetActive(false);
  Messages::Listen(EventName::OnChangeSelectLevelWorld, this, &StarChestManager::ShowWorld);
  Messages::Listen(EventName::OnClaimStarChestReward, this, [this](int32_t) { ShowWorld(currentWorld); });
  Messages::Listen(EventName::OnClaimStarChestRewardExtra, this, [this] { ShowWorld(currentWorld); });
  Messages::Listen(EventName::OnLanguageChange, this, [this] { ShowWorld(currentWorld); });
}

void StarChestManager::ShowWorld(int32_t world) {
  currentWorld = world;
  StarChest last{world, 3};
  lWorld->SetText(ScriptLocalization::world() + " " + std::to_string(world));
  lLevelNumber->SetText(ScriptLocalization::level() + " " + last.Levels());
  lTotalStars->SetText(StarsOutOfRequired(last));
  sStar->SetPicture(last.StarPicture());
  sProgress->SetFill(float(last.CountStars()) / float(last.RequiredStars()));
  for (int32_t index = 1; Ref<StarChestButton> chest : chests) chest->Show({world, index++});
}
