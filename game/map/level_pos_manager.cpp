#include "game/map/level_pos_manager.h"

#include <cmath>

#include "engine/ui/scroll_view.h"
#include "game/frame/sound_manager.h"
#include "game/map/popup_select_lv_campaign.h"
#include "game/results/level_result.h"
#include "game/state/cache_game.h"

COMPONENT(LevelPosManager)
COMPONENT(LevelItemObj)

namespace {

constexpr int kWorld = GameContext::LEVELS_OF_WORLD;  // levels in a world; the last one has a boss

int HighestOpen() {
  return std::min(CacheGame::GetMaxLevel(CacheGame::GetDifficultCampaign()), GameContext::TOTAL_LEVEL);
}

// The way winds from side to side.
Vec2 PlaceOf(int level) { return {190 * std::sin(1.25f * float(level)), 210.f * float(level)}; }

}  // namespace

void LevelPosManager::OnFirstFrame() {
  int open = HighestOpen();
  int last = std::min((open - 1) / kWorld * kWorld + 2 * kWorld, GameContext::TOTAL_LEVEL);
  Ref<SceneObject> current;
  for (int level = 1; level <= last; ++level) {
    Ref<SceneObject> item = Instantiate(levelPrefab, levels);
    item->SetLocalPosition(PlaceOf(level));
    item->Get<LevelItemObj>()->SetLevel(level);
    if (level < last) Link(PlaceOf(level), PlaceOf(level + 1), level < open);
    if (level == open) current = item;
  }
  endNode->SetLocalPosition({0, PlaceOf(last + 1).y});
  Get<ScrollView>()->CenterOn(current);
}

void LevelPosManager::Link(Vec2 from, Vec2 to, bool flown) {
  Ref<SceneObject> way = Instantiate(flown ? flownWay : wayAhead, ways);
  way->SetLocalPosition((from + to) / 2);
  way->SetLocalAngle(AngleOf(to - from) + 90);
  way->Get<Widget>()->SetWidth(Distance(from, to));
}

void LevelItemObj::SetLevel(int32_t num) {
  numLevel = num;
  int open = HighestOpen();
  bool boss = num % kWorld == 0, locked = num > open;
  Get<UISprite>()->SetPicture(locked ? "pad_locked" : num == open ? "pad_now" : "level_blue");
  lNumLevel->SetText(std::to_string(num));
  if (num == open) lNumLevel->SetColour(Colour::Hex(0x2a1500)), lNumLevel->SetOutline(0);
  lNumLevel->object().SetActive(!locked && !boss);
  sBossObj->SetActive(boss);
  sLock->SetActive(locked && !boss);
  fxLevelWaiting->SetActive(num == open);
  parentStar->SetActive(num < open);
  PlayedLevel level{num, CacheGame::GetDifficultCampaign(), GameContext::LevelCampaignMode::Normal};
  const std::array earned = level.Stars();
  std::array pictures{sStar1, sStar2, sStar3};
  for (size_t i = 0; i < pictures.size(); ++i) {
    pictures[i]->SetPicture(earned[i] ? level.StarPicture() : "icon_blackstar_ingame");
  }
}

void LevelItemObj::OnClickLevelItem() {
  if (numLevel > HighestOpen()) return;
  SoundManager::PlayClickButton();
  PopupSelectLvCampaign::OpenFor(numLevel, GameContext::LevelCampaignMode::Normal);
}
