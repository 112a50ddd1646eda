#include "engine/ui/root.h"
#include "game/chat/popup_chat_world.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/client_config.h"
#include "game/net/social_messages.h"
#include "tests/game/home/home_play.h"

namespace {

// A player at home, whose server keeps a history for each room.
class ChatTest : public HomePlay {
 protected:
  ChatTest() {
    server.On("clan_join_chat", [this](const Json& request) {
      int32_t type = int32_t(request["type"].Int());
      server.Push(SCClanJoinChat{.type = type, .histories = histories[type]});
    });
    for (const char* event : {"clan_leave_chat", "clan_chat", "player_info", "clan_invitation"}) server.Ignore(event);
  }
  void OpenChat() {
    GoHome();
    if (!CachePvp::isConnectServer) GoOnline();
    CachePvp::Name("Nova");
    Press("chatButton");
    hand.Wait(0.3);
  }

  static Chat Line(const std::string& code, const std::string& content, int64_t second = 0, int32_t type = 1) {
    return {.id = std::to_string(second),
            .type = type,
            .code = code,
            .name = "Pilot " + code,
            .content = content,
            .time = 1'700'000'000'000 + second * 1000};
  }
  void Arrive(const Chat& line) {
    server.Push(SCClanChat{.chat = line});
    hand.Wait(0.1);
  }

  Ref<ChatList> list() { return run().FindPopup("chat_world")->FindPart<ChatList>("gFriends"); }
  Ref<ChatLine> RowAt(int index) {
    for (Ref<ChatLine>& row : list()->object().GetAll<ChatLine>()) {
      if (row->itemDataIndex == index) return row;
    }
    return {};
  }
  Rect AreaOf(int index, const char* part) {
    return RowAt(index)->object().FindBelow(part)->Get<Widget>()->WorldArea();
  }
  std::string Typed() { return Scenes::Find("inputButtonChat")->Get<TextInput>()->value(); }
  // The rooms that were left and joined, in order.
  std::string Moves() {
    std::string moves;
    for (const std::string& event : server.TakeEvents()) {
      if (event == "clan_leave_chat") moves += "leave ";
      if (event == "clan_join_chat") moves += "join ";
    }
    return moves;
  }

