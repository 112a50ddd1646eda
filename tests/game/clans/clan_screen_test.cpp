#include "game/clans/popup_clan.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/card.h"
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
    CachePvp::Code(code);
    server.Answer(SCMyClan{.info = Clan()});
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

TEST_F(ClanScreenTest, ARefusalTellsItsReasonAndTheScreenGoesOn) {
  using Text = ScriptLocalization;
  const std::pair<int32_t, std::string> reasons[] = {{10, Text::msg_clan_not_exist()},
                                                     {12, Text::msg_permission_error()},
                                                     {13, Text::msg_not_member_in_clan()},
                                                     {11, ""}};
  for (const auto& [status, reason] : reasons) {
    SCOPED_TRACE(status);
    OpenAs("m");
    server.Answer(SCClanKickMember{{.status = status}, "a0"});
    hand.Tap("item2/buttonReadmore");
    hand.Tap("item2/buttonKick");
    hand.Wait(0.3);
    hand.Tap("popupConfirm/yes");
    hand.Wait(0.4);
    EXPECT_EQ(Toast(), reason);
    EXPECT_EQ(CachePvp::clanInfo->totalMember, 62);
    EXPECT_FALSE(Shown("popupConfirm"));
  }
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
