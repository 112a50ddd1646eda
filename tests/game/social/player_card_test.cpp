#include "game/social/player_card.h"

#include <regex>

#include "engine/object/messages.h"
#include "engine/object/template.h"
#include "game/home/home_buttons.h"
#include "game/net/cache_avatar_manager.h"
#include "game/net/event_name.h"
#include "game/net/records/player.h"
#include "game/social/medal_rank_title.h"
#include "game/state/cache_pvp.h"
#include "game/state/social_manager.h"
#include "tests/scripted_server.h"

namespace {

using Mp::Pvp::Player;
using Mp::Pvp::PlayerLevel;

class PlayerCardTest : public OnlinePlay {
 protected:
  Ref<PlayerCard> Make() {
    return Instantiate(Template::FromData(Json::Parse(R"({ "name": "card", "template": "lists/player", "children": [
      { "name": "lId", "Label": {} }, { "name": "sMedalRank", "UISprite": {} }, { "name": "lMedalRank", "Label": {} },
      { "name": "sMedals", "children": [{ "template": "lists/pip" }, { "template": "lists/pip" }, { "template": "lists/pip" },
        { "template": "lists/pip" }, { "template": "lists/pip" }] },
      { "name": "lElo", "Label": {} }, { "name": "lLevel", "Label": {} }, { "name": "lStars", "Label": {} }] })")))
        ->Get<PlayerCard>();
  }

