#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "engine/draw/drawing.h"
#include "engine/draw/image_file.h"
#include "engine/draw/pages.h"
#include "engine/draw/shown_frame.h"
#include "engine/draw/sprite.h"
#include "engine/draw/visual.h"
#include "engine/draw/window.h"
#include "engine/object/engine.h"

namespace {

std::string drawn;

// A square that records when it is drawn.
class Square : public Visual {
 public:
  void Draw(Canvas& canvas) override {
    drawn += object().name().str();
    canvas.Draw(Picture::White(), object().world(), Area(), colour, light);
  }
  Rect Bounds() const override { return object().world().Around(Area()); }
  static Rect Area() { return {{-0.5f, -0.5f}, {0.5f, 0.5f}}; }

  Colour colour;
  bool light = false;
};

class Group : public Behaviour, public Layer {
 public:
  int drawingOrder() const override { return 5; }
};

class Watcher : public Behaviour {
 public:
  void OnSeen() override { told += "seen "; }
  void OnUnseen() override { told += "unseen "; }
  std::string told;
};

class DrawTest : public testing::Test {
 protected:
  Ref<Square> Add(const char* name, int order = 0, int depth = 0, Ref<SceneObject> parent = {}) {
    Ref<Square> square = SceneObject::Make(name, parent)->Add<Square>();
    square->order = order;
    square->depth = depth;
    return square;
  }
  std::string Drawn() {
    engine.Frame(0.02);
    drawn.clear();
    Drawing::Draw(canvas);
    return drawn;
  }

