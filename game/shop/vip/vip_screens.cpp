/*
 * Shows the player's VIP level and points in a popup with a page for each level, in a
 * congratulation and in a strip in the shop. Level and points are read from CachePvp at each
 * drawing, and change messages cause the next one. PopupVip itself keeps only the page it shows,
 * counted from 0, while levels count from 1.
 */
#include "game/shop/vip/vip_screens.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/vip/vip_benefits.h"
#include "game/state/cache_pvp.h"
#include "game/state/vip_bonus_value.h"

COMPONENT(PopupVip)
COMPONENT(PopupVipInfo)
COMPONENT(PopupVipCongratulation)
COMPONENT(VipAnnouncer)
COMPONENT(PanelVipInShop)

namespace {

constexpr int32_t kHighestVip = int32_t(VipBonusValue::listTarget.size());

// Level 1 is entry 0. A level above the highest gets the last target, so the strip may ask for
// level + 1 at the top. Level 0 isn't allowed, since -1 would become a huge index.
int32_t PointsForLevel(int32_t level) { return VipBonusValue::listTarget[size_t(std::min(level, kHighestVip) - 1)]; }
// The pictures count from 0, so level 1 has Icon__VIP_0.
std::string BadgeOfLevel(int32_t level) { return "Icon__VIP_" + std::to_string(level - 1); }
std::string VipName(int32_t level) { return Filled(ScriptLocalization::vip_key(), "number", std::to_string(level)); }
std::string Highlighted(int32_t number) { return "[ffff00]" + std::to_string(number) + "[-]"; }

void ShowPoints(UISprite& bar, Label& label, int32_t target) {
  int32_t points = CachePvp::myVipPoint();
  // Points beyond the target leave the bar full, while the label tells the true numbers, such as
  // 120/100.
  bar.SetFill(std::clamp(float(points) / float(target), 0.f, 1.f));
  label.SetText(std::to_string(points) + '/' + std::to_string(target));
}

}  // namespace

// ---- the levels

void PopupManager::ShowVipPopup(bool openFromHome) {
  // Set before the popup is shown. The back key reads it later to tell whether the popup lies over
  // the shop or under it.
  PopupVip::OpenFromHome = openFromHome;
  Show("vip");
}

void PopupVip::OnEnabled() {
  Messages::Listen(EventName::ChangeProperties::ChangeVip, WhileEnabled(this), &PopupVip::ShowNextLevel);
  ShowNextLevel();
}

void PopupVip::ShowNextLevel() {
  int32_t level = CachePvp::myVip();
  lCurrentVip->SetText(VipName(level));
  // The level counts from 1 and the page from 0, so the same number means the next level: at level
  // 3 the popup opens on level 4. At the highest level the limit in ShowInfo keeps it on the last
  // page.
  ShowInfo(level);
}

void PopupVip::ShowInfo(int32_t vip) {
  // Also stops the arrow buttons at both ends, and keeps currentVip + 1 a valid level for the
  // targets and benefits.
  currentVip = std::clamp(vip, 0, kHighestVip - 1);
  std::string level = std::to_string(currentVip + 1);
  lVipBenefit->SetText(Filled(ScriptLocalization::popup_vip_benefit(), "level_vip", level));
  lProgress->SetText(Filled(ScriptLocalization::popup_vip_progress(), "level_vip", level));
  sVipIcon->SetPicture(BadgeOfLevel(currentVip + 1));
  buttonLeft->SetActive(currentVip > 0);
  buttonRight->SetActive(currentVip < kHighestVip - 1);
  ShowProgress();
  ShowBenefits();
}

void PopupVip::ShowProgress() {
  int32_t own = CachePvp::myVip(), shown = currentVip + 1;
  // At the highest level every page shows the highest target; before that, each page shows its
  // own.
  int32_t target = PointsForLevel(own == kHighestVip ? own : shown);
  ShowPoints(*sProgressBackground, *lProgressValue, target);
  // Hidden for a level already reached, where the difference worked out below could be zero or
  // negative.
  lListNeed->object().SetActive(own < shown);
  std::string need = ScriptLocalization::popup_vip_need_more_points();
  need = Filled(need, "vip_points", Highlighted(target - CachePvp::myVipPoint()));
  lListNeed->SetText(Filled(need, "level_vip", Highlighted(shown)));
}

