#include <gtest/gtest.h>
#include <png.h>

#include <set>

#include "engine/device/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/drawing.h"
#include "engine/draw/pages.h"
#include "engine/input/hand.h"
#include "engine/input/input.h"
#include "engine/locale/texts.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "engine/ui/root.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_input.h"
#include "engine/ui/texture.h"
#include "engine/ui/tweens.h"

namespace {

// The screen of all tests has 720 x 1280 pixels, so units and pixels are the same.
class UiTest : public testing::Test {
 protected:
  ~UiTest() override {
    Log::StopListening(listener_);
    EXPECT_EQ(problems, "");
  }

  // The root with these children.
  Ref<SceneObject> Make(const std::string& children) {
    Json data = Json::Parse(R"({"name": "root", "UIRoot": {}, "children": )" + children + "}");
    root = Instantiate(Template::FromData(data));
    for (Ref<Button>& button : root->GetAll<Button>(true)) {
      std::string name = button->object().name();
      button->onPress.Add([this, name] { told += '(' + name; });
      button->onRelease.Add([this, name] { told += ')'; });
      button->onClick.Add([this, name] { told += '!'; });
    }
    Frames(2);
    return root;
  }
  template <class T>
  Ref<T> Part(const char* name) {
    return root->FindPart<T>(name);
  }

  void Frames(int count) {
    for (int i = 0; i < count; ++i) engine.Frame(1 / 60.0);
  }
  // Places are units from the middle of the screen.
  void Down(Vec2 at, int finger = 0) {
    Input::Down(finger, at + UIRoot::kDesign / 2);
    Frames(1);
  }
  void MoveTo(Vec2 at, int finger = 0) {
    Input::Move(finger, at + UIRoot::kDesign / 2);
    Frames(1);
  }
  void Up(int finger = 0) {
    Input::Up(finger);
    Frames(1);
  }
  // And waits, so that the next one isn't the second half of a double tap.
  std::string Tap(Vec2 at) {
    Down(at);
    Up();
    Frames(20);
    return std::exchange(told, {});
  }

  Engine engine;
  Ref<SceneObject> root;
  std::string told, problems;