  Engine engine;
  Canvas canvas;
};

TEST_F(DrawTest, FollowsOrderThenDepthThenTheScene) {
  Ref<Square> a = Add("a");
  Add("b", 0, 3);
  Ref<Square> c = Add("c", -2), d = Add("d", 0, -1);
  Add("e");
  EXPECT_EQ(Drawn(), "cdaeb");
  a->object().SetSiblingIndex(4);
  c->SetEnabled(false);
  d->object().SetActive(false);
  EXPECT_EQ(Drawn(), "eab");

  Ref<SceneObject> panel = SceneObject::Make("panel");
  panel->Add<Group>();
  Add("x", 99, 1, panel);
  Add("y", -99, 0, panel);
  Add("z", 4);
  EXPECT_EQ(Drawn(), "eabzyx");
}

TEST_F(DrawTest, ReportsObjectsEnteringAndLeavingTheScreen) {
  Ref<SceneObject> enemy = SceneObject::Make("enemy");
  Ref<Watcher> watcher = enemy->Add<Watcher>();
  Add("wing", 0, 0, enemy);
  enemy->SetPosition({0, 7});
  engine.Frame(0.02);
  EXPECT_EQ(watcher->told, "");
  enemy->SetPosition({0, 6.8f});  // its lower edge shows
  engine.Frame(0.02);
  engine.Frame(0.02);
  EXPECT_EQ(watcher->told, "seen ");
  enemy->SetPosition({9, 0});
  engine.Frame(0.02);
  EXPECT_EQ(watcher->told, "seen unseen ");

  // An object taken from its pool starts as unseen.
  enemy->SetPosition({});
  engine.Frame(0.02);
  enemy->SetActive(false);
  engine.Frame(0.02);
  enemy->SetActive(true);
  engine.Frame(0.02);
  EXPECT_EQ(watcher->told, "seen unseen seen seen ");
}

TEST_F(DrawTest, ConsecutivePicturesShareDrawCalls) {
  int pages[10];
  for (int& page : pages) page = Canvas::AddPage(4, 4);
  const Canvas::Corner piece[4] = {};
  auto draw = [&](int page) { canvas.Quads(pages[page], piece); };
  Canvas::slots = Canvas::kSlots;
  canvas.Begin(Screen::Panels());
  for (int i = 0; i < 1000; ++i) draw(i % 8);
  EXPECT_EQ(canvas.batches().size(), 1u);

  canvas.PushClip({{-9, -9}, {9, 9}});  // narrows nothing
  draw(0);
  EXPECT_EQ(canvas.batches().size(), 1u);
  canvas.PushClip({{-1, -1}, {1, 1}});
  draw(0);
  canvas.PopClip();
  canvas.PushClip({{-1, -1}, {1, 1}});
  draw(1);
  EXPECT_EQ(canvas.batches().size(), 2u);
  EXPECT_EQ(canvas.batches()[1].first, 4004u);
  EXPECT_EQ(canvas.batches()[1].count, 8u);
  canvas.PopClip();
  canvas.PopClip();
  for (int i = 0; i < 9; ++i) draw(i);
  EXPECT_EQ(canvas.batches().size(), 4u);  // the ninth page needs one of its own
  for (int page : pages) Canvas::RemovePage(page);
}

TEST_F(DrawTest, AFrameThatLooksTheSameIsNotShownAgain) {
  const int page = Canvas::AddPage(4, 4);
  const uint32_t pixel = 0xffffffff;
  Ref<Square> square = Add("square");
  ShownFrame shown;
  Colour background;
  auto isShown = [&](double seconds = 0.02) {
    engine.Frame(seconds);
    Drawing::Draw(canvas);
    canvas.Quads(page, std::array<Canvas::Corner, 4>());
    const bool isShown = shown.GivesWayTo(canvas, background);
    for (int page = 0; page < Pages::Count(); ++page) Pages::At(page).changedTo = 0;  // as after painting
    return isShown;
  };
  EXPECT_TRUE(isShown());
  Canvas::UpdatePage(page, 0, 0, 1, 1, &pixel);
  EXPECT_TRUE(isShown());
  EXPECT_FALSE(isShown(5));
  square->SetPosition({1, 0});
  EXPECT_TRUE(isShown());
  background.r = 0.5f;
  EXPECT_TRUE(isShown());
  EXPECT_FALSE(isShown());
  shown.Forget();
  EXPECT_TRUE(isShown());
  Canvas::RemovePage(page);
}

TEST_F(DrawTest, WhatLiesBehindABackdropIsShownLessOften) {
  ShownFrame shown;
  Canvas canvas;
  float place = 0;
  auto isShown = [&](std::optional<bool> opaque, double seconds = 0.1) {
    engine.Frame(seconds);
    canvas.Clear();
    canvas.Begin(Screen::Panels());
    canvas.Draw(Picture::White(), {.at = {++place, 0}}, Square::Area());
    if (opaque) canvas.Backdrop(*opaque);
    canvas.Draw(Picture::White(), {}, Square::Area());
    return shown.GivesWayTo(canvas, {});
  };
  Pages::At(Picture::White().page).changedTo = 0;
  EXPECT_TRUE(isShown({}));
  EXPECT_TRUE(isShown({}));
  EXPECT_TRUE(isShown(false));
  EXPECT_FALSE(isShown(false));
  EXPECT_TRUE(isShown(false, 1));
  EXPECT_FALSE(isShown(true, 5));
  EXPECT_EQ(canvas.hidden(), 1u);
}

TEST_F(DrawTest, ScreensOfAllShapesShowTheWholePlayArea) {
  struct {
    Vec2 pixels, corner;
  } cases[] = {{{720, 1280}, {3.6f, 6.4f}}, {{1080, 2400}, {3.6f, 8}}, {{1536, 2048}, {4.8f, 6.4f}}};
  for (auto& [pixels, corner] : cases) {
    Screen::SetPixels(pixels);
    Rect area = Screen::Panels().Area();
    EXPECT_NEAR(area.high.x, corner.x, 1e-4);
    EXPECT_NEAR(area.high.y, corner.y, 1e-4);
    EXPECT_NEAR(area.low.y, -corner.y, 1e-4);
  }
  Screen::SetPixels({720, 1280});

  Ref<Camera> camera = SceneObject::Make("camera")->Add<Camera>();
  camera->SetPosition({1, 2});
  camera->zoom = 2;
  EXPECT_EQ(Camera::MainView().ToWorld({0, 0}), (Vec2{1 - 1.8f, 2 - 3.2f}));
  EXPECT_EQ(Camera::MainView().ToPixels({1.5f, 2}), (Vec2{460, 640}));
  camera->object().SetActive(false);
  EXPECT_EQ(Camera::MainView().middle, (Vec2{}));
}

TEST_F(DrawTest, DrawsIntoAFile) {
  Ref<Camera> camera = SceneObject::Make("camera")->Add<Camera>();
  camera->background = Colour::Hex(0x000040);
  Add("red")->colour = Colour::Hex(0xff0000);
  Ref<Square> light = Add("light", 1);
  light->SetPosition({0.5f, 0});
  light->colour = Colour::Hex(0x00ff00);
  light->light = true;
  Ref<Square> veil = Add("veil", 2);
  veil->SetPosition({0, 1});
  veil->colour = Colour::Hex(0xffffff, 0.5f);
  engine.Frame(0.02);

  std::string file = Folders::Cache() + "/draw_test.png";
  DrawToFile(file, 360, 640);
  std::optional<DecodedImage> picture = DecodeImage(Files::Read(file).value(), 640);
  ASSERT_TRUE(picture);
  auto at = [&](int x, int y) {
    const uint8_t* pixel = &picture->pixels[size_t(y * picture->width + x) * 4];
    return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
  };
  EXPECT_EQ(picture->width, 360);
  EXPECT_EQ(picture->height, 640);
  EXPECT_EQ(at(160, 320), 0xff0000);
  EXPECT_EQ(at(200, 320), 0xffff00);
  EXPECT_EQ(at(220, 320), 0x00ff40);
  EXPECT_EQ(at(180, 270), 0x8080a0);
  EXPECT_EQ(at(180, 370), 0x000040);
}

TEST(WindowTest, PutsBarsAroundExtremeShapes) {
  struct Case {
    Vec2 window, corner, size;
  } cases[] = {
      {{720, 1280}, {0, 0}, {720, 1280}},
      {{960, 1280}, {0, 0}, {960, 1280}},
      {{1920, 1080}, {555, 0}, {810, 1080}},
      {{300, 1000}, {0, 150}, {300, 700}},
  };
  for (const Case& each : cases) {
    EXPECT_EQ(Window::PictureArea(each.window).low, each.corner);
    EXPECT_EQ(Window::PictureArea(each.window).Size(), each.size);
  }
}

}  // namespace
