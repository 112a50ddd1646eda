#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/craft_entry.h"

// The six skills of a craft, one for each rank; those above its rank are masked. A tap on any of them opens a bubble
// with its name and what it does.
class PanelSkillUIManager : public Behaviour {
 public:
  // Where a sprite is given, it gets the icon of the first skill too.
  void LoadSkills(CraftEntry shown, Ref<UISprite> sUpgradeIcon = {});

  void OnClickBtnSkillC() { ShowInfo(Rank::C); }
  void OnClickBtnSkillB() { ShowInfo(Rank::B); }
  void OnClickBtnSkillA() { ShowInfo(Rank::A); }
  void OnClickBtnSkillS() { ShowInfo(Rank::S); }
  void OnClickBtnSkillSS() { ShowInfo(Rank::SS); }
  void OnClickBtnSkillSSS() { ShowInfo(Rank::SSS); }
  void ClosePopup() { panelSkillInfo->SetActive(false); }

  void OnDisabled() override { ClosePopup(); }

 private:
  void ShowInfo(Rank rank);

  CraftEntry craft;
  std::vector<Ref<UISprite>> skillSprites;   // from C to SSS
  std::vector<Ref<SceneObject>> skillMasks;  // likewise
  Ref<SceneObject> panelSkillInfo, circleAround;
  Ref<UISprite> sActiveIcon;  // the tapped icon, above its mask
  Ref<Label> lSkillName, lRankInfo, lDes;

  FIELDS(skillSprites, skillMasks, panelSkillInfo, circleAround, sActiveIcon, lSkillName, lRankInfo, lDes)
  OPERATIONS(OnClickBtnSkillC, OnClickBtnSkillB, OnClickBtnSkillA, OnClickBtnSkillS, OnClickBtnSkillSS,
             OnClickBtnSkillSSS, ClosePopup)
};