 private:
  int listener_ = Log::Listen([this](Log::Kind kind, std::string_view text) {
    if (kind >= Log::kError) problems += std::string(text) + '\n';
  });
};

TEST(MarkedTextTest, ParsesMarkup) {
  struct Case {
    const char *text, *plain, *parts;
  } cases[] = {
      {"plain", "plain", "0"},
      {"a[ff0000]b[-]c", "abc", "0 1#ff0000 2"},
      {"[ff0000aa]b[00ff00]c[-]d[-]", "bcd", "0#ff0000aa 1#00ff00 2#ff0000aa 3"},
      {"[b]x[/b][u]y[/u]z", "xyz", "0b 1u 2"},
      {"[x] [12] [", "[x] [12] [", "0"},
      {"[-]a[b]", "a", "0 1b"},
  };
  for (const Case& each : cases) {
    MarkedText text(each.text);
    std::string parts;
    for (const MarkedText::Part& part : text.parts) {
      parts += (parts.empty() ? "" : " ") + std::to_string(part.begin) + (part.colour ? part.colour->Text() : "");
      parts += std::string(part.bold ? "b" : "") + (part.underlined ? "u" : "");
    }
    EXPECT_EQ(text.plain, each.plain);
    EXPECT_EQ(parts, each.parts) << each.text;
  }
  std::string rude = "[ff0000]me[b]";
  MarkedText name("[b]" + MarkedText::Literal(rude) + "[/b]");
  EXPECT_EQ(name.plain, rude);
}

TEST(TextTest, FitsItsRoom) {
  struct Case {
    const char* text;
    TextFit fit;
    Vec2 room;
    int maxLines, lines;
    bool smaller, cut;
  } cases[] = {
      {"short", TextFit::Shrink, {200, 40}, 0, 1, false, false},
      {"one line that is far too long", TextFit::Shrink, {200, 40}, 1, 1, true, false},
      {"one line that is far too long", TextFit::Shrink, {200, 40}, 0, 2, true, false},
      {"one line that is far too long", TextFit::Shrink, {200, 80}, 0, 2, false, false},
      {"one line that is far too long", TextFit::Dots, {200, 40}, 0, 1, false, true},
      {"three lines if one looks closely at it", TextFit::Dots, {200, 500}, 0, 3, false, false},
      {"three lines if one looks closely at it", TextFit::Dots, {200, 500}, 2, 2, false, true},
      {"one line that is far too long", TextFit::Grow, {200, 40}, 0, 1, false, false},
      {"three lines if one looks closely at it", TextFit::GrowDown, {200, 0}, 0, 3, false, false},
      {"Oneverylongwordwithoutablank", TextFit::GrowDown, {200, 0}, 0, 3, false, false},
      {"升级你的战机击败首领升级你的战机", TextFit::GrowDown, {200, 0}, 0, 3, false, false},
      {"a\n\nb", TextFit::Grow, {}, 0, 3, false, false},
      {"", TextFit::Shrink, {200, 40}, 0, 1, false, false},
  };
  for (const Case& each : cases) {
    TextLayout layout = LayOut(MarkedText(each.text), {}, each.fit, each.room, each.maxLines);
    EXPECT_EQ(int(layout.lines.size()), each.lines) << each.text;
    EXPECT_EQ(layout.letterSize < 30, each.smaller) << each.text;
    EXPECT_EQ(layout.cut, each.cut) << each.text;
    EXPECT_LE(layout.size.x, each.fit == TextFit::Grow ? 1000 : each.room.x + 0.5f) << each.text;
  }
  TextLayout even = LayOut(MarkedText("no word is left alone at the end"), {}, TextFit::Shrink, {430, 80}, 0);
  ASSERT_EQ(even.lines.size(), 2);
  EXPECT_GT(even.lines[1].width, even.lines[0].width * 0.7f);
}

TEST(PhotoTest, ComesFromAnImageFile) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = 40, image.height = 30;
  image.format = PNG_FORMAT_RGBA;
  std::string png(10000, '\0');
  size_t size = png.size();
  const std::vector<uint32_t> pixels(40 * 30);
  ASSERT_TRUE(png_image_write_to_memory(&image, png.data(), &size, false, pixels.data(), 0, nullptr));
  std::shared_ptr<const Photo> photo = Photo::Decode(png);
  ASSERT_TRUE(photo);
  EXPECT_EQ(photo->size(), Vec2(40, 30));
  EXPECT_FALSE(Photo::Decode(png.substr(0, 40)));
}

TEST_F(UiTest, LabelsAreMeasuredAtOnce) {
  Make(R"([{"name": "label", "Label": {"text": "12", "fit": "Grow"}}])");
  auto label = Part<Label>("label");
  float narrow = label->width();
  label->SetText("12,480");
  EXPECT_GT(label->width(), narrow * 2);
  label->SetFontSize(60);
  EXPECT_NEAR(label->height(), label->textSize().y, 1e-3);
  EXPECT_GT(label->height(), 60);
}

TEST_F(UiTest, GrowingLettersStaySharpWithoutBeingRedrawnInEveryFrame) {
  Make(R"([{"name": "label", "Label": {"text": "O", "fontSize": 64}}])");
  std::set<float> drawn;  // the heights of the glyph's images
  Canvas canvas;
  for (float scale = 0.05f; scale < 1; scale *= 1.1f) {
    Part<SceneObject>("label")->SetLocalScale(scale);
    Drawing::Draw(canvas);
    const Canvas::Vertex &foot = canvas.vertices().at(0), &top = canvas.vertices().at(1);
    const float height = (foot.uv.y - top.uv.y) * float(Pages::At(canvas.batches().at(0).pages[0]).height);
    EXPECT_LT(top.at.y - foot.at.y, 2 * height);
    drawn.insert(height);
  }
  EXPECT_LE(drawn.size(), 6);
}

TEST_F(UiTest, LabelsFollowTheLanguage) {
  Make(R"([{"name": "label", "Label": {"term": "victory", "fit": "Grow"}}])");
  auto label = Part<Label>("label");
  Texts::SetLanguage("French");
  EXPECT_EQ(label->text(), Texts::Find("victory"));
  float width = label->width();
  Texts::SetLanguage("English");
  EXPECT_NE(label->width(), width);
  label->SetText("12");
  Texts::SetLanguage("French");
  EXPECT_EQ(label->text(), "12");
  Texts::SetLanguage("English");
}

