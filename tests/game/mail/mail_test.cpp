/*
 * Plays the mailbox from the home scene, with a test server at the other end. Most tests store
 * mails or have the server send them, open the popup, press buttons in its rows, and compare the
 * stored mails, the purse and the open popups with what is expected. A gift passes through two
 * steps, the mail's button and then the claim popup, and several tests look at the state between
 * them. Rows are found by the index of their mail, because the list places its row objects by
 * itself.
 */
#include "engine/device/device.h"
#include "engine/object/messages.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "game/locale/script_localization.h"
#include "game/mail/data_json_mail.h"
#include "game/mail/mail_list.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"
#include "tests/game/home/home_play.h"

namespace {

constexpr int32_t kGold = 300;

class MailTest : public HomePlay {
 protected:
  // The default mail can be claimed and carries 300 gold. It has a link as well, so a test can
  // turn it into another kind by changing the action alone.
  static Mail Gift(const std::string& id, int32_t action = Mail::ACTION_CLAIM) {
    Mail mail;
    mail.id = id;
    mail.message = "Hello";
    mail.url = "https://example.com/news";
    mail.action = action;
    mail.eventTime = 1'700'000'000'000;
    mail.items = {{Mail::ITEM_GOLD, kGold}};
    return mail;
  }
  // Replaces the whole stored mailbox; nothing of an earlier case remains.
  static void Keep(std::vector<Mail> mails) {
    SaveTogether([&] { DataJsonMail{std::move(mails)}.Store(); });
  }
  void OpenMailbox() {
    GoHome();
    run().ShowMailPopup();
    hand.Wait(0.4);
  }
  std::vector<Mail> Stored() { return DataJsonMail::Stored().listTormekMail; }
  Ref<InfiniteListPopupMail> list() { return run().FindPopup("mail")->GetInChildren<InfiniteListPopupMail>(); }
  Ref<InfiniteItemPopupMail> RowAt(int index) {
    for (Ref<InfiniteItemPopupMail>& row : list()->object().GetAll<InfiniteItemPopupMail>()) {
      // The order of the row objects says nothing about which mail they show, so the index is
      // compared. A mail without a row yields an empty reference, which TapIn does not check: the
      // mail has to be in view or near it.
      if (row->itemDataIndex == index) return row;
    }
    return {};
  }
  void TapIn(int index, const char* part) {
    RowAt(index)->object().FindBelow(part)->Get<Button>()->Click();
    hand.Wait(0.3);
  }
  // Takes all that waits in the claim popup.
  void ConfirmClaims() {
    // Does nothing when no claim waits, so tests can call it whether or not they expect one. The
    // limit of three ends the loop if a popup refuses to close.
    for (int i = 0; i < 3 && run().IsClaimPopupActive(); ++i) {
      hand.Tap("claim/confirm");
      hand.Wait(4);
    }
  }
  int32_t Gold() { return Purse::Total(Purse::Gold); }
};

TEST_F(MailTest, EachActionHasItsButtonAndEffect) {
  server.Ignore("clan_info");
  const struct {
    int32_t action;
    const char* button;  // none: an empty text
    std::string popups, request;
    // Members left out are zero or empty: no gold, and an action that stays as it was. Gold above
    // 0 also means that the mail must be marked as claimed.
    int32_t gold, actionAfter;
  } cases[] = {{Mail::ACTION_NOTHING, "", "mail"},
               {Mail::ACTION_GO_URL, "View", "mail"},
               {Mail::ACTION_GO_SHOP, "Shop", "POPUP_SHOP mail claim", "", kGold},
               {Mail::ACTION_CLAIM, "Claim", "mail claim", "", kGold, Mail::ACTION_CLAIMED},
               {Mail::ACTION_CLAIMED, "", "mail"},
               {Mail::ACTION_CLAN_INFO, "Clan info", "mail", "clan_info"},
               {Mail::ACTION_CLAN_HOME, "Clan", "mail clan"},
               {Mail::ACTION_CLAN_WAR, "Clan war", "mail clan"},
               {99, "", "mail"}};
  GoHome();
  GoOnline();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.action);
    Mail mail = Gift("1", each.action);
    mail.clanId = 5;
    Keep({mail});
    OpenMailbox();
    Ref<SceneObject> button = RowAt(0)->object().FindBelow("buttonAction");
    EXPECT_EQ(button->active() ? button->FindPart<Label>("words")->text() : "", each.button);
    EXPECT_EQ(RowAt(0)->object().FindBelow("buttonClaimed")->active(), each.action == Mail::ACTION_CLAIMED);
    server.TakeEvents();
    // The purse keeps its gold from case to case, so only the difference counts.
    int32_t before = Gold();
    if (button->active()) TapIn(0, "buttonAction");
    EXPECT_EQ(OpenPopups(), each.popups);
    if (!each.request.empty()) EXPECT_EQ(server.Take(each.request).size(), 1);
    ConfirmClaims();
    EXPECT_EQ(Gold() - before, each.gold);
    EXPECT_EQ(Stored().at(0).action, each.actionAfter ? each.actionAfter : each.action);
    EXPECT_EQ(Stored().at(0).hasClaimed, each.gold > 0);
  }
}