  std::map<int32_t, std::vector<Chat>> histories;
};

TEST_F(ChatTest, EachLineKeepsItsPlaceInAHistoryOfAnyLength) {
  const std::string texts[] = {
      "Hi",
      "/Emo1_3",
      "[ff0000]A line[-] that is long enough to take two or three rows of the bubble, [b]or more",
      "مرحبا أيها الطيارون! هل أنتم مستعدون للبطولة الليلة؟ سنبدأ في الثامنة",
      std::string(5000, 'w'),
      "a\n\n\nb" + std::string(200, '\n') + "c",
      ""};
  for (int count : {0, 1, 5, 100, 500}) {
    SCOPED_TRACE(count);
    std::vector<Chat>& lines = histories[1];
    lines.clear();
    for (int i = 0; i < count; ++i) {
      lines.push_back(Line(i % 5 < 2 ? "7" : i % 5 < 4 ? "8" : "100001", texts[i * 3 % std::size(texts)], i * 20));
      if (i % 6 == 0) lines.back().name = "[ff0000]Red\n" + std::string(300, '#');
    }
    OpenChat();
    EXPECT_TRUE(list()->AtEnd());
    if (count) EXPECT_EQ(list()->LastInView(), count - 1);

    Rect window = list()->object().world().Around(list()->Get<Panel>()->View());
    std::map<int, float> heights;
    for (float amount : {1.f, 0.5f, 0.f, 0.5f, 1.f}) {
      list()->draggablePanel->SetDragAmount({0, amount});
      hand.Wait(0.05);
      float edge = 1e9;
      for (int i = list()->scrollCursor(); count && i <= list()->LastInView(); ++i) {
        ASSERT_TRUE(RowAt(i)) << "line " << i << " is not shown";
        bool isFace = lines[i].content.starts_with("/Emo1_");
        Rect bubble = AreaOf(i, isFace ? "sEmoji" : "sBackground");
        EXPECT_LT(bubble.high.y, edge) << "line " << i << " overlaps the one above";
        EXPECT_GE(bubble.low.x, window.low.x);
        EXPECT_LE(bubble.high.x, window.high.x);
        if (!isFace) EXPECT_LE(AreaOf(i, "lText").Size().y, bubble.Size().y);
        if (RowAt(i)->object().FindBelow("lName")->active()) {
          EXPECT_GT(AreaOf(i, "lName").Middle().y, bubble.high.y);
          EXPECT_LT(AreaOf(i, "lName").Middle().y, edge);
        }
        auto [kept, isNew] = heights.emplace(i, bubble.Size().y);
        EXPECT_EQ(kept->second, bubble.Size().y);
        edge = bubble.low.y;
      }
    }
    run().HideChatWorldPopup();
  }
}

TEST_F(ChatTest, LinesOfOnePlayerWithin45SecondsShareAName) {
  histories[1] = {Line("7", "a"), Line("7", "b", 44), Line("7", "c", 89), Line("8", "d", 90), Line("100001", "e", 91)};
  OpenChat();
  std::string named;
  for (int i = 0; i < 5; ++i) named += RowAt(i)->object().FindBelow("lName")->active() ? 'n' : '-';
  EXPECT_EQ(named, "n-nnn");
  auto height = [&](int i) { return list()->HeightOf(list()->originalData[i]); };
  EXPECT_EQ(height(2) - height(1), 20 + 44 - 26) << "the gap and the name";
  EXPECT_EQ(height(3) - height(4), 10) << "the gap is smaller beside an own line";
}

TEST_F(ChatTest, OnlyAReaderNearTheEndFollowsNewLines) {
  for (int i = 0; i < 60; ++i) histories[1].push_back(Line("7", "line", i * 60));
  OpenChat();
  const struct {
    float reader;
    const char* speaker;
    bool follows;
  } cases[] = {{1, "7", true}, {0.96f, "7", true}, {0.8f, "7", false}, {0.8f, "100001", true}, {0.5f, "100001", false}};
  for (const auto& each : cases) {
    list()->draggablePanel->SetDragAmount({0, each.reader});
    hand.Wait(0.05);
    int first = list()->scrollCursor();
    Arrive(Line(each.speaker, "new", 10000));
    EXPECT_EQ(list()->AtEnd(), each.follows) << each.reader;
    if (!each.follows) EXPECT_EQ(list()->scrollCursor(), first);
  }
  size_t count = list()->originalData.size();
  Arrive(Line("7", "of another room", 0, 3));
  server.Push("clan_chat", R"({"chat": {"id": "d", "type": 1, "contentType": 1, "content": "{}"}})");
  hand.Wait(0.1);
  EXPECT_EQ(list()->originalData.size(), count);
}

TEST_F(ChatTest, TheLineThatFillsTheWindowIsWhole) {
  constexpr float kTooMuch = 10;
  for (int i = 0; i < 9; ++i) histories[1].push_back(Line("7", "line", i * 60));
  OpenChat();
  const float next = list()->HeightOf(list()->originalData.back());
  const float lines = list()->draggablePanel->bounds().Size().y + next;
  list()->LeaveFree(0, list()->Get<Panel>()->clipRegion.height - lines + kTooMuch);
  EXPECT_TRUE(list()->AtEnd());
  Arrive(Line("7", "line", 540));
  EXPECT_GT(list()->draggablePanel->dragAmount().y, 0.99f);
}

TEST_F(ChatTest, NewLinesLeaveAnOpenMenuInItsPlaceAndStandAboveTheFaces) {
  for (int i = 0; i < 60; ++i) histories[1].push_back(Line("7" + std::to_string(i), "line", i * 60));
  OpenChat();
  list()->ShowOptionChat(58);
  hand.Wait(0.1);
  float place = RowAt(58)->position().y;
  for (int i = 0; i < 3; ++i) Arrive(Line("8", "new", 10000 + i * 60));
  EXPECT_TRUE(Shows("menu"));
  EXPECT_EQ(RowAt(58)->position().y, place);
  list()->HideOptionChat();
  hand.Wait(0.1);
  EXPECT_TRUE(list()->AtEnd());

  float before = AreaOf(62, "sBackground").low.y;
  Press("faces");
  EXPECT_TRUE(list()->AtEnd());
  EXPECT_GE(AreaOf(62, "sBackground").low.y, Scenes::Find("gEmoji")->Get<Widget>()->WorldArea().high.y);
  Press("faces");
  EXPECT_NEAR(AreaOf(62, "sBackground").low.y, before, 0.001);
}

TEST_F(ChatTest, ALineWaitsForThePauseAndForTheServer) {
  OpenChat();
  server.TakeEvents();
  hand.Tap("inputButtonChat");
  hand.Type("  \n what the FUCK  \n");
  hand.Wait(0.1);
  ASSERT_EQ(server.Take("clan_chat").size(), 1);
  EXPECT_EQ(Typed(), "");
  hand.Type("again\n");
  hand.Wait(0.5);
  EXPECT_EQ(Typed(), "again") << "the field keeps the text and the focus";
  EXPECT_EQ(Scenes::Find("lTextNotify")->Get<Label>()->text(), "Wait 3 s");
  hand.Wait(2.6);
  EXPECT_FALSE(Shows("bgNotify"));
  hand.Type("\n");
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("clan_chat").at(0)["content"], Json("again"));