// What lies in front takes the tap; what one doesn't see takes none.
TEST_F(UiTest, TheFrontmostIsTapped) {
  Make(R"([
    {"name": "low", "Panel": {"depth": 1}, "children": [
      {"name": "a", "Widget": {"size": [100, 100], "depth": 5}, "Button": {}},
      {"name": "b", "Widget": {"size": [100, 100], "depth": 2}, "Button": {}},
      {"name": "small", "at": [0, 200], "Widget": {"size": [10, 10]}, "Button": {"least": [100, 72]}}]},
    {"name": "high", "Panel": {"depth": 2, "clipRegion": [0, 0, 60, 60]}, "children": [
      {"name": "c", "at": [40, 0], "Widget": {"size": [80, 80]}, "Button": {}, "children": [
        {"name": "d", "at": [-20, 0], "Widget": {"size": [20, 20]}, "Button": {}}]}]},
    {"name": "pale", "Panel": {"depth": 9}, "children": [
      {"name": "e", "Widget": {"size": [400, 400], "colour": "#ffffff00"}, "Button": {}}]}])");
  struct Case {
    Vec2 at;
    const char* told;
  } cases[] = {
      {{-40, 0}, "(a)!"},  // only a and b there; a has the greater depth
      {{28, 10}, "(c)!"},  // the higher panel
      {{20, 0}, "(d)!"},   // later in the scene
      {{45, 0}, "(a)!"},   // c is clipped there
      {{40, 230}, "(small)!"}, {{-200, -200}, ""},
  };
  for (const Case& each : cases) EXPECT_EQ(Tap(each.at), each.told) << each.at.x << ' ' << each.at.y;
  Down({28, 14});
  MoveTo({28, 6});
  Up();
  EXPECT_EQ(std::exchange(told, {}), "(c)!") << "the finger only trembled onto d";

  Part<Button>("a")->SetEnabled(false);  // disabled, but it still blocks the tap
  EXPECT_EQ(Tap({-40, 0}), "");
  Part<SceneObject>("a")->SetActive(false);
  EXPECT_EQ(Tap({-40, 0}), "(b)!");
  Part<Panel>("low")->SetDepth(3);
  EXPECT_EQ(Tap({20, 0}), "(b)!");
}

TEST_F(UiTest, AnAreaThatThrowsTakesNoTouch) {
  Make(R"([{"name": "a", "Widget": {"size": [100, 100]}, "Button": {}},
           {"name": "view without a panel", "ScrollView": {}}])");
  EXPECT_EQ(Tap({0, 0}), "(a)!");
  EXPECT_NE(std::exchange(problems, ""), "");
}

TEST_F(UiTest, AButtonThatWasHiddenOrCoveredMeanwhileIsNotTapped) {
  Make(R"([{"name": "row", "children": [{"name": "accept", "Widget": {"size": [100, 100]}, "Button": {}}]},
           {"name": "cover", "active": false, "Panel": {"depth": 9}, "children": [
             {"name": "shield", "Widget": {"size": [400, 400]}, "TouchArea": {}}]}])");
  Down({0, 0});
  Part<SceneObject>("row")->SetActive(false);
  Part<SceneObject>("row")->SetActive(true);
  Up();
  EXPECT_EQ(std::exchange(told, {}), "(accept)");
  Down({0, 0});
  Part<SceneObject>("cover")->SetActive(true);
  Up();
  EXPECT_EQ(std::exchange(told, {}), "(accept)");
  Part<SceneObject>("cover")->SetActive(false);
  EXPECT_EQ(Tap({0, 0}), "(accept)!");
}