void PopupVip::ShowBenefits() {
  int32_t shown = currentVip + 1;
  std::vector<std::string> lines;
  // A level's keys are only its additions, so from level 2 on the list begins with a line that
  // refers to the level below.
  if (shown > 1) {
    lines.push_back(Filled(ScriptLocalization::popup_vip_features(), "level_vip", std::to_string(shown - 1)));
  }
  for (const std::string& key : RewardPopupVip::OfLevel(shown).types) lines.push_back(VipSystemDescription(key));
  lines.push_back(VipSystemDescription("ICON") + ' ' + VipName(shown));

  bool reached = CachePvp::myVip() >= shown;
  // Three benefits make up to five lines, with the one for the level below and the closing badge
  // line. Spare rows are hidden, and lines beyond the last row are left out. Both lists of widgets
  // are walked with one index and must match in length.
  for (size_t row = 0; row < lListBenefit.size(); ++row) {
    lListBenefit[row]->object().SetActive(row < lines.size());
    sListBenefit[row]->object().SetActive(row < lines.size());
    sListBenefit[row]->SetPicture(reached ? "VIP__check" : "VIP_dotlist");
    if (row < lines.size()) lListBenefit[row]->SetText(lines[row]);
  }
}

void PopupVip::OnClickBtnLeft() {
  SoundManager::PlayClickButton();
  ShowInfo(currentVip - 1);
}

void PopupVip::OnClickBtnRight() {
  SoundManager::PlayClickButton();
  ShowInfo(currentVip + 1);
}

void PopupVip::OnClickBtnInfo() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->ShowVipInfo();
}

void PopupVip::OnClickBtnClose() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideVipPopup();
}

void PopupVipInfo::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideVipInfo();
}

// ---- a new level

void VipAnnouncer::OnCreated() {
  CachePvp::myVip();  // the first reading of a run is what later ones are compared with
  Messages::Listen(EventName::ChangeProperties::ChangeVip, this, [this] { Start(Announce()); });
}

Routine VipAnnouncer::Announce() {
  // Scene and level are read after the wait, so they are those of the moment when the popup would
  // open. A change that falls within a level of the game isn't announced later.
  co_await RealSeconds(2);
  const std::string& scene = Scenes::ActiveName();
  bool outsideLevels = scene == "InitScene" || scene == "Home" || scene == "SelectLevel";
  if (outsideLevels && CachePvp::myVip() > 0) PopupManager::Instance()->ShowCongratulationVip();
}

void PopupManager::ShowCongratulationVip() {
  if (auto popup = Open<PopupVipCongratulation>("congratulation_vip")) popup->Refresh();
}

void PopupVipCongratulation::Refresh() {
  // Expects at least level 1, which Announce checks, because there is no badge for level 0.
  int32_t level = CachePvp::myVip();
  lMessage->SetText(Filled(ScriptLocalization::msg_congratulation_vip(), "total_vip", std::to_string(level)));
  lRank->SetText("VIP " + std::to_string(level));
  sRank->SetPicture(BadgeOfLevel(level));
}

void PopupVipCongratulation::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideCongratulationVip();
}

// ---- the strip in the shop

void PanelVipInShop::OnEnabled() {
  // Listens for points rather than levels, since the bar moves between two levels as well.
  Messages::Listen(EventName::ChangeProperties::ChangeVipPoint, WhileEnabled(this), &PanelVipInShop::Refresh);
  Refresh();
}

void PanelVipInShop::Refresh() {
  int32_t level = CachePvp::myVip();
  lNotVip->object().SetActive(level == 0);
  lMorePoints->object().SetActive(level > 0);
  progress->SetActive(level > 0);
  sVipIcon->SetPicture(level > 0 ? BadgeOfLevel(level) : "btn_VIP");

  std::string invitation = ScriptLocalization::purchaseToGetVip();
  // Colours the first "VIP", three characters long; a translation without it stays plain.
  if (size_t at = invitation.find("VIP"); at != invitation.npos) invitation.replace(at, 3, "[FFFF00]VIP[-]");
  lNotVip->SetText(invitation);

  // At level 4 this is the target of level 5. At the highest level it stays the last target, and
  // the text below says that the top is reached.
  int32_t target = PointsForLevel(level + 1);
  ShowPoints(*sProgressBar, *lProgressBar, target);
  std::string more = ScriptLocalization::msg_more_point_to_vip();
  more = Filled(more, "point_number", Highlighted(target - CachePvp::myVipPoint()));
  lMorePoints->SetText(level < kHighestVip ? Filled(more, "vip_number", Highlighted(level + 1))
                                           : ScriptLocalization::msg_reach_max_vip());
}

void PanelVipInShop::OnClickBtnInfo() {
  SoundManager::PlayClickButton();
  // Marks the popup as opened from the shop, so the back key closes it before the shop.
  PopupManager::Instance()->ShowVipPopup(false);
}
