/*
 * Runs interface helpers and small components and compares what they leave behind with known
 * values. Popups and timers are built from JSON through Make, so that a component can be tested
 * without its usual scene. The tests then change the screen or the clock and let time pass before
 * they read the object.
 */
#include "engine/draw/camera.h"
#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "engine/time/calendar.h"
#include "engine/ui/label.h"
#include "game/frame/spare/countdown_timer.h"
#include "game/frame/spare/ui_utils.h"
#include "game/frame/spare/vuro_utils.h"
#include "tests/play.h"

namespace {

Ref<SceneObject> Make(const std::string& data) { return Instantiate(Template::FromData(Json::Parse(data))); }

TEST_F(Play, PopupsFitTheShapeOfTheScreen) {
  // The ratio of height to width picks the scale: 1216/640 = 1.9 and 172/100 = 1.72 both leave the
  // popup at 1, while 165/100 = 1.65 already shrinks it.
  const struct {
    Vec2 screen, scale;
  } cases[] = {{{640, 1280}, {0.938f, 0.95f}}, {{640, 1216}, {1, 1}},    {{100, 172}, {1, 1}},
               {{100, 165}, {0.91f, 0.89f}},   {{100, 145}, {1.11f, 1}}, {{960, 1280}, {0.75f, 0.68f}}};
  for (const auto& shape : cases) {
    Screen::SetPixels(shape.screen);
    Ref<SceneObject> popup = Make(R"({ "name": "popup", "ScalePopup": {} })");
    hand.Wait(0.05);
    EXPECT_EQ(popup->localScale(), shape.scale) << shape.screen.y / shape.screen.x;
  }
}

TEST_F(Play, ACountdownRunsToItsDate) {
  Calendar::Set(DateTime(2026, 3, 1, 10, 0, 0));
  auto timer = Make(R"({ "name": "timer", "Label": { "text": "" },
    "CountdownTimer": { "countdownLabel": "", "year": 2026, "month": 3, "day": 2, "hour": 12, "minute": 3, "second": 4 } })");
  bool expired = false;
  timer->Get<CountdownTimer>()->OnExpired = [&] { expired = true; };
  // From 1 March 10:00:00 to 2 March 12:03:04 is 1 day, 2 hours, 3 minutes and 4 seconds.
  EXPECT_EQ(timer->Get<Label>()->text(), "Ends in: 01 days 02:03:04");
  Calendar::Set(DateTime(2026, 3, 2, 12, 3, 4));
  hand.Wait(1.1);
  EXPECT_TRUE(expired);
  // Expiry leaves the last text standing and doesn't count it down to zero.
  EXPECT_EQ(timer->Get<Label>()->text(), "Ends in: 01 days 02:03:04");
  Calendar::Reset();
}

TEST_F(Play, ItemsOfAListChangePlaces) {
  std::vector<std::string> list{"a", "b", "c", "d"};
  VuroUtils::MoveAnItemToEnd(list, 1);
  EXPECT_EQ(list, (std::vector<std::string>{"a", "c", "d", "b"}));
  // Index 2 refers to the list as the first move left it, so it picks d, not c.
  VuroUtils::MoveAnItemToFront(list, 2);
  EXPECT_EQ(list, (std::vector<std::string>{"d", "a", "c", "b"}));
}

TEST_F(Play, TemplatesAreMadeByTheirPath) {
  Ref<Label> words;
  EXPECT_EQ(UIUtils::LoadPrefab("ui/row/", true, false)->name(), "row");
  EXPECT_FLOAT_EQ(UIUtils::LoadUIPrefab(words, "ui/toast", false, false)->localScale().x, 0.01f);
  Open("Home");
  EXPECT_EQ(UIUtils::LoadUIPrefab(words, "ui/toast", false, false)->parent(), Scenes::Find("UI Root"));
}

}  // namespace