TEST_F(UiTest, ADoubleTapPressesNothingThatItsFirstHalfHasOpened) {
  Make(R"([{"name": "frame", "Widget": {"size": [300, 300], "depth": -1}, "TouchArea": {}},
           {"name": "open", "Widget": {"size": [100, 100]}, "Button": {}},
           {"name": "popup", "active": false, "Panel": {"depth": 9}, "children": [
             {"name": "buy", "Widget": {"size": [400, 400]}, "Button": {}}]}])");
  Part<Button>("open")->onClick.Add([this] { Part<SceneObject>("popup")->SetActive(true); });
  Down({60, 0});  // a near miss is no first half
  Up();
  Down({40, 0});
  Up();
  Input::Down(0, Vec2{10, 0} + UIRoot::kDesign / 2);
  engine.Frame(0.5);  // opening the popup took so long
  Up();
  EXPECT_EQ(std::exchange(told, {}), "(open)!(buy)");
  Frames(20);
  EXPECT_EQ(Tap({0, 0}), "(buy)!");
}

TEST_F(UiTest, FingersAreSeparate) {
  Make(R"([{"name": "a", "at": [-100, 0], "Widget": {"size": [100, 100]}, "Button": {}},
           {"name": "b", "at": [100, 0], "Widget": {"size": [100, 100]}, "Button": {}}])");
  Down({-100, 0}, 0);
  Down({100, 0}, 1);
  MoveTo({0, 300}, 0);  // slides off: no tap
  Up(1);
  Up(0);
  EXPECT_EQ(told, "(a(b)!)");
}

const char* kList =
    R"([{"name": "list", "Panel": {"clipRegion": [0, 0, 400, 300]}, "ScrollView": {"verticalBar": "bar"},
    "children": [{"name": "rows", "at": [0, 100], "Grid": {"cell": [400, 100], "columns": 1}, "children": [
      {"name": "1", "Widget": {"size": [400, 100]}, "Button": {}}, {"name": "2", "Widget": {"size": [400, 100]}, "Button": {}},
      {"name": "3", "Widget": {"size": [400, 100]}, "Button": {}}, {"name": "4", "Widget": {"size": [400, 100]}, "Button": {}},
      {"name": "5", "Widget": {"size": [400, 100]}, "Button": {}}]}]},
    {"name": "bar", "at": [210, 0], "Widget": {"size": [10, 300]}, "ScrollBar": {}}])";

TEST_F(UiTest, ADragScrollsAndIsNoTap) {
  Make(kList);
  auto view = Part<ScrollView>("list");
  auto panel = Part<Panel>("list");
  auto last = Part<Widget>("5");
  EXPECT_FALSE(panel->Shows(*last));
  EXPECT_EQ(Tap({0, 0}), "(2)!");

  Down({0, 0});
  for (int y = 20; y <= 100; y += 20) MoveTo({0, float(y)});
  EXPECT_NE(view->currentMomentum().y, 0);
  Up();
  EXPECT_EQ(std::exchange(told, {}), "(2)");
  EXPECT_NEAR(view->object().localPosition().y, 100, 30);
  Down({0, 0});  // stops it
  Up();
  EXPECT_EQ(told, "");
  EXPECT_EQ(Tap({0, 0}), "(3)!");
  Frames(60);
  EXPECT_NEAR(view->object().localPosition().y, 100, 50);

  Down({0, 0});
  for (int y = 20; y <= 100; y += 20) MoveTo({0, float(y)});
  Up();
  told.clear();
  Frames(240);
  EXPECT_EQ(view->currentMomentum(), Vec2());
  EXPECT_NEAR(view->dragAmount().y, 1, 1e-3);  // it glided to the end and stays inside
  EXPECT_NEAR(view->object().localPosition().y, 200, 0.5);
  EXPECT_TRUE(panel->Shows(*last));
  EXPECT_NEAR(Part<ScrollBar>("bar")->value(), 1, 1e-3);
  EXPECT_EQ(Tap({0, -100}), "(5)!");
}

