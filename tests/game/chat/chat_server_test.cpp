// The chat and the mail of the stand-in server.

#include "engine/object/scene.h"
#include "game/chat/popup_chat_world.h"
#include "game/mail/data_json_mail.h"
#include "game/net/net_manager.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "tests/other_player.h"
#include "tests/play.h"
#include "tools/stand_in.h"

namespace {

struct ChatServerTest : Play {
  ChatServerTest() {
    CacheGame::SetMaxLevel("Normal", 8);
    Restart();
    hand.WaitUntil([] { return Scenes::ActiveName() == "Home" && NetManager::IsOnline(); }, 15);
    hand.Wait(1);
    CachePvp::Name("Nova");
  }

  StandIn server;
};

TEST_F(ChatServerTest, EverybodyInTheRoomHearsALineAndSomebodyAnswers) {
  hand.Tap("chatButton");
  hand.Wait(0.7);
  Ref<ChatList> list = PopupManager::Instance()->FindPopup("chat_world")->FindPart<ChatList>("gFriends");
  size_t before = list->originalData.size();
  EXPECT_GT(before, 5) << "seeded players have talked";

  OtherPlayer other, outside;
  EXPECT_EQ(other.Ask("clan_join_chat", R"({"type": 1})")["histories"].Items().size(), before);
  outside.Ask("clan_join_chat", R"({"type": 3})");
  hand.Tap("inputButtonChat");
  hand.Type("Well, shit happens\n");
  hand.Wait(0.1);
  auto heard = other.TakeHeard();
  EXPECT_EQ(heard.back().second["chat"]["content"], Json("Well, *** happens"));
  EXPECT_EQ(heard.back().second["chat"]["code"], Json(CachePvp::Code()));
  EXPECT_EQ(outside.TakeHeard().size(), 1) << "only its own history";
  EXPECT_EQ(list->originalData.size(), before + 1);
  hand.Wait(6);
  EXPECT_EQ(list->originalData.size(), before + 2) << "an answer";

  other.Ask("clan_chat", R"({"type": 1, "content": "Hello"})");
  other.Ask("clan_leave_chat", R"({"type": 1})");
  hand.Wait(0.1);
  EXPECT_EQ(list->originalData.back().content, "Hello");
}

TEST_F(ChatServerTest, ALineWaitsInItsFieldWhileTheServerIsDown) {
  hand.Tap("chatButton");
  hand.Wait(0.7);
  server.Kill();
  ASSERT_TRUE(hand.WaitUntil([] { return !NetManager::IsOnline(); }, 5));
  hand.Wait(0.5);
  hand.Tap("inputButtonChat");
  hand.Type("Anybody here?\n");
  hand.Wait(0.1);
  EXPECT_EQ(Scenes::Find("inputButtonChat")->Get<TextInput>()->value(), "Anybody here?");
  EXPECT_FALSE(Scenes::FindAll<NotificationText>().empty());

  server.Start();
  ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 30));
  hand.Wait(0.2);
  hand.Type("\n");
  hand.Wait(0.2);
  Ref<ChatList> list = PopupManager::Instance()->FindPopup("chat_world")->FindPart<ChatList>("gFriends");
  EXPECT_EQ(list->originalData.back().content, "Anybody here?");
}

TEST_F(ChatServerTest, EachMailIsHandedOverOnce) {
  EXPECT_EQ(CachePvp::NewMailNumber(), 5);
  for (int i = 0; i < 2; ++i) {
    hand.Tap("mailButton");
    hand.Wait(0.5);
    EXPECT_EQ(CachePvp::NewMailNumber(), 0);
    EXPECT_EQ(DataJsonMail::Stored().listTormekMail.size(), 5);
    PopupManager::Instance()->HideMailPopup();
    CachePvp::NewMailNumber(1);
  }
}

}  // namespace