  // What the card shows, in one line.
  static std::string Read(const PlayerCard& card) {
    auto sprite = [](const Ref<UISprite>& each) { return each->object().active() ? each->spriteName() : "-"; };
    int on = 0, all = 0;
    for (SceneObject* star : card.sMedals->children()) {
      all += star->active();
      on += star->active() && star->Get<UISprite>()->spriteName() == "PVP_rank_medal_1";
    }
    std::string read;
    for (const std::string& part :
         {card.lName->text(), sprite(card.sFlag), sprite(card.sVipIcon), sprite(card.sFrameVip),
          sprite(card.sMedalRank), card.lMedalRank->text(), std::to_string(on) + "/" + std::to_string(all),
          card.lElo->text(), card.lNameClan->text(), sprite(card.sStatusOffline), card.lStars->text()}) {
      read += (read.empty() ? "" : "|") + part;
    }
    return read;
  }
};

TEST_F(PlayerCardTest, ShowsEveryKindOfRecord) {
  Open("Empty");
  Ref<PlayerCard> card = Make();
  auto level = [](const char* code, const char* name, int medal, int elo) {
    PlayerLevel level;
    level.code = code, level.name = name, level.medal = medal, level.elo = elo;
    return level;
  };
  auto clan = [](const char* name) {
    PlayerClan clan;
    clan.name = name;
    return clan;
  };
  const int kVip1 = 1, kMany = 100000000;
  const struct {
    Player player;
    std::string shown;
  } cases[] = {
      {{.code = "11",
        .name = "Ace",
        .country = "FR",
        .playerLevel = level("GOLD", "III", 2, 1234),
        .playerClan = clan("Wing"),
        .levelValue = 107300000000001000,
        .vip = kMany},
       "ACE|fr|Icon__VIP_14|PVP_avtframe3|PVP_rank_3|Gold III|2/5|Elo: 1.234|Wing|status_online|Stars: 300, 0, 0"},
      {{.code = "12"}, "ID: 12|unknown_flag|-|-|PVP_rank_1|Bronze|0/3|Elo: 1.000||status_online|Stars: 0, 0, 0"},
      {{.code = "13",
        .name = " \t",
        .country = "zz",
        .playerLevel = level("SILVER", "I", 9, 0),
        .offline = true,
        .vip = kVip1},
       "ID: 13|unknown_flag|Icon__VIP_0|-|PVP_rank_2|Silver I|4/4|Elo: 0||status_offline|Stars: 0, 0, 0"},
      {{.code = "14", .name = "ui_popup", .country = "ui_popup", .playerLevel = level("WOOD", "I", 1, 5)},
       "UI_POPUP|unknown_flag|-|-|PVP_rank_0|unknown|1/5|Elo: 5||status_online|Stars: 0, 0, 0"},
  };
  // The same card is filled with all of them, in both directions.
  for (const auto& each : cases) {
    card->Show(each.player);
    EXPECT_EQ(Read(*card), each.shown);
  }
  for (size_t i = std::size(cases); i-- > 0;) {
    card->Show(cases[i].player);
    EXPECT_EQ(Read(*card), cases[i].shown);
  }
  card->Show({.code = "15", .name = "[b]x[ff0000]", .playerClan = clan("[u]")});
  EXPECT_EQ(MarkedText(card->lName->text()).plain, "[B]X[FF0000]");
  EXPECT_EQ(MarkedText(card->lNameClan->text()).plain, "[u]");
}

TEST_F(PlayerCardTest, KeepsThePicturesOnTheScreenAndNotTooManyOthers) {
  Open("Empty");
  CacheAvatarManager& pictures = *CacheAvatarManager::Instance();
  const uint8_t pixel[4] = {};
  Ref<Avatar> avatar = Make()->sAvatar;
  pictures.DownloadImageFormUrl("", "shown", Photo::FromPixels(1, 1, pixel));
  avatar->ShowPlayer("shown");
  for (int i = 0; i < 1000; ++i) pictures.DownloadImageFormUrl("", std::to_string(i), Photo::FromPixels(1, 1, pixel));
  EXPECT_LE(pictures.dictImageDownloaded.size(), 200u);
  EXPECT_TRUE(pictures.dictImageDownloaded.contains("shown"));
  EXPECT_TRUE(pictures.dictImageDownloaded.contains("999"));
}

TEST_F(PlayerCardTest, ALatePictureAppearsOnItsOwnPlayerOnly) {
  Open("Empty");
  server.pages["/graph/a%2Fb/picture"] = ScriptedServer::kPicture;
  Ref<Avatar> first = Make()->sAvatar, second = Make()->sAvatar;
  server.isSilent = true;
  first->ShowPlayer("a/b");
  second->ShowPlayer("a/b");
  second->ShowPlayer("");
  hand.Wait(0.1);
  EXPECT_FALSE(first->photo());
  server.isSilent = false;
  hand.Wait(0.1);
  EXPECT_TRUE(first->photo());
  EXPECT_FALSE(second->photo());
  EXPECT_TRUE(CacheAvatarManager::Instance()->dictImageDownloaded.contains("a/b"));
  second->ShowPlayer("a/b");
  EXPECT_EQ(second->photo(), first->photo()) << "known pictures show at once";

  int fetched = 0;
  for (const char* id : {"a/b", "c"})
    SocialManager::FetchAvatar(id, 100, 100, [&](const std::shared_ptr<const Photo>&) { ++fetched; });
  hand.Wait(0.1);
  EXPECT_EQ(fetched, 1);

  server.isDown = true;
  second->ShowPlayer("c");
  hand.Wait(0.1);
  EXPECT_FALSE(second->photo());
}

TEST_F(PlayerCardTest, AsksForEachPictureOnceAndForTheLatestFirst) {
  Open("Empty");
  Ref<Avatar> avatar = Make()->sAvatar;
  auto scroll = [&] {  // through 100 players, there and back
    for (int i = -100; i <= 100; ++i) avatar->ShowPlayer(std::to_string(std::abs(i)));
  };
  auto asked = [&] {
    hand.Wait(0.1);
    std::string ids;
    for (const std::string& address : std::exchange(server.downloads, {}))
      ids += std::regex_replace(address, std::regex(".*/graph/(\\d+)/picture.*"), "$1 ");
    return ids;
  };
  server.isSilent = true;
  scroll();
  scroll();
  EXPECT_EQ(asked(), "100 99 98 97 96 95 ");
  hand.Wait(30);
  EXPECT_EQ(asked(), "94 93 92 91 90 89 ") << "the first have had no answer in time";
  scroll();
  EXPECT_EQ(asked(), "") << "they have just failed";
  server.isDown = true;
  EXPECT_EQ(asked().substr(0, 9), "88 87 86 ");
  hand.Wait(61);
  server.isDown = server.isSilent = false;
  server.pages["/picture"] = ScriptedServer::kPicture;
  avatar->ShowPlayer("100");
  EXPECT_EQ(asked(), "100 ");
  EXPECT_TRUE(avatar->photo());
}

TEST_F(PlayerCardTest, TheHomeScreenShowsTheLoggedInPlayer) {
  Open("Home");
  PlayerCard& card = *BtnInfoPvP::Instance()->Get<PlayerCard>();
  auto shown = [&] { return card.lName->text() + "|" + card.lId->text() + "|" + card.sFlag->spriteName(); };
  std::string before = shown();
  CachePvp::Country("DE");
  EXPECT_EQ(shown(), before) << "nobody has logged in yet";
  GoOnline();
  CachePvp::Country("DE");
  EXPECT_EQ(shown(), "100001|id: 100001|de");
  CachePvp::Name("Ace");
  CachePvp::Country("");
  EXPECT_EQ(shown(), "Ace|id: 100001|vn");
  CachePvp::myVipPoint(5);
  CachePvp::myVip();
  EXPECT_EQ(card.sVipIcon->spriteName(), "Icon__VIP_1");
}

TEST_F(PlayerCardTest, NamesMedalRanks) {
  Open("Empty");
  EXPECT_EQ(MedalRankTitle(MedalRankTitle::Gold).ToString(), "Gold");
  for (int32_t rank : {-1, 0, 9}) EXPECT_EQ(MedalRankTitle(rank).ToString(), "unknown");
}

}  // namespace
