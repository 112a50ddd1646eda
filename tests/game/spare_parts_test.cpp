// Parts of the kit that no screen uses at present, each at work in the scene "SpareParts".

#include "engine/draw/camera.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/calendar.h"
#include "engine/ui/label.h"
#include "game/frame/sky/parallax.h"
#include "game/net/event_name.h"
#include "game/popups/popup_effects.h"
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

}  // namespace