// The game ends before the tap (0), with the claim popup open (1), right after the confirmation
// (2) or a second later (3). Whichever it is, the player must end up with 300 gold more, neither 0
// nor 600.
TEST_F(MailTest, AClaimIsGrantedOnceWheneverTheGameEnds) {
  for (int step = 0; step < 4; ++step) {
    SCOPED_TRACE(step);
    Keep({Gift("1")});
    OpenMailbox();
    int32_t before = Gold();
    if (step > 0) TapIn(0, "buttonAction");
    if (step > 1) hand.Tap("claim/confirm");
    if (step > 2) hand.Wait(1);
    Restart(Crash, "Home");
    hand.Wait(1);
    // Only a claim that was begun and not confirmed comes back by itself after the restart.
    EXPECT_EQ(run().IsClaimPopupActive(), step == 1);
    ConfirmClaims();
    run().ShowMailPopup();
    hand.Wait(0.4);
    // In step 0 nothing had been claimed before the crash, so the button must still be there to
    // press.
    if (step == 0) TapIn(0, "buttonAction");
    ConfirmClaims();
    EXPECT_EQ(Gold() - before, kGold);
    EXPECT_EQ(Stored().at(0).action, Mail::ACTION_CLAIMED);
  }
}

// The tap opens the link, and the gold follows when the game resumes. The second pause and return
// must not pay again, so the gain remains 300 in both rounds.
TEST_F(MailTest, ALinkPaysWhenThePlayerReturns) {
  Keep({Gift("twin", Mail::ACTION_GO_URL), Gift("twin", Mail::ACTION_GO_URL)});
  OpenMailbox();
  int32_t before = Gold();
  TapIn(1, "buttonAction");
  EXPECT_EQ(Device::Take("open").size(), 1);
  for (int i = 0; i < 2; ++i) {
    engine.Pause(true);
    engine.Pause(false);
    hand.Wait(0.3);
    ConfirmClaims();
    EXPECT_EQ(Gold() - before, kGold);
  }
  EXPECT_EQ(Stored().at(0).hasClaimed, 0);
  EXPECT_EQ(Stored().at(1).hasClaimed, 1) << "the one that was tapped";
}

TEST_F(MailTest, OfTwoMailsWithOneIdTheTappedOneIsMeant) {
  Keep({Gift("twin"), Gift("twin"), Gift("last")});
  OpenMailbox();
  int32_t before = Gold();
  for (int place : {1, 0}) {
    TapIn(place, "buttonAction");
    // The mail is marked as soon as its button is pressed, before the claim popup is confirmed.
    EXPECT_EQ(Stored().at(place).hasClaimed, 1);
    ConfirmClaims();
  }
  EXPECT_EQ(Gold() - before, 2 * kGold);

  // Deleting asks first: the refusal leaves all three mails. Confirming it on row 2 removes the
  // mail called last, so a twin is then at the end.
  TapIn(1, "buttonDelete");
  TapIn(1, "buttonNoConfirm");
  EXPECT_EQ(Stored().size(), 3);
  TapIn(2, "buttonDelete");
  TapIn(2, "buttonYesConfirm");
  EXPECT_EQ(Stored().size(), 2);
  EXPECT_EQ(Stored().at(1).id, "twin");
}

