// Parts of the kit that no screen uses at present, each at work: most of them in the scene "SpareParts".

#include <set>

#include "engine/draw/camera.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "engine/time/calendar.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/world/collider.h"
#include "engine/world/layers.h"
#include "game/enemies/special/lethal_contact.h"
#include "game/frame/sky/parallax.h"
#include "game/net/event_name.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/popups/popup_effects.h"
#include "game/popups/popup_parts.h"
#include "game/start/load_start_scene.h"
#include "tests/play.h"

namespace {

struct SparePartsTest : Play {
  static SceneObject& Part(const std::string& name) {
    for (Ref<SceneObject> found : {Scenes::Find(name), Scenes::Find("words")->FindBelow(name)}) {
      if (found) return *found;
    }
    throw DataError("there is no part " + name);
  }
  static std::string TextOf(const std::string& name) { return Part(name).Get<Label>()->text(); }
};

TEST_F(SparePartsTest, PicturesScrollAndStop) {
  Open("SpareParts");
  for (Ref<ParallaxObject>& layer : Part("layers").Get<ParallaxScrollController>()->parallaxObjects)
    layer->DoParalax({0, 2});
  EXPECT_EQ(Part("planet").position(), (Vec2{1, 2}));
  EXPECT_EQ(Part("tall").localScale().x, 1280);
  auto offset = [](const char* name) { return Part(name).Get<TiledSprite>()->offset.y; };
  Part("endless").Add<scrolling_texture>()->scrollSpeed = 1;
  hand.Wait(0.1);
  const float endless = offset("endless"), held = offset("held");
  hand.Wait(0.25);
  EXPECT_NEAR(std::remainder(offset("endless") - endless, 1), -0.25, 0.03);
  EXPECT_NEAR(std::remainder(offset("held") - held, 1), 0.25, 0.03);
  Part("held").Get<ParallaxStopWhenTapScreen>()->OnPress(true);
  const float stopped = offset("held");
  hand.Wait(0.5);
  EXPECT_EQ(offset("held"), stopped);
}

TEST_F(SparePartsTest, WidgetsReact) {
  Open("SpareParts");
  EXPECT_FALSE(TextOf("identifier").empty());
  hand.Tap("460,740");
  EXPECT_EQ(Part("follower").position(), (Vec2{1, 1}));

  for (bool glows : {true, false}) {
    Messages::Send(EventName::GlowBtnUpgradeEvent, glows);
    EXPECT_EQ(Part("glow").active(), glows);
    Part("shared").SetActive(glows);
    EXPECT_EQ(Part("backdrop").active(), glows);
  }
  Part("received").Get<ShowReceiveItemsFX>()->PlayFX(150);
  EXPECT_EQ(TextOf("amount"), "+150");
  hand.Wait(2);
  EXPECT_LE(Part("fading").Get<Label>()->alpha(), 0);
  Messages::Send(EventName::OnDisableShowReceiveItemFX);
  EXPECT_FALSE(Part("received").active());
}

TEST_F(SparePartsTest, VeryTallScreensHaveANotch) {
  for (float height : {1280.f, 1600.f}) {
    Screen::SetPixels({720, height});
    Open("SpareParts");
    EXPECT_EQ(Part("notch").localPosition().y, height > 1500 ? 440 : 500);
    EXPECT_EQ(Part("eventEnd").active(), height < 1500);
  }
}

TEST_F(SparePartsTest, APictureOfTheWorldIsDrawnJustBehindAWidget) {
  Open("SpareParts");
  Part("words").Get<Panel>()->SetDepth(5);
  hand.Wait(0.1);
  EXPECT_EQ(Part("behind").Get<Visual>()->order, Part("words").Get<Panel>()->drawingOrder());
  EXPECT_LT(Part("behind").Get<Visual>()->depth, Part("fading").Get<Label>()->depth);
}

TEST_F(SparePartsTest, APopupIsDrawnInFrontUntilItCloses) {
  Open("SpareParts");
  auto list = Part("list").Get<Panel>();
  const int order = list->order();
  auto layer = Part("words").Add<ChangeDepthLayer>();
  EXPECT_EQ(list->order(), order + 5000);
  Part("words").SetActive(false);
  EXPECT_EQ(list->order(), order);
  EXPECT_FALSE(layer->enabled());
}

TEST_F(SparePartsTest, AListReturnsToItsStartWhileItIsLaidOut) {
  Open("SpareParts");
  Part("list").SetActive(true);
  hand.Wait(0.3);
  auto list = Part("list").Get<ScrollView>();
  for (float end : {0.f, 1.f}) {
    list->SetDragAmount({0, 1});
    EXPECT_NEAR(list->dragAmount().y, 1, 0.01);
    hand.Wait(0.6);
    EXPECT_NEAR(list->dragAmount().y, end, 0.01);
  }
}

TEST_F(SparePartsTest, TheFrameOfAVipPlayerRunsThroughThePicturesOfItsTier) {
  Open("SpareParts");
  for (auto [tier, pictures] : {std::pair("gold", "VIPBG_export3-animation_"), {"", "VIPBG_export1-animation3_"}}) {
    Part("vipFrame").Get<EffectVipLeaderboard>()->SetData(tier);
    std::set<std::string> shown;
    hand.Wait(0.4);
    hand.WaitUntil([&] { return shown.insert(Part("vipFrame").Get<UISprite>()->picture().str()), false; }, 1);
    EXPECT_EQ(shown.size(), 10u);
    EXPECT_TRUE(shown.begin()->starts_with(pictures)) << *shown.begin();
  }
}

TEST_F(SparePartsTest, ARegionalNoticeLeadsToTheStart) {
  Open("SpareParts");
  Part("planet").Add<ChinaStartScene>();
  hand.Wait(5.5);
  EXPECT_EQ(Scenes::ActiveName(), "SpareParts");
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "InitScene"; }, 1));
}

TEST_F(SparePartsTest, ParticlesOfTheCraftPlayWhileTimeStandsStill) {
  Open("Ship");
  auto make = [](const char* data) { return Instantiate(Template::FromData(Json::Parse(data)))->Get<Particles>(); };
  auto still = make(R"({"Particles": {"look": "craft_upgrade"}})");
  auto playing = make(R"({"Particles": {"look": "craft_upgrade"}, "EffectTimeSphere": {}})");
  Clock::Named("Player")->SetOwnScale(0);
  Time::SetScale(0);
  hand.Wait(3);
  EXPECT_TRUE(still->isPlaying());
  EXPECT_FALSE(playing->isPlaying());
}

TEST_F(SparePartsTest, OneBulletOfATutorialTakesAllLivesAndFliesOn) {
  Open("LevelTutorial2");
  hand.Wait(5);
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  player.ChangeNumberLife(3);
  auto bullet = SceneObject::Make("bullet");
  bullet->SetLayer(LayerNumber("EnemyBullet"));
  bullet->SetPosition(player.Aircraft()->position());
  bullet->Add<CircleCollider>();
  bullet->Add<EnemyBulletTutorialCollision>();
  hand.Wait(0.1);
  EXPECT_LE(player.Life(), 0);
  EXPECT_TRUE(bullet);
}

}  // namespace
