#include "game/map/level_item_obj.h"

#include "engine/ui/button.h"
#include "game/frame/sound_manager.h"
#include "game/map/difficulty.h"
#include "game/map/map_friends.h"
#include "game/map/popup_select_lv_campaign.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/hangar_value.h"
#include "game/state/sheets.h"

COMPONENT(LevelItemObj)
COMPONENT(LevelExtra)

// ---- a level

void LevelItemObj::OnCreated() { gameObjectAvatar1->Get<Button>()->onClick.Add(this, &LevelItemObj::OnClickAvatar); }

void LevelItemObj::SetLevel(int32_t num) {
  numLevel = num;
  object().SetName("level" + std::to_string(num));
  const Difficulty& difficulty = Difficulty::Chosen();
  int32_t highest = difficulty.HighestOpen();
  bool boss = num % GameContext::LEVELS_OF_WORLD == 0, open = num <= highest, current = num == highest;

  SetPad(boss ? "pad_boss" : current ? "pad_now" : open ? difficulty.pad : "pad_locked");
  Get<Button>()->SetEnabled(open);
  lNumLevel->object().SetActive(open && !boss);
  lNumLevel->SetText(std::to_string(num));
  lNumLevel->SetFontSize(current ? 60 : 44);
  lNumLevel->SetColour(Colour::Hex(current ? 0x2a1500 : 0xf2f7ff));
  lNumLevel->SetOutline(current ? 0 : 2);
  sLock->SetActive(!open && !boss);
  sBossObj->object().SetActive(boss);
  if (boss) ShowBoss();
  fxLevelWaiting->SetActive(current);
  parentStar->SetActive(open);
  difficulty.Level(num).ShowStars({sStar1, sStar2, sStar3});
  ShowFriends();
}

void LevelItemObj::ShowFriends() {
  listPlayer = MapFriends::At(numLevel);
  gameObjectAvatar1->SetActive(!listPlayer.empty());
  gameObjectAvatar2->SetActive(listPlayer.size() > 1);
  Vec2 place = gameObjectAvatar1->localPosition();  // towards the middle of the screen
  bool isAtTheRight = object().parent()->localPosition().x > 0;
  gameObjectAvatar1->SetLocalPosition({isAtTheRight ? -std::abs(place.x) : std::abs(place.x), place.y});
  auto withPicture = std::ranges::find_if(listPlayer, [](const auto& player) { return !player.facebookId.empty(); });
  sAvatar->ShowPlayer(withPicture == listPlayer.end() ? "" : withPicture->facebookId);
}

// The touch area, the glow and the stars follow the size of the pad.
void LevelItemObj::SetPad(const std::string& picture) {
  constexpr float kMargin = 17, kGlowPerRadius = 1 / 85.f;  // a pad's picture has an empty margin
  bgNode->SetPicture(picture);
  light->SetPicture(picture + "_light");
  float radius = bgNode->width() / 2 - kMargin;
  Get<Widget>()->SetSize(Vec2{2, 2} * radius);
  parentStar->SetLocalPosition({0, -radius});
  fxLevelWaiting->SetLocalScale(radius * kGlowPerRadius);
}

void LevelItemObj::ShowBoss() {
  const std::string& boss = bosses.at(size_t(CacheGame::WorldOf(numLevel) - 1));
  sBossObj->SetBoss(boss);
  lBossName->SetTerm("boss_name_" + boss);
}

void LevelItemObj::OnClickLevelItem() {
  SoundManager::PlayClickButton();
  PopupSelectLvCampaign::OpenFor(numLevel, GameContext::LevelCampaignMode::Normal);
}

void LevelItemObj::OnClickAvatar() {
  SoundManager::PlayClickButton();
  if (listPlayer.size() == 1)
    PopupManager::Instance()->ShowProfilePopup(listPlayer[0]);
  else
    MapFriends::Instance()->ShowFriends(listPlayer, numLevel);
}

// ---- an extra level

void LevelExtra::SetLevel(int32_t number) {
  level = number;
  object().SetName("extra" + std::to_string(level));
  bool open = level <= Difficulty::Chosen().HighestOpen();
  link->points = {{}, -object().localPosition()};
  link->colour = Colour::Hex(open ? 0xa868ff : 0x3a3468);
  pad->SetPicture(open ? "pad_extra" : "pad_extra_locked");
  sLock->SetActive(!open);
  sIconAircraft->object().SetActive(open);
  for (Ref<UISprite>& star : sStars) star->object().SetActive(open);
  if (!open) return;

  const auto& asked = ExtraLevelRequirementSheet::Get(level);
  sIconAircraft->SetPicture(HangarValue::AircraftIconSpriteName(asked.aircraft_index, asked.rank));
  PlayedLevel extra = Difficulty::Chosen().Level(level, GameContext::LevelCampaignMode::Extra);
  extra.ShowStars({sStars.at(0), sStars.at(1), sStars.at(2)});
}

void LevelExtra::OnClickLevelExtra() {
  SoundManager::PlayClickButton();
  if (!sLock->active()) PopupSelectLvCampaign::OpenFor(level, GameContext::LevelCampaignMode::Extra);
}
