#include "engine/locale/texts.h"
#include "engine/ui/text_input.h"
#include "game/clans/popup_clan.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/social_messages.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/card.h"
#include "game/state/purse.h"
#include "tests/scripted_server.h"

namespace {

// The clan screen with a scripted server. The clan has the master "m", the vice master "v", and the members "a" to "z".
class ClanScreenTest : public OnlinePlay {
 protected:
  static ClanInfo Clan() {
    auto member = [](std::string code, int32_t role) {
      return Mp::Pvp::Player{.code = code, .name = "Player " + code, .playerClan = PlayerClan{.type = role}};
    };
    ClanInfo clan{.id = 5, .name = "[ff0000]", .size = 70, .master = member("m", 2), .viceMaster = {member("v", 1)}};
    for (int i = 0; i < 60; ++i)
      clan.members.push_back(member(std::string(1, char('a' + i / 10)) + char('0' + i % 10), 0));
    clan.totalMember = 62;
    return clan;
  }
  void OpenAs(const std::string& code) {
    Open("Popups");
    GoOnline();
    CacheGame::SetMaxLevel("Normal", 20);
    Purse::Add(Purse::Gem, 100, "", "");
    CachePvp::Code(code);
    server.Answer(code.empty() ? SCMyClan() : SCMyClan{.info = Clan()});
    server.Answer(SCClanSuggestion{.clans = {Clan()}});
    server.Answer(SCMyClanInvitation{.clans = {Clan()}});
    server.Answer(SCPlayerInfo{.player = Mp::Pvp::Player{.code = "b"}});
    PopupManager::Instance()->ShowClanPopup();
    hand.Wait(0.3);
    hand.Tap("sBtnMyClan");
    hand.Wait(0.3);
  }
  static Ref<SceneObject> Part(const std::string& name) {
    return PopupManager::Instance()->FindPopup("clan")->FindBelow(name);
  }
  static bool Shown(const std::string& name) {
    Ref<SceneObject> part = Part(name);
    return part && part->activeInTree();
  }
  static std::string Toast() {
    std::vector<Ref<NotificationText>> toasts = Scenes::FindAll<NotificationText>();
    return toasts.empty() ? "" : toasts.back()->object().FindPart<Label>("words")->text();
  }
};

TEST_F(ClanScreenTest, ARowOffersWhatTheRoleAllows) {
  const struct {
    const char *viewer, *row, *buttons;
  } cases[] = {{"m", "item0", ""},
               {"m", "item1", "buttonUpToMaster buttonDownToMember buttonKick "},
               {"m", "item2", "buttonUpToMaster buttonUpToVice buttonKick "},
               {"v", "item0", ""},
               {"v", "item1", ""},
               {"v", "item2", "buttonKick "},
               {"a0", "item3", ""}};
  for (const auto& each : cases) {
    SCOPED_TRACE(std::string(each.viewer) + " sees " + each.row);
    OpenAs(each.viewer);
    Ref<SceneObject> row = Part("scrollMyClan")->FindBelow(each.row);
    EXPECT_EQ(row->FindBelow("buttonReadmore")->active(), *each.buttons != 0);
    if (*each.buttons) hand.Tap(std::string(each.row) + "/buttonReadmore");
    std::string buttons;
    for (const char* button : {"buttonUpToMaster", "buttonUpToVice", "buttonDownToMember", "buttonKick"})
      buttons += row->FindBelow(button)->activeInTree() ? std::string(button) + ' ' : "";
    EXPECT_EQ(buttons, each.buttons);
  }
  EXPECT_EQ(Part("card")->FindPart<Label>("lName")->text(), Label::Literal("[ff0000]"));
}

// What the player does, with the request that it ends in, and the text for each status of a refusal.
struct Deed {
  const char *event, *viewer;      // the code of a member, or "" without a clan
  std::vector<std::string> steps;  // what is tapped, or "field=text"
  std::vector<std::pair<int32_t, const char*>> refusals;
};

using Terms = ScriptTerms;
const Deed kDeeds[] = {
    {"clan_grant_vice_master",
     "m",
     {"item2/buttonReadmore", "item2/buttonUpToVice", "popupConfirm/yes"},
     {{1, Terms::error}}},
    {"clan_revoke_vice_master",
     "m",
     {"item1/buttonReadmore", "item1/buttonDownToMember", "popupConfirm/yes"},
     {{1, ""}}},
    {"clan_grant_master", "m", {"item2/buttonReadmore", "item2/buttonUpToMaster", "popupConfirm/yes"}, {{1, ""}}},
    {"clan_kick_member",
     "m",
     {"item2/buttonReadmore", "item2/buttonKick", "popupConfirm/yes"},
     {{10, Terms::msg_clan_not_exist},
      {11, ""},
      {12, Terms::msg_permission_error},
      {13, Terms::msg_not_member_in_clan}}},
    {"clan_leave",
     "a0",
     {"quit", "popupConfirm/yes"},
     {{10, Terms::msg_clan_not_exist}, {13, Terms::msg_you_not_member_in_clan}, {16, Terms::msg_need_set_to_master}}},
    {"clan_edit",
     "m",
     {"gear", "levelRight", "sBtnWorld", "confirmSaveChange/yes"},
     {{10, Terms::msg_clan_not_exist}, {14, Terms::msg_permission_error}}},
    {"clan_invitation",
     "m",
     {"buttonInviteMember", "inputFindMember=20000004", "buttonFindInviteMember", "buttonSendInviteMember"},
     {{2, Terms::msg_you_had_in_clan},
      {4, Terms::msg_player_was_member_your_clan},
      {5, Terms::msg_player_joined_other_clan},
      {7, Terms::msg_player_not_exist},
      {10, ""},
      {11, Terms::msg_clan_have_full_member},
      {12, Terms::msg_permission_error}}},
    {"clan_create",
     "",
     {"buttonStart", "inputName=Vega", "buttonFinish"},
     {{2, Terms::msg_you_had_in_clan}, {6, Terms::msg_name_invalid}}},
    {"clan_join_request",
     "",
     {"scrollClanNear/item0", "buttonJoinClanInfo/join"},
     {{3, Terms::msg_you_had_in_clan},
      {4, Terms::msg_you_had_requested},
      {10, Terms::msg_clan_not_exist},
      {11, Terms::msg_clan_have_full_member},
      {20, Terms::msg_not_enough_level}}},
    {"clan_invitation_accept",
     "",
     {"buttonInviteClan", "scrollInvite/item0/view"},
     {{2, Terms::msg_invitation_not_exist},
      {3, Terms::msg_clan_not_exist},
      {4, Terms::msg_clan_have_full_member},
      {5, Terms::msg_you_had_in_clan}}},
};

TEST_F(ClanScreenTest, ARefusalOrALostLineTellsItsReasonAndChangesNothing) {
  constexpr int32_t kLostLine = -1;
  for (const Deed& deed : kDeeds) {
    auto cases = deed.refusals;
    cases.emplace_back(kLostLine, Terms::notifi_pvp_disconnect_server);
    for (const auto& [status, reason] : cases) {
      SCOPED_TRACE(deed.event + (' ' + std::to_string(status)));
      OpenAs(deed.viewer);
      int32_t role = CachePvp::TypeMemberClan;
      int64_t gems = Purse::Total(Purse::Gem);
      server.Answer(deed.event, "{\"status\": " + std::to_string(status) + "}");
      if (status == kLostLine) server.Ignore(deed.event);
      server.TakeEvents();
      for (const std::string& step : deed.steps) {
        size_t sign = step.find('=');
        if (sign == step.npos)
          hand.Tap(step);
        else
          Part(step.substr(0, sign))->Get<TextInput>()->SetValue(step.substr(sign + 1));
        hand.Wait(0.4);
      }
      EXPECT_EQ(server.Take(deed.event).size(), 1u);
      if (status == kLostLine) {
        server.isDown = true;
        server.Drop();
        hand.Wait(0.5);
      }
      EXPECT_EQ(Toast(), *reason ? Texts::Get(reason) : "");
      EXPECT_FALSE(Scenes::Find("waitingForServer"));
      EXPECT_EQ(CachePvp::TypeMemberClan, role);
      EXPECT_EQ(CachePvp::clanInfo ? CachePvp::clanInfo->totalMember : 62, 62);
      EXPECT_EQ(Purse::Total(Purse::Gem), gems);
      server.isDown = false;
    }
  }
}

TEST_F(ClanScreenTest, ARankingThatComesWhileAnotherTabIsOpenIsShownLater) {
  OpenAs("m");
  server.Ignore("clan_list_top_world");
  server.TakeEvents();
  hand.Tap("sBtnWorld");
  hand.Wait(0.3);
  hand.Tap("sBtnChat");
  hand.Wait(0.3);
  server.Push(SCClanListTopWorld{.clans = {Clan()}});
  hand.Wait(0.3);
  hand.Tap("sBtnWorld");
  hand.Wait(0.3);
  EXPECT_TRUE(Part("scrollWorld")->FindBelow("item0"));
  EXPECT_EQ(server.Take("clan_list_top_world").size(), 1u);
}

TEST_F(ClanScreenTest, AChestClaimedBeforeItsContentIsKnownOpensWithTheAnswer) {
  OpenAs("m");
  server.Answer(SCTournamentInfo{.endTournament = true, .canReward = true, .clanInfo = Clan()});
  server.Ignore("clan_tournament_claim");
  PopupManager::Instance()->ShowGloryChestPopup();
  hand.Wait(0.4);
  hand.Tap("glory_chest/buttonClaim");
  hand.Wait(0.2);
  EXPECT_FALSE(PopupManager::Instance()->IsClaimPopupActive());
  server.Push(SCTournamentClaim{.chest = Chest{.name = "gold", .glory = 100, .gold = 5000, .gem = 10}});
  hand.Wait(0.4);
  EXPECT_TRUE(PopupManager::Instance()->IsClaimPopupActive());
  auto claims = server.Take("clan_tournament_claim");
  EXPECT_EQ(std::ranges::count_if(claims, [](const Json& claim) { return claim["reward"] == Json(true); }), 1);
}

TEST_F(ClanScreenTest, ALostLineEndsEveryWait) {
  OpenAs("m");
  server.Ignore("clan_kick_member");
  hand.Tap("item2/buttonReadmore");
  hand.Tap("item2/buttonKick");
  hand.Wait(0.3);
  hand.Tap("popupConfirm/yes");
  hand.Wait(0.5);
  server.isDown = true;
  server.Drop();
  hand.Wait(0.5);
  EXPECT_EQ(Toast(), ScriptLocalization::notifi_pvp_disconnect_server());
  EXPECT_FALSE(Scenes::Find("waitingForServer"));
  EXPECT_FALSE(Shown("fxLoading"));
  server.isDown = false;
  server.TakeEvents();
  ASSERT_TRUE(hand.WaitUntil([&] { return !server.Take("my_clan").empty(); }, 20)) << "an open screen asks again";
}

TEST_F(ClanScreenTest, CardsMoveWithoutAScreenAndNeverBelowZero) {
  Open("Popups");
  GoOnline();
  const Card& card = *Card::OfMail(38);
  server.Push(SCDonateCardQueue{.cardType = 38, .cardAmount = 3, .realTime = true});
  server.Push(SCDonateCardQueue{.cardType = 38, .cardAmount = -2, .realTime = true});
  server.Push(SCDonateCardQueue{.cardType = 15, .cardAmount = 2, .realTime = true});
  hand.Wait(0.1);
  EXPECT_EQ(card.Count(), 3);
  for (int left : {2, 1, 0, 0}) {
    server.Push(SCDonate{.planeId = 38, .medal = 77});
    hand.Wait(0.1);
    EXPECT_EQ(card.Count(), left);
  }
  EXPECT_EQ(CachePvp::Medal(), 77);
  server.Push(SCDonate{{.status = 4}, "", 38, 5});
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::Medal(), 77);
}

}  // namespace