TEST_F(MailTest, MailThatArrivesIsKeptInFrontOfTheOthers) {
  GoHome();
  GoOnline();
  auto badge = [] {
    // A missing badge reads as an empty text, the same as no new mail.
    Ref<SceneObject> shown = Scenes::Find("badge");
    return shown ? shown->FindPart<Label>("lCount")->text() : "";
  };
  server.Push(SCNewMailNumber{.numMail = 1});
  server.Push(SCNewMailNotify{});
  Mail sent = Gift("sent");
  sent.player = {.code = "7", .name = "[b]Vega"};
  sent.player->playerClan = PlayerClan{.id = 12, .type = CachePvp::CLAN_MASTER};
  sent.player->playerLevel.emplace();
  // The badge adds up all three messages: one mail by number, one by notice and three delivered
  // make 5.
  server.Push(SCMail{.listMailbox = {Gift("a"), Gift("b"), sent}, .type = 1});
  hand.Wait(0.1);
  EXPECT_EQ(badge(), "5");

  // This answer meets a mailbox that holds a, b and sent. Of its mails only c is new, and it comes
  // twice, so c is put in front once and b keeps its place.
  server.Answer(SCMail{.listMailbox = {Gift("c"), Gift("b"), Gift("c")}});
  Press("columnToggle");
  Press("mailButton");
  EXPECT_EQ(badge(), "");
  std::string order;
  for (const Mail& mail : Stored()) order += mail.id + ' ';
  EXPECT_EQ(order, "c a b sent ");
  // The mail itself was sent without a clan; the number comes from the sender's clan.
  EXPECT_EQ(Stored().back().clanId, 12);
  // Brackets in a player's name must appear as typed and not act as label markup.
  EXPECT_EQ(RowAt(3)->object().FindBelow("lName")->Get<Label>()->text(), Label::Literal("[b]Vega"));
  EXPECT_TRUE(RowAt(3)->object().FindBelow("gMasterIcon")->active());

  std::string before = CachePvp::TormekMailJson();
  CachePvp::NewMailNumber(2);
  // A reply with status 1 is a refusal: neither the stored text nor the badge may change, though
  // it contains a mail.
  server.Push("tormek_mail", R"({"status": 1, "listMailbox": [{"id": "refused"}]})");
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::TormekMailJson(), before);
  EXPECT_EQ(badge(), "2");

  // Stored text that cannot be parsed counts as an empty mailbox, and the new mail is still kept.
  CachePvp::TormekMailJson("{ broken");
  server.Push(SCMail{.listMailbox = {Gift("new")}});
  hand.Wait(0.1);
  EXPECT_EQ(Stored().size(), 1);
}

TEST_F(MailTest, ATapShowsTheSenderAsTheServerKnowsThem) {
  Mail mail = Gift("1");
  mail.player = {.code = "7", .name = "Vega"};
  Keep({mail});
  GoHome();
  GoOnline();
  Mp::Pvp::Player known = *mail.player;
  // The clan is the only difference between the mail's copy of the sender and the server's, so it
  // tells which of them the popup shows.
  known.playerClan = PlayerClan{.id = 12, .name = "Comets"};
  const struct {
    std::function<void()> prepare;
    const char* clan;
  } cases[] = {{[&] { server.Answer(SCPlayerInfo{.player = known}); }, "Comets"},
               {[&] { server.Answer("player_info", R"({"status": 1})"); }, ""},
               {[&] { server.Ignore("player_info"); }, ""}};
  for (const auto& each : cases) {
    each.prepare();
    run().ShowMailPopup();
    hand.Wait(0.4);
    Press("item0");
    // Long enough for the case in which the server never replies.
    hand.Wait(5);
    ASSERT_TRUE(run().IsProfilePopupActive());
    EXPECT_EQ(Scenes::Find("profile")->FindPart<Label>("lName")->text(), "Vega");
    Ref<Label> clan = run().FindPopup("profile")->FindPart<Label>("lNameClan");
    EXPECT_NE(clan->text().find(each.clan), std::string::npos);
    // Searching for an empty text always succeeds, so the line above proves nothing for the cases
    // without a clan; this one does.
    EXPECT_EQ(clan->text().empty(), !*each.clan);
    run().HideProfilePopup();
  }
}

TEST_F(MailTest, OldMailsGoUnlessTheyHaveAGift) {
  GoHome();
  GoOnline();
  Mail letter = Gift(""), claimed = Gift("claimed");
  letter.items.clear();
  claimed.hasClaimed = 1;
  Keep({Gift("gift"), claimed, letter});
  server.Push(SCMail{.listMailbox = std::vector(300, letter)});
  hand.Wait(0.1);
  ASSERT_EQ(Stored().size(), 301);
  // New mails go in front, which would leave the order gift, claimed, letter at the end. With the
  // gift now last, the two behind it are gone: 3 + 300 - 2 = 301.
  EXPECT_EQ(Stored().back().id, "gift");
}

TEST_F(MailTest, TheStoredTextHasItsKeysInOrder) {
  Mail mail = Gift("1");
  mail.player = {.code = "7"};
  mail.player->playerClan.emplace();
  Json stored = Json::Parse(DataJsonMail{{mail, Gift("2")}}.ToJson());
  ASSERT_EQ(stored.Members().size(), 1);
  // The second mail has no sender, yet it must have the same keys, with a player object that
  // contains its default fields.
  for (const Json& each : stored["listTormekMail"].Items()) {
    std::string keys;
    for (const Json::Member& member : each.Members()) keys += member.name + ' ';
    EXPECT_EQ(keys, "id eventTime player clanId message url action hasClaimed hasConfirm items ");
    EXPECT_EQ(each["items"].Dump(), R"([{"key":1,"value":300}])");
    EXPECT_TRUE(each["player"].Find("code"));
    EXPECT_TRUE(each["player"].Find("lastDisconnectedDate"));
    // Left out even for the first mail, whose sender does have a clan object, though an empty one.
    EXPECT_FALSE(each["player"].Find("playerClan"));
  }
  mail.eventTime = DateTime(2019, 3, 6, 23, 59).Since1970();
  // One minute later, and so already on 7 March. Only one of the two may remain once the mailbox
  // is opened, which puts the age limit at that midnight.
  Mail dayAfter = mail;
  dayAfter.eventTime += 60000;
  Keep({mail, dayAfter});
  OpenMailbox();
  EXPECT_EQ(Stored().size(), 1);
}