  hand.Wait(3);
  server.isDown = true;
  server.Drop();
  hand.Wait(0.6);
  hand.Tap("faces");
  hand.Tap("face3");
  hand.Wait(0.2);
  EXPECT_EQ(Toast(), ScriptLocalization::notifi_pvp_disconnect_server());
  EXPECT_TRUE(Shows("gEmoji"));
  server.isDown = false;
  ASSERT_TRUE(hand.WaitUntil([] { return CachePvp::isConnectServer; }, 20));
  hand.Wait(0.2);
  EXPECT_EQ(server.Take("clan_join_chat").size(), 1) << "it joins its room again";
  hand.Tap("face3");
  hand.Wait(0.1);
  Json face = server.Take("clan_chat").at(0);
  EXPECT_EQ(face["content"], Json("/Emo1_3"));
  EXPECT_EQ(face["type"], Json(1));
}

TEST_F(ChatTest, MasksWordsHoweverALineIsMade) { EXPECT_EQ(CSClanChat(0, "Oh SHIT, oh").content, "Oh ***, oh"); }

TEST_F(ChatTest, IsInOneRoomWhileItIsOpen) {
  OpenChat();
  EXPECT_TRUE(run().IsChatWorldPopupActive());
  EXPECT_EQ(Moves(), "join ");
  Press("sBtnWorld");
  EXPECT_EQ(Moves(), "");
  Press("sBtnLocal");
  EXPECT_EQ(Moves(), "leave join ");
  hand.Tap("faces");
  for (const char* moves : {"", "leave "}) {  // the faces, then the panel
    hand.Back();
    hand.Wait(0.6);
    EXPECT_EQ(Moves(), moves);
  }
  EXPECT_FALSE(run().IsChatWorldPopupActive());
  Press("chatButton");
  EXPECT_EQ(Moves(), "join ");
  run().ShowMailPopup();
  hand.Wait(0.1);
  EXPECT_EQ(Moves(), "leave ");
  run().HideMailPopup();
  EXPECT_FALSE(run().IsChatWorldPopupActive());

  server.Answer("clan_join_chat", R"({"status": 1})");
  Press("chatButton");
  EXPECT_EQ(Toast(), ScriptLocalization::msg_load_chat_history_error());
  EXPECT_FALSE(Shows("fxloading"));
  Arrive(Line("7", "of somebody in the room"));
  ASSERT_TRUE(RowAt(0));
  EXPECT_TRUE(RowAt(0)->object().activeInTree()) << "without a history, new lines still show";
}

TEST_F(ChatTest, CanBeClosedAfterTheServerHasClosedIt) {
  OpenChat();
  CachePvp::sCVersionConfig({.canChatWorld = false});
  Press("gHeadbar/close");
  EXPECT_FALSE(run().IsChatWorldPopupActive());
  Press("chatButton");
  EXPECT_FALSE(run().IsChatWorldPopupActive());
  EXPECT_TRUE(run().IsForceUpdatePopupActive());
}

TEST_F(ChatTest, TheMenuInvitesOrShowsThePlayerWhoSpoke) {
  histories[1] = {Line("7", "first"), Line("8", "second", 60)};
  for (int i = 2; i < 30; ++i) histories[1].push_back(Line(std::to_string(i + 10), "more", i * 60));
  CachePvp::TypeMemberClan = CachePvp::CLAN_MEMBER;
  OpenChat();
  auto open = [&](int line) {
    Vec2 place = Scenes::Find("UI Root")->world().PointBack(AreaOf(line, "smallFrame").Middle()) + UIRoot::Size() / 2;
    hand.Tap(std::to_string(int(place.x)) + ',' + std::to_string(int(place.y)));
    hand.Wait(0.1);
  };
  Rect window = list()->object().world().Around(list()->Get<Panel>()->View());
  for (float amount : {0.f, 1.f}) {  // a menu below, and one above
    list()->draggablePanel->SetDragAmount({0, amount});
    hand.Wait(0.1);
    open(amount ? 29 : 0);
    Rect menu = Scenes::Find("menu")->Get<Widget>()->WorldArea();
    EXPECT_GE(menu.low.y, window.low.y);
    EXPECT_LE(menu.high.y, window.high.y);
  }
  hand.Tap("buttonInvite");
  hand.Wait(0.1);
  EXPECT_FALSE(Shows("menu"));
  EXPECT_EQ(server.Take("player_info").at(0)["code"], Json("39"));
  Mp::Pvp::Player player{.code = "39", .name = "Vega"};
  server.Push(SCPlayerInfo{});
  server.Push(SCPlayerInfo{.player = player});
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("clan_invitation").at(0)["member"], Json("39"));
  player.playerClan.emplace();
  server.Push(SCPlayerInfo{.player = player});
  hand.Wait(0.3);
  EXPECT_EQ(Toast(), ScriptLocalization::title_player_already_in_a_team());

  CachePvp::TypeMemberClan = CachePvp::HAS_NO_CLAN;
  open(29);
  EXPECT_FALSE(Shows("buttonInvite"));
  hand.Tap("buttonView");
  hand.Wait(0.1);
  server.Push(SCPlayerInfo{.player = player});
  hand.Wait(0.1);
  EXPECT_TRUE(run().IsProfilePopupActive());
}

}  // namespace