TEST_F(UiTest, ScrollingEndsAtTheContent) {
  Make(kList);
  auto view = Part<ScrollView>("list");
  auto bar = Part<ScrollBar>("bar");
  EXPECT_NEAR(bar->barSize(), 0.6, 1e-3);
  bar->SetValue(0.5f);
  EXPECT_NEAR(view->object().localPosition().y, 100, 0.01);
  view->ResetPosition();
  EXPECT_NEAR(view->object().localPosition().y, 0, 0.01);
  EXPECT_EQ(bar->value(), 0);

  Down({0, 100});
  for (int y = 100; y >= -100; y -= 20) MoveTo({0, float(y)});
  EXPECT_LT(view->object().localPosition().y, -50);  // gives way beyond the end ...
  Up();
  Frames(120);
  EXPECT_NEAR(view->object().localPosition().y, 0, 0.5);  // ... and comes back

  view->CenterOn(Part<SceneObject>("3"));
  Frames(120);
  EXPECT_NEAR(view->object().localPosition().y, 100, 1);
  view->CenterOn(Part<SceneObject>("1"));
  Frames(120);
  EXPECT_NEAR(view->object().localPosition().y, 0, 1);
}

TEST_F(UiTest, ButtonsShrinkWhilePressed) {
  Make(R"([{"name": "a", "scale": 0.5, "Widget": {"size": [100, 100], "colour": "#ff0000"}, "Button": {}}])");
  auto widget = Part<Widget>("a");
  Down({24.5f, 0});
  Frames(20);
  EXPECT_LT(widget->object().localScale().x, 0.5);
  Up();
  EXPECT_EQ(told, "(a)!") << "its edge has moved away from the finger";
  Down({0, 0});
  widget->SetColour(Colour::Hex(0x00ff00));
  widget->object().SetLocalScale(1);  // other code changes the scale meanwhile
  Up();
  Frames(20);
  EXPECT_NEAR(widget->object().localScale().x, 1, 1e-4);
  EXPECT_EQ(widget->colour(), Colour::Hex(0x00ff00));
}

TEST_F(UiTest, ButtonsOfOneRowKeepOneSizeOfLetters) {
  Make(R"([
    {"name": "deny", "at": [-100, 0], "Widget": {"size": [120, 60]}, "Caption": {}, "children": [
      {"name": "words", "Label": {"text": "No", "size": [0, 40], "fontSize": 24, "maxLines": 1}, "EvenLetters": {}}]},
    {"name": "accept", "at": [100, 0], "Widget": {"size": [120, 60]}, "Caption": {}, "children": [
      {"name": "words", "Label": {"text": "Acceptance", "size": [0, 40], "fontSize": 24, "maxLines": 1}, "EvenLetters": {}}]},
    {"name": "below", "at": [0, -100], "Widget": {"size": [120, 60]}, "Caption": {}, "children": [
      {"name": "words", "Label": {"text": "No", "size": [0, 40], "fontSize": 24, "maxLines": 1}, "EvenLetters": {}}]}])");
  auto words = [&](const char* button) { return Part<SceneObject>(button)->FindPart<Label>("words"); };
  float alone = words("below")->textSize().x;
  EXPECT_LT(words("deny")->textSize().x, alone);
  EXPECT_NEAR(words("deny")->textSize().y, words("accept")->textSize().y, 0.01);
  words("accept")->SetText("Yes");
  Frames(2);
  EXPECT_EQ(words("deny")->textSize().x, alone);
}

TEST_F(UiTest, OneOfAGroupIsOn) {
  Make(R"([{"name": "a", "at": [-100, 0], "Widget": {"size": [100, 100]}, "Toggle": {"group": 1, "value": true}},
           {"name": "b", "at": [100, 0], "Widget": {"size": [100, 100]}, "Toggle": {"group": 1}},
           {"name": "bar", "at": [0, 300], "Widget": {"size": [200, 20]}, "Slider": {"steps": 5}}])");
  Tap({100, 0});
  Tap({100, 0});
  EXPECT_FALSE(Part<Toggle>("a")->value());
  EXPECT_EQ(Toggle::Chosen(1), Part<Toggle>("b"));
  Down({0, 300});
  MoveTo({60, 900});
  EXPECT_EQ(Part<Slider>("bar")->value(), 0.75f);
}

