// Which frames are painted, and which parts of them.
#include <set>

#include "engine/data/content.h"
#include "engine/draw/drawing.h"
#include "engine/draw/pages.h"
#include "engine/draw/shown_frame.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/pvp/match_kind.h"
#include "game/start/direct_start.h"
#include "game/state/cache_pvp.h"
#include "tests/play.h"
#include "tools/prepared_save.h"

namespace {

PopupManagerPelar& Popups() { return *PopupManagerPelar::Instance(); }

struct Menu {
  const char* name;
  void (*open)();
  int mostFrames;  // in five seconds

  friend void PrintTo(const Menu& menu, std::ostream* out) { *out << menu.name; }
};

class PaintedFrames : public Play {
 protected:
  // Plays on, and returns how many of the 60 frames a second are painted.
  int Count(int seconds) {
    int frames = 0;
    for (int frame = 0; frame < seconds * 60; ++frame) {
      hand.Wait(1 / 60.);
      Drawing::Draw(canvas_);
      frames += shown_.GivesWayTo(canvas_, {});
      for (int page = 0; page < Pages::Count(); ++page) Pages::At(page).changedTo = 0;  // as after painting
    }
    return frames;
  }

 private:
  Canvas canvas_;
  ShownFrame shown_;
};

class UntouchedMenus : public PaintedFrames, public testing::WithParamInterface<Menu> {};

TEST_P(UntouchedMenus, AreHardlyEverPainted) {
  PreparedSave::Load("veteran");
  Open("Home");
  GetParam().open();
  Count(10);  // toasts have gone by then, and all letters are in memory
  EXPECT_LE(Count(5), GetParam().mostFrames);
}

// What lies behind a veil is renewed once a second.
INSTANTIATE_TEST_SUITE_P(Popups, UntouchedMenus,
                         testing::Values(Menu{"Settings", [] { Popups().ShowSettingPopup(); }, 6},
                                         Menu{"Quests", [] { Popups().ShowQAPopup(); }, 6},
                                         Menu{"Shop", [] { Popups().ShowShopPopup(); }, 0}),
                         [](const auto& menu) { return menu.param.name; });

// A match goes on behind its pause popup.
TEST_F(PaintedFrames, ShowARunningMatchBehindThePausePopup) {
  SelectLevelOfScene("PVPLevel");
  Open("PVPLevel");
  hand.Wait(1);
  Messages::Send(EventName::PVP::StartGamePVP);
  hand.Wait(1);
  hand.Tap("objectButtonPause");
  hand.Wait(0.5);
  ASSERT_TRUE(Scenes::Find("popupPause"));
  EXPECT_EQ(Count(1), 60);
}

// No curtain covers the result of a match while it opens.
TEST_F(PaintedFrames, ShowANewSceneInOrderAtOnce) {
  Scenes::Load("PVPEndGame");
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPEndGame"; }, 5));
  Ref<SceneObject> sign = Scenes::Find("buttonRank")->FindBelow("sign");
  const Vec2 first = sign->position();
  hand.Wait(0.1);
  EXPECT_EQ(first, sign->position());

  CachePvp::typePVP = MatchKind::kPair;
  Scenes::Load("PVPEndGame");
  hand.Wait(1 / 60.);
  EXPECT_TRUE(Scenes::Find("result2v2"));
  EXPECT_FALSE(Popups().IsActivePanelBtnVideoTop()) << "it would cover the first player";
}

// Calls look(x, y, pixel) for each pixel of a picture's page.
template <class Look>
void EachPixel(const Picture& picture, Look look) {
  const Page& page = Pages::At(picture.page);
  page.Unpack([&](int level, int top, int rows, const uint32_t* pixels) {
    for (int i = 0; level == 0 && i < rows * page.width; ++i) look(i % page.width, top + i / page.width, pixels[i]);
  });
}

TEST(StarLayers, AreDrawnOnlyWhereTheyAreLit) {
  for (const char* name : {"sky_stars_far", "sky_stars_near", "sky_dust"}) {
    const Picture& picture = *Picture::Find(name);
    const Page& page = Pages::At(picture.page);
    const Vec2 size{float(page.width), float(page.height)};
    std::vector<int> drawn(size_t(page.width) * page.height);
    for (const Rect& part : picture.lit) {
      const Vec2 low = part.low * size, high = part.high * size;
      for (int y = int(std::lround(low.y)); y < std::lround(high.y); ++y)
        for (int x = int(std::lround(low.x)); x < std::lround(high.x); ++x) ++drawn[size_t(y) * page.width + x];
    }
    EXPECT_LT(std::ranges::count(drawn, 1), std::ssize(drawn) / 4) << name;
    EXPECT_LE(std::ranges::max(drawn), 1) << name << " is drawn twice in places";
    int missing = 0;
    EachPixel(picture, [&](int x, int y, uint32_t pixel) { missing += pixel && !drawn[size_t(y) * page.width + x]; });
    EXPECT_EQ(missing, 0) << name;
  }
}

TEST(HalfEmptyPictures, AreDrawnWholeWhenTurned) {
  const Picture& rim = *Picture::Find("wheel_rim");
  auto quads = [&](Vec2 right) {
    Canvas canvas;
    canvas.Begin(Screen::Panels());
    canvas.Draw(rim, {.right = right, .up = {-right.y, right.x}}, rim.Area());
    return canvas.vertices().size() / 4;
  };
  EXPECT_GT(quads({1, 0}), 1u);
  EXPECT_EQ(quads({0.8f, 0.6f}), 1u) << "between slanting parts single pixels would be left out";
}

// Finds the pictures that a layout uses as backdrops.
void FindBackdrops(const Json& data, std::set<std::string>& found) {
  if (const Json* sprite = data.Find("UISprite")) {
    const Json *backdrop = sprite->Find("backdrop"), *picture = sprite->Find("picture");
    if (backdrop && picture && backdrop->Bool()) found.insert(picture->Text());
  }
  if (const Json* children = data.Find("children")) {
    for (const Json& child : children->Items()) FindBackdrops(child, found);
  }
}

TEST(Backdrops, AreOpaque) {
  std::set<std::string> backdrops;
  for (const char* folder : {"ui", "popups", "hangar"}) {
    for (const std::string& name : Content::List(std::string("templates/") + folder, ".json"))
      FindBackdrops(*Content::ReadJson(std::string("templates/") + folder + "/" + name + ".json"), backdrops);
  }
  EXPECT_GE(backdrops.size(), 3u);
  for (const std::string& name : backdrops) {
    const Picture& picture = *Picture::Find(name);
    const Page& page = Pages::At(picture.page);
    const Vec2 size{float(page.width), float(page.height)};
    // A stretched picture may have round corners, which then lie outside the screen.
    const Rect inner{Vec2{picture.left, picture.bottom} / picture.size,
                     Vec2{1, 1} - Vec2{picture.right, picture.top} / picture.size};
    const Rect area = picture.uv.Part(inner);  // its upper edge has the smaller coordinate
    int clear = 0;
    EachPixel(picture, [&](int x, int y, uint32_t pixel) {
      const Vec2 at = Vec2{float(x) + 0.5f, float(y) + 0.5f} / size;
      const bool isInside = at.x > area.low.x && at.x < area.high.x && at.y > area.high.y && at.y < area.low.y;
      clear += isInside && pixel >> 24 != 255;
    });
    EXPECT_EQ(clear, 0) << name;
  }
}

}  // namespace
