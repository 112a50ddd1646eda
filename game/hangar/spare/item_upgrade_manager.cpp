#include "game/hangar/spare/item_upgrade_manager.h"

#include <algorithm>
#include <optional>

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/hangar_panels.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/rewards/quests/quest_achi_manager.h"
#include "game/state/cache_game.h"
#include "game/state/config_tables.h"
#include "game/state/save_together.h"

COMPONENT(UpgradeLine)
COMPONENT(ItemUpgradeManager)
COMPONENT(MessGlowButtonUpgrade)

namespace {

// Where the player stands with one upgrade.
struct UpgradeState {
  int32_t level, total;
  std::optional<int32_t> price;  // of the next level

  UpgradeState(const std::string& item, const std::string& kind) {
    const ShopUpgradeConfig& row = ShopUpgradeConfig::Get(item + kind + GameContext::PRICE);
    level = CacheGame::GetCurrentLvShopUpgrade(item, kind);
    total = int32_t(row.totalLevel);
    if (level < total) price = int32_t(row.list_PriceValue.at(size_t(level + 1)));
  }
};

}  // namespace

void UpgradeLine::Show() {
  UpgradeState state(item, kind);
  lLevel->SetText("LV." + std::to_string(state.level));
  ShowLengthLevel(state.level, state.total);
  sBtnBuy->object().SetActive(state.price.has_value());
  if (state.price) ShowPriceInButton(*state.price);
}

// The dots show the block of ten levels that the line is in; the last block may be shorter.
void UpgradeLine::ShowLengthLevel(int32_t level, int32_t total) {
  int32_t before = std::max(level - 1, 0) / 10 * 10;
  for (int i = 0; i < dots->childCount(); ++i) {
    dots->child(i)->SetActive(before + i < total);
    dots->child(i)->Get<UISprite>()->SetPicture(before + i < level ? nameDotShow : nameDotHide);
  }
}

void UpgradeLine::ShowPriceInButton(int32_t price) {
  bool enough = Purse::Total(Purse::Gold) >= price;
  lPrice->SetText(GameContext::FormatNumber(price));
  lPrice->SetColour(Colour::Hex(enough ? 0x2a1500 : 0x7586b8));
  affordable->SetActive(enough);
  sBtnBuy->SetPicture(enough ? PanelCraftLevel::BUTTON_UPGRADE_ENABLE_SPRITE
                             : PanelCraftLevel::BUTTON_UPGRADE_DISABLE_SPRITE);
}

void ItemUpgradeManager::ShowStartInfo() {
  for (Ref<UpgradeLine>& line : object().GetAll<UpgradeLine>(true)) line->Show();
}

void ItemUpgradeManager::ClickButtonBuy(const std::string& item, const std::string& kind) {
  UpgradeState state(item, kind);
  if (!PopupManagerPelar::Instance()->readyShowNotifi() || !state.price) return;
  SoundManager::PlayClickButton();
  if (Purse::Total(Purse::Gold) < *state.price) return;
  SaveTogether([&] {
    CacheGame::SetCurrentLvShopUpgrade(item, kind, state.level + 1);
    CacheGame::Count(GameContext::TypeItemAchievements::GetUpgrade);
    Purse::Add(Purse::Gold, -*state.price, "unknown", "unknown");
  });
  std::string level = std::to_string(state.level + 1);
  ShowSuccess(kind + ' ' + Filled(ScriptLocalization::notifi_shop_upgraded(), "level_number", level), 1);
  ShowStartInfo();
  Quest_Achi_Manager::ShowGlowCompleteQuest();
}

void ItemUpgradeManager::ShowToolTip(Ref<SceneObject> group) {
  objToolTip->SetParent(group, false);
  objToolTip->SetActive(true);
}

void MessGlowButtonUpgrade::OnEnabled() {
  Messages::Listen(EventName::GlowBtnUpgradeEvent, WhileEnabled(this),
                   [this](bool showGlow) { glowInButton->SetActive(showGlow); });
}