// When the window changes its size, the finger's last position may have been computed with the wrong one.
TEST_F(UiTest, ATouchThatIsBrokenOffDragsNothingAnyMore) {
  Make(R"([{"name": "bar", "Widget": {"size": [200, 20]}, "Slider": {"steps": 5}}])");
  Down({0, 0});
  MoveTo({50, 0});
  Input::Move(0, {0, 0});
  Input::Cancel(0);
  Frames(1);
  EXPECT_EQ(Part<Slider>("bar")->value(), 0.75f);
}

TEST_F(UiTest, TakesWhatIsTyped) {
  Make(R"([{"name": "name", "Widget": {"size": [300, 60]}, "TextInput": {"limit": 4},
            "children": [{"name": "label", "Label": {"size": [300, 60]}}]},
           {"name": "code", "at": [0, 200], "Widget": {"size": [300, 60]}, "TextInput": {"kind": "Code"}}])");
  auto name = Part<TextInput>("name"), code = Part<TextInput>("code");
  std::string sent;
  name->onSubmit.Add([&](std::string text) { sent = text; });
  Input::Text("x");
  Frames(1);
  EXPECT_EQ(name->value(), "");  // the field has no focus yet
  Tap({0, 0});
  Input::Text("Tế[b]z");
  Frames(1);
  EXPECT_EQ(name->value(), "Tế[b");
  Input::Text("\b\b\n");
  Frames(1);
  EXPECT_EQ(sent, "Tế");
  EXPECT_FALSE(name->selected());
  Tap({0, 200});
  Hand(engine).Do("type a-1 b2");
  EXPECT_EQ(code->value(), "a1b2");
  Tap({0, -300});
  EXPECT_FALSE(code->selected());
}

TEST_F(UiTest, ShowsWhatAnInputMethodComposes) {
  Make(R"([{"name": "name", "Widget": {"size": [300, 60]}, "TextInput": {"limit": 4},
            "children": [{"name": "label", "Label": {"size": [300, 60]}}]}])");
  auto name = Part<TextInput>("name");
  Tap({0, 0});
  Input::Text("한");
  Input::Compose("그");
  Frames(1);
  EXPECT_EQ(name->value(), "한");
  EXPECT_TRUE(Part<Label>("label")->text().starts_with("한그"));
  Input::Text("글");
  Input::Compose("");
  Frames(1);
  EXPECT_EQ(name->value(), "한글");
  Input::Compose("말");
  Frames(1);
  Tap({0, -300});
  EXPECT_EQ(name->value(), "한글말") << "a tap elsewhere, such as on \"Send\", keeps the last syllable";
}

TEST_F(UiTest, KeepsDistancesOnAnyScreen) {
  struct Case {
    Vec2 pixels, corner, widget;
  } cases[] = {
      {{720, 1280}, {300, 600}, {720, 1280}},
      {{1080, 2400}, {300, 760}, {720, 1600}},
      {{960, 1280}, {420, 600}, {960, 1280}},
      {{720, 1280}, {300, 600}, {720, 1280}},
  };
  Make(R"([{"name": "corner", "at": [300, 600], "Anchor": {"edge": [1, 1]}},
           {"name": "veil", "Widget": {"size": [720, 1280]}, "Anchor": {"stretch": [1, 1]}}])");
  for (const Case& each : cases) {
    Screen::SetPixels(each.pixels);
    Frames(1);
    EXPECT_NEAR(Distance(Part<SceneObject>("corner")->localPosition(), each.corner), 0, 0.01);
    EXPECT_NEAR(Distance(Part<Widget>("veil")->size(), each.widget), 0, 0.01);
  }
}

TEST_F(UiTest, ArrangesItsChildren) {
  Make(R"([{"name": "grid", "Grid": {"cell": [10, 20], "columns": 2, "centered": true},
            "children": [{"name": "a"}, {"name": "b"}, {"name": "c"}]},
           {"name": "table", "TableLayout": {"columns": 1, "padding": [0, 5]}, "children": [
             {"name": "d", "Widget": {"size": [100, 40]}}, {"name": "gone", "active": false, "Widget": {"size": [9, 9]}},
             {"name": "e", "Widget": {"size": [50, 20], "pivot": [0, 1]}}]},
           {"name": "middle", "TableLayout": {"centered": true}, "children": [
             {"name": "f", "Widget": {"size": [100, 40]}}, {"name": "g", "Widget": {"size": [50, 40]}}]}])");
  EXPECT_EQ(Part<SceneObject>("b")->localPosition(), Vec2(5, 0));
  EXPECT_EQ(Part<SceneObject>("c")->localPosition(), Vec2(0, -20));
  EXPECT_NEAR(Distance(Part<SceneObject>("d")->localPosition(), {50, -25}), 0, 0.01);
  EXPECT_NEAR(Distance(Part<SceneObject>("e")->localPosition(), {0, -55}), 0, 0.01);
  EXPECT_NEAR(Distance(Part<SceneObject>("f")->localPosition(), {-25, -20}), 0, 0.01);
  EXPECT_NEAR(Distance(Part<SceneObject>("g")->localPosition(), {50, -20}), 0, 0.01);
}

