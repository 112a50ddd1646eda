#include "game/clan_war/popup_armory.h"

#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "game/clan_war/war_tables.h"
#include "game/frame/sound_manager.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupArmory)

enum ArmoryTab { kRunes, kContributors, kWarResult };

void PopupArmory::OnEnabled() {
  Messages::Listen(EventName::ClanWar::ClanwarGetRune, WhileEnabled(this), &PopupArmory::OnClanwarGetRune);
  RefreshInfoRune();
  tabs->Reset();
  ShowTab(kRunes);
}

void PopupArmory::RefreshInfoRune() {
  for (size_t i = 0; i < runes.size(); ++i) {
    const RuneRow& rune = RuneRow::All()[i];
    const ClanWarRuneConfig* config = CurrentClanWar().dictionaryClanWarRuneConfig(rune.name);
    runes[i]->FindPart<UISprite>("picture")->SetPicture(rune.ItemPicture());
    runes[i]->FindPart<Label>("name")->SetTerm(rune.title);
    runes[i]->FindPart<Label>("words")->SetText(config ? rune.Describe(config->value, "[ecae4d]", "[-]") : "");
  }
}

void PopupArmory::OnClanwarGetRune(const SCClanWarGetRunes& reply) {
  for (const ClanWarRuneInfo& info : reply.runes) {
    const RuneRow* rune = RuneRow::Of(info.name);
    if (rune)
      runes[size_t(rune - RuneRow::All().data())]->FindPart<Label>("count")->SetText(std::to_string(info.amount));
  }
}

void PopupArmory::ShowTab(int32_t tab) {
  if (!tabs->Select(tab)) return;
  lWardayHasntComeYet->SetActive(false);
  load_.Stop();
  load_ = Start(Load());
}

// The answers about runes and contributors reach those who show them by the event bus.
Routine PopupArmory::Load() {
  for (;; co_await NextLogin()) {
    auto mark = ShowLoading(loading);
    if (tabs->tab() == kRunes) {
      co_await Ask<SCClanWarGetRunes>(CSClanWarGetRunes{});
    } else if (tabs->tab() == kContributors) {
      co_await Ask<SCClanWarGetContributor>(CSClanWarGetContributor{});
    } else {
      const ClanWarInfo& war = CurrentClanWar();
      auto reply = co_await AskForWarClan({.clanId = CachePvp::clanId,
                                           .seasonId = war.seasonId,
                                           .weekId = war.weekId,
                                           .weekIndex = war.weekIndex,
                                           .weekFightId = war.weekFightId,
                                           .teamId = war.teamId});
      if (!reply || reply->status != reply->SUCCESS) continue;
      lWardayHasntComeYet->SetActive(reply->members.empty());
      results->InitTableView(reply->members);
    }
  }
}

void PopupArmory::bBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideArmoryPopup();
}
