#include "engine/device/social_stand_in.h"
#include "engine/ui/text_input.h"
#include "game/net/client_config.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/social/popup_register_pvp.h"
#include "tests/game/home/home_play.h"
#include "tests/game/net/accounts.h"

namespace {

class RegisterTest : public HomePlay {
 protected:
  void Confirm(const std::string& name) {
    hand.Wait(0.3);
    Press("inputName");
    hand.Type(name);
    Press("buttonGo");
  }
};

TEST_F(RegisterTest, OpensWhatThePlayerWanted) {
  const std::pair<const char*, const char*> cases[] = {{"ranking", "ranking"}, {"tournament", "tournament"},
                                                       {"2vs2", "pvp_2v2"},    {"chatworld", "chat_world"},
                                                       {"clan", "clan"},       {"", ""}};
  GoHome();
  GoOnline();
  for (const auto& [target, popup] : cases) {
    SCOPED_TRACE(target);
    CachePvp::Name("");
    run().ShowRegisterPopup(target);
    Confirm("Ace " + std::string(target));
    EXPECT_EQ(CachePvp::Name(), "Ace " + std::string(target));
    EXPECT_EQ(OpenPopups(), popup);
    GoHome();
  }
  run().ShowRegisterPopup("pvp");
  Confirm("Ace");
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPMain"; }, 5));
}

TEST_F(RegisterTest, AFacebookUserWithAnAccountIsTakenToWhatTheyWanted) {
  GoHome();
  GoOnline();
  SocialStandIn::Instance()->answer = SocialStandIn::Answer::Agree;
  Mp::Pvp::Player player = VeteranRecord();
  player.facebookId = "8001";
  server.Answer(SCValidateFacebookId{.player = player});
  server.Answer(SCFacebookConnect{.player = player, .token = "their token"});
  Press("rankingButton");
  Press("buttonLoginFacebook");
  hand.Wait(1);
  EXPECT_EQ(CachePvp::Name(), "Ace");
  EXPECT_EQ(OpenPopups(), "ranking");
}

TEST_F(RegisterTest, AsksForAtLeastOneCharacterAndAtMostSixteen) {
  GoHome();
  GoOnline();
  server.Take("update_player");
  Press("rankingButton");
  Press("buttonGo");
  EXPECT_EQ(Toast(), "Characters needed: 1");
  EXPECT_EQ(OpenPopups(), "register");
  EXPECT_TRUE(server.Take("update_player").empty());
  Confirm("The Long Way Home From Andromeda");
  EXPECT_EQ(CachePvp::Name(), "The Long Way Hom");
  EXPECT_EQ(server.Take("update_player").at(0)["player"]["name"], Json("The Long Way Hom"));
  EXPECT_EQ(OpenPopups(), "ranking");
}

TEST_F(RegisterTest, ARankingThatHasClosedStaysTheTarget) {
  GoHome();
  GoOnline();
  Press("rankingButton");
  CachePvp::sCVersionConfig({.canRank = false});
  Confirm("Ace");
  EXPECT_EQ(OpenPopups(), "update");
  run().HideForceUpdatePopup();
  CachePvp::sCVersionConfig({});
  run().FindPopup<PopupRegisterPvP>("register")->ShowTargetScreen();
  EXPECT_EQ(OpenPopups(), "ranking");
}

TEST_F(RegisterTest, ANameGivenWhileTheLineIsDownReachesTheServerLater) {
  GoHome();
  GoOnline();
  Press("rankingButton");
  server.isDown = true;
  server.Drop();
  Confirm("Ace");
  EXPECT_EQ(CachePvp::Name(), "Ace");
  server.isDown = false;
  server.Take("update_player");
  ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 20));
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("update_player").at(0)["player"]["name"], Json("Ace"));
}

}  // namespace