TEST_F(UiTest, TweensKeepTheirPhase) {
  Make(R"([{"name": "a", "Widget": {}, "TweenAlpha": {"from": 0, "to": 1, "duration": 1},
            "TweenRotation": {"to": 90, "duration": 0.5, "style": "PingPong"}, "TweenScale": {"waits": true, "to": [2, 2]}},
           {"name": "late", "Widget": {}, "TweenAlpha": {"from": 0, "delay": 5}}])");
  EXPECT_EQ(Part<Widget>("late")->alpha(), 0);  // it shows its first value while it is delayed
  auto widget = Part<Widget>("a");
  auto alpha = Part<TweenAlpha>("a");
  int finished = 0;
  alpha->onFinished.Add([&] { ++finished; });
  Time::SetScale(0);  // screens go on while the game stands still
  Frames(28);
  EXPECT_NEAR(widget->alpha(), 0.5, 0.02);
  alpha->duration = 10;
  Frames(1);
  EXPECT_NEAR(widget->alpha(), 0.5, 0.02);
  alpha->duration = 0.1f;
  Frames(10);
  EXPECT_EQ(widget->alpha(), 1);
  EXPECT_EQ(finished, 1);
  EXPECT_NEAR(widget->object().localAngle(), 57, 1);  // on its way back
  EXPECT_EQ(widget->object().localScale().x, 1);

  alpha->from = 0, alpha->to = 0.25f, alpha->duration = 0;
  alpha->Restart();
  EXPECT_EQ(widget->alpha(), 0.25f);
  alpha->duration = 1;
  alpha->PlayReverse();
  Frames(61);
  EXPECT_EQ(widget->alpha(), 0);
  alpha->PlayForward();
  engine.Frame(5);  // while a scene loads
  EXPECT_NEAR(widget->alpha(), 0.025, 1e-3);
}

TEST_F(UiTest, WorldObjectsTakeTapsBehindPanels) {
  auto camera = SceneObject::Make("camera")->Add<Camera>();
  camera->object().SetPosition({5, 0});
  auto ship = SceneObject::Make("ship")->Add<TouchArea>();
  ship->least = {1, 1};
  ship->object().SetPosition({6, 0});
  ship->onClick.Add([this] { told += "ship"; });
  Make(R"([{"name": "a", "at": [120, 0], "Widget": {"size": [40, 40]}, "Button": {}}])");
  EXPECT_EQ(Tap({80, 0}), "ship");
  EXPECT_FALSE(Pointer::IsOverUI());
  EXPECT_EQ(Tap({120, 0}), "(a)!");
  EXPECT_TRUE(Pointer::IsOverUI());
}

// A panel's and a widget's opacity reach all that lies below, also what comes there later.
TEST_F(UiTest, OpacityIsInherited) {
  Make(R"([{"name": "panel", "Panel": {"alpha": 0.5},
            "children": [{"name": "outer", "Widget": {"colour": "#ffffff80"}}]},
           {"name": "inner", "Widget": {"size": [10, 10]}}])");
  auto inner = Part<Widget>("inner");
  EXPECT_EQ(inner->shownAlpha(), 1);
  inner->object().SetParent(Part<SceneObject>("outer"));
  EXPECT_NEAR(inner->shownAlpha(), 0.25, 0.01);
  EXPECT_EQ(inner->panel(), Part<Panel>("panel"));
}

}  // namespace