TEST_F(MailTest, AnOpenMailPushesTheOthersDown) {
  std::vector<Mail> mails;
  for (int i = 0; i < 40; ++i) {
    mails.push_back(Gift(std::to_string(i)));
    // Every third mail is long, from 120 letters in mail 3 to 1560 in mail 39. Mail 0 gets no
    // letters, but its line break is enough to give it something to unfold.
    if (i % 3 == 0) mails.back().message = std::string(i * 40, 'm') + "\n[b]end";
  }
  Keep(mails);
  OpenMailbox();
  EXPECT_FALSE(RowAt(1)->object().FindBelow("buttonReadmore")->active()) << "there is nothing more to read";
  auto check = [&] {
    float edge = 0;
    for (int i = list()->scrollCursor(); i <= list()->LastInView(); ++i) {
      Rect area = RowAt(i)->Get<Widget>()->WorldArea();
      // Neighbouring mails keep a gap of 0.1 in world units whatever their heights. The first has
      // no neighbour above, which the edge of 0 stands for.
      if (edge) EXPECT_NEAR(edge - area.high.y, 0.1, 0.001) << "mail " << i;
      edge = area.low.y;
    }
  };
  // Mail 3 goes first, while mail 0 is still folded and has not pushed it down.
  for (int place : {3, 0}) TapIn(place, "buttonReadmore");
  check();
  for (float amount : {1.f, 0.5f, 0.f}) {
    list()->draggablePanel->SetDragAmount({0, amount});
    hand.Wait(0.1);
    check();
  }
  TapIn(0, "buttonReadless");
  EXPECT_NEAR(RowAt(0)->Get<Widget>()->height(), 244, 0.01);
  check();
}

TEST_F(MailTest, AnInvitationIsAcceptedInTheMailbox) {
  GoHome();
  GoOnline();
  Mail mail = Gift("1", Mail::ACTION_CLAN_INFO);
  mail.clanId = 5;
  Keep({mail});
  CachePvp::TypeMemberClan = CachePvp::HAS_NO_CLAN;
  server.Answer(SCClanInfo{.info = ClanInfo{.id = 5, .size = 30}});
  OpenMailbox();
  TapIn(0, "buttonAction");
  EXPECT_TRUE(Shows("join"));
  // Status 4 means that the clan is full. The player is told so and gets the button back, which
  // the second attempt below needs.
  server.Answer("clan_invitation_accept", R"({"status": 4})");
  Press("join");
  EXPECT_EQ(Toast(), ScriptLocalization::msg_clan_have_full_member());
  EXPECT_TRUE(Shows("join")) << "the button is back";
  server.Answer("clan_invitation_accept");
  Press("join");
  EXPECT_EQ(server.Take("clan_invitation_accept").back()["clanId"], Json(5));
  EXPECT_EQ(CachePvp::TypeMemberClan, CachePvp::CLAN_MEMBER);
  EXPECT_FALSE(Shows("panelClanInfo"));
}

TEST_F(MailTest, FeedbackNeedsWordsAndAServer) {
  OpenMailbox();
  Press("write");
  Press("buttonSendActive");
  // The test has not gone online yet, so this message also shows that the empty text is noticed
  // before the missing connection.
  EXPECT_EQ(Toast(), ScriptLocalization::msg_content_cant_empty());
  hand.Tap("iMail");
  hand.Type(" Fine game!\nMore bosses, please.");
  Press("buttonSendActive");
  EXPECT_EQ(Toast(), ScriptLocalization::notifi_pvp_disconnect_server());
  // The form stays open with its text after the failed attempt; the next press sends that text
  // without typing it again.
  EXPECT_TRUE(Shows("sendMailObject"));
  GoOnline();
  server.Ignore("feedback_to_system");
  Press("buttonSendActive");
  // The text goes out exactly as typed, with the leading blank and the line break.
  EXPECT_EQ(server.Take("feedback_to_system").at(0)["content"], Json(" Fine game!\nMore bosses, please."));
  EXPECT_FALSE(Shows("sendMailObject"));
  hand.Tap("write");
  // The first step back closes only the form and leaves the mailbox; the second closes the
  // mailbox.
  for (const char* left : {"mail", ""}) {
    hand.Back();
    hand.Wait(0.4);
    EXPECT_EQ(OpenPopups(), left);
  }
}

}  // namespace
