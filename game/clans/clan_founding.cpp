#include "game/clans/clan_founding.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/clans/clan_card.h"
#include "game/clans/clan_settings.h"
#include "game/clans/my_clan.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/client_config.h"
#include "game/net/event_name.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"

COMPONENT(ClanFounding)
COMPONENT(ButtonChooseAvatarClan)
COMPONENT(PopupClanCongratulation)

namespace {

constexpr int32_t kLevelToFound = 14;
constexpr int kShortestClanName = 3;

int Characters(const std::string& text) {
  return int(std::ranges::count_if(text, [](char each) { return (uint8_t(each) & 0xc0) != 0x80; }));
}

std::string NeedsLevel() {
  return Filled(ScriptLocalization::msg_unlock_by_level(), "level_number", std::to_string(kLevelToFound));
}
std::string NeedsCharacters() {
  return Filled(ScriptLocalization::notifi_pvp_character(), "number_character", std::to_string(kShortestClanName));
}

int32_t PriceOfClan() { return std::max(CachePvp::sCClientConfig().gemToCreateTeam, 0); }

}  // namespace

// ---- the start page

void ClanFounding::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadedSuggestClan, WhileEnabled(this), &ClanFounding::OnLoadedSuggestClan);
  // The server may change the price while the form is open.
  Messages::Listen(EventName::UIHome::SetTurnOnTeamSCClientConfig, WhileEnabled(this), &ClanFounding::ShowNeeds);
}

void ClanFounding::Reset() {
  ShowForm(false);
  inputName->SetValue("");
  lNoClanSuggest->SetActive(false);
  DeactiveListButtonChoose(0);
  bAcceptAvatarClan();
}

void ClanFounding::ShowNeeds() {
  lNeedLevel->SetText("- " + Filled(ScriptLocalization::pass_level(), "level", std::to_string(kLevelToFound)));
  std::string price = std::to_string(PriceOfClan());
  lNeedGem->SetText("- " + price + ' ' + ScriptLocalization::gem());
  lGemToFound->SetText(price);
}

void ClanFounding::OnLoadedSuggestClan(const SCClanSuggestion& reply) {
  lNoClanSuggest->SetActive(reply.clans.empty());
  Messages::Send(EventName::Clan::LoadedSuggestClanForList, reply.clans);
}

// ---- the form

void ClanFounding::ShowForm(bool shown) {
  first->SetActive(!shown);
  createClan->SetActive(shown);
  buttonFinish->SetActive(true);
  buttonFinishDeactive->SetActive(false);
}

void ClanFounding::bStart() {
  Get<ClanSettings>()->Take(nullptr);
  ShowForm(true);
}

void ClanFounding::bBackFinish() { ShowForm(false); }

void ClanFounding::bFinish() {
  SoundManager::PlayClickButton();
  if (Characters(inputName->value()) < kShortestClanName) return ShowRefusal(NeedsCharacters());
  if (CacheGame::GetMaxLevel3Difficult() <= kLevelToFound) return ShowRefusal(NeedsLevel());
  if (Gates::CanPay(Purse::Gem, PriceOfClan())) Start(Found());
}

Routine ClanFounding::Found() {
  using Reply = SCClanCreate;
  constexpr Refusal kRefusals[] = {
      {Reply::JOINED_CLAN, ScriptTerms::msg_you_had_in_clan},
      {Reply::LENGTH_NAME_INVALID, ScriptTerms::msg_name_invalid},
      {Reply::NOT_ENOUGHT_GEM, ScriptTerms::notifi_not_enough_gem,
       [] { PopupManagerPelar::Instance()->ShowQuestOpenIAPPopup(ResourceType::Gem); }},
      {Reply::NOT_ENOUGHT_LEVEL, ScriptTerms::msg_not_enough_level, [] { ShowRefusal(NeedsLevel()); }},
      {Reply::NAME_IS_EMPTY, ScriptTerms::msg_name_invalid, [] { ShowRefusal(NeedsCharacters()); }},
      kNoOther};
  ClanSettings::Rules rules = Get<ClanSettings>()->chosen();
  CSClanCreate request{.avatar = index,
                       .name = inputName->value(),
                       .type = rules.isPrivateTeamType ? ClanInfo::CLOSED : 0,
                       .requiredLevel = rules.levelRequired};
  auto found = [price = PriceOfClan()](const Reply& reply) {
    SaveTogether([&] { Purse::Add(Purse::Gem, -price, "CreateClan", "unknown"); });
    MyClan::Change(CachePvp::CLAN_MASTER, reply.info);
    if (reply.info && PopupManager::IsMenuScene())
      PopupManager::Instance()->ShowClanCongratulationPopup(reply.info->avatar, reply.info->name);
  };
  buttonFinish->SetActive(false);
  buttonFinishDeactive->SetActive(true);
  auto loading = ShowLoading();
  co_await Order(request, found, kRefusals);
  buttonFinish->SetActive(true);
  buttonFinishDeactive->SetActive(false);
}

// ---- emblems

void ClanFounding::DeactiveListButtonChoose(int32_t emblem) {
  index = emblem;
  for (int32_t i = 0; i < listButtonChooseAvatar->childCount(); ++i) {
    SceneObject& button = *listButtonChooseAvatar->child(i);
    button.Get<UISprite>()->SetPicture(i == emblem ? "ui_cell_chosen" : "ui_cell_owned");
    button.FindBelow("tick")->SetActive(i == emblem);
  }
}

void ClanFounding::bAcceptAvatarClan() {
  sAvatarClan->SetPicture(ClanCard::EmblemOf(index));
  bgChooseAvatar->SetActive(false);
}

void ButtonChooseAvatarClan::OnCreated() { emblem->SetPicture(ClanCard::EmblemOf(object().siblingIndex())); }

void ButtonChooseAvatarClan::bChooseAvatar() {
  SoundManager::PlayClickButton();
  PopupClan::Instance()->Get<ClanFounding>()->DeactiveListButtonChoose(object().siblingIndex());
}

// ---- the welcome

void PopupManager::ShowClanCongratulationPopup(int32_t index, const std::string& name) {
  Open<PopupClanCongratulation>("clan_congratulation")->Refresh(index, name);
}

void PopupClanCongratulation::Refresh(int32_t emblem, const std::string& name) {
  sAvatarClan->SetPicture(ClanCard::EmblemOf(emblem));
  lNameClan->SetText(Label::Literal(name));
  SoundManager::PlayGameWinPopup();
}

void PopupClanCongratulation::OnClickOK() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideClanCongratulationPopup();
}
