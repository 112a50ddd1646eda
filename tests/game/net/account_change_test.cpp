// Another account takes over the device. Nothing of the former one may be shown or sent.

#include <set>

#include "game/net/login_messages.h"
#include "game/net/message.h"
#include "game/state/craft_entry.h"
#include "tests/game/home/home_play.h"
#include "tests/game/net/accounts.h"
#include "tests/game/net/server_samples.h"

namespace {

struct ByKey : PopupCache {
  using PopupCache::Show;
};

class AccountChangeTest : public HomePlay {
 protected:
  // The samples' friend, clan and rivals.
  static bool IsOfFormer(const std::string& text) {
    return text.find("Kim") != text.npos || text.find("Wings") != text.npos;
  }
  static std::string Shown() {
    std::string found;
    for (Ref<Label>& label : Scenes::FindAll<Label>()) {
      if (label->isActive() && IsOfFormer(label->text())) found += label->object().Path() + ": " + label->text() + '\n';
    }
    return found;
  }
  // Opens each popup of players, clans and matches, one at a time.
  void OpenEach(const std::function<void(const std::string& key)>& look) {
    for (const PopupRow& row : PopupManager::Listed::Rows()) {
      if (row.back != Back::Closes) continue;
      (static_cast<PopupCache&>(run()).*&ByKey::Show)(row.key);
      hand.Wait(0.1);
      look(row.key);
      run().Close(row.key);
    }
  }
  void HearEverything() {
    // All but what would change the account or the scene now.
    const std::set<std::string> others = {"get_token",
                                          "validate_token",
                                          "validate_device_id",
                                          "validate_facebook_id",
                                          "validate_app_center_id",
                                          "facebook_connect",
                                          "app_center_connect",
                                          "update_player",
                                          "force_update",
                                          "session_information"};
    ServerSamples samples;
    for (const Json::Member& message : samples.messages()) {
      if (!others.contains(message.name) && !samples.CallsToAMatch(message.name))
        server.Push(message.name, message.value.Dump());
    }
    hand.Wait(0.1);
  }
};

TEST_F(AccountChangeTest, ForgetsClanFriendsBoardsAndMatches) {
  GoHome();
  GoOnline();
  CachePvp::Name("Nova");
  int showing = 0;
  OpenEach([&](const std::string&) {
    HearEverything();
    showing += !Shown().empty();
  });
  EXPECT_GT(showing, 10) << "or this test sees nothing";

  server.TakeEvents();
  server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(1);
  ASSERT_EQ(CachePvp::Code(), "200002");
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(CachePvp::TypeMemberClan, CachePvp::CLAN_LOADING);
  for (const Json& push : server.Take("update_player")) EXPECT_FALSE(IsOfFormer(push.Dump()));
  OpenEach([](const std::string& key) { EXPECT_EQ(Shown(), "") << key; });
  for (const char* scene : {"SelectLevel", "PVPMain", "PVPEndGame", "Home"}) {
    Open(scene);
    hand.Wait(0.5);
    EXPECT_EQ(Shown(), "") << scene;
  }
}

TEST_F(AccountChangeTest, TheHomeScreenShowsTheShipOfTheNewAccount) {
  CraftEntry former = AircraftTypeEnum::MacBird;
  former.Unlock();
  former.Equip();
  GoHome();
  GoOnline();
  server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(1);
  CraftEntry ship = CraftEntry::Equipped(Card::kAircraft);
  ASSERT_NE(ship.Name(), former.Name());
  EXPECT_EQ(Scenes::Find("ships")->FindPart<Label>("words")->text(), ship.Name());
}

}  // namespace
