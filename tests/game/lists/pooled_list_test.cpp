/*
 * Exercises a scrolling list that shows up to ten thousand records with a limited pool of row
 * objects. The fixture builds a small scene with one list, runs it frame by frame, and after each
 * frame compares the rows in the window with the list's data, unless a test turns that check off.
 * The tests fill the list with made-up records, move it by finger, by share or by index, and then
 * look at codes, positions and the number of fills. Errors logged on the way fail the test when
 * the fixture is destroyed.
 */
#include <gtest/gtest.h>

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "engine/input/input.h"
#include "engine/object/engine.h"
#include "engine/ui/root.h"
#include "game/lists/record_list.h"

namespace {

struct Line {
  // Identifies the record for SetState, Replace and PlaceOf, so it has to be unique within a list;
  // records added later get a prefix for that reason.
  std::string code;
  float height = 0;  // 0 for the list's pitch
  float more = 100;  // what it shows in addition while it is open
};

// Counts fills in one total for all rows, so a test has to reset it before the part that it
// measures.
class LineRow : public RowOf<Line> {
 public:
  void SetData(const Line& line) override {
    shown = line.code;
    ++fills;
  }

  std::string shown;
  static inline int fills = 0;
};

class LineList : public ListOf<Line> {
 public:
  using ListOf::HeightOf;
  // Only a record with a height of its own grows when it opens: with height 97 and the usual 100
  // more it takes 97 units closed and 197 open. A record with height 0 keeps the pitch in either
  // state.
  float HeightOf(const Line& line) const override {
    return line.height ? line.height + (State(line.code) ? line.more : 0) : ListOf::HeightOf(line);
  }
  std::vector<std::string> tapped;

 protected:
  void OnClick(const Line& line) override { tapped.push_back(line.code); }
};

COMPONENT(LineRow)
COMPONENT(LineList)

class PooledListTest : public testing::Test {
 protected:
  PooledListTest() {
    // The window is 900 units high and its centre lies 40 above the root's. A row of 94 and a
    // padding of 6 give a pitch of 100, so nine even rows fill the window; many numbers in the
    // tests rest on this.
    root = Instantiate(Template::FromData(Json::Parse(R"({ "name": "root", "UIRoot": {}, "children": [
      { "name": "list", "at": [0, 40], "Panel": { "clipRegion": [0, 0, 600, 900] }, "ScrollView": {},
        "LineList": { "enableLog": false, "padding": 6, "itemPrefab": { "name": "row", "Widget": { "size": [600, 94] }, "Button": {}, "LineRow": {} } } }] })")));
    list = root->GetInChildren<LineList>();
    view = list->Get<ScrollView>();
    Frames(1);
  }
  ~PooledListTest() override {
    // The listener holds a pointer to this fixture, so it has to be gone before the members are
    // destroyed.
    Log::StopListening(listener_);
    EXPECT_EQ(problems, "");
  }

  static std::vector<Line> Lines(int count, bool mixed, const std::string& prefix = "") {
    std::vector<Line> lines;
    // Mixed heights run from 60 to 209 without a regular step: records 0 to 4 get 60, 97, 134, 171
    // and 208, and record 5 drops to 95.
    for (int i = 0; i < count; ++i)
      lines.push_back({prefix + std::to_string(i), mixed ? 60.f + float(i * 37 % 150) : 0});
    return lines;
  }

  // Sixty frames make a second of game time. Checking after each one also catches a gap that lasts
  // for a single frame.
  void Frames(int count) {
    for (int i = 0; i < count; ++i) {
      engine.Frame(1 / 60.0);
      if (checks) Check();
    }
  }

  // Every place in the window shows its own record, without gap or overlap.
  void Check() {
    const Panel& panel = *list->Get<Panel>();
    float top = panel.View().high.y, bottom = panel.View().low.y;
    std::map<float, LineRow*, std::greater<>> rows;  // by their upper edges
    for (Ref<LineRow>& row : list->object().GetAll<LineRow>()) {
      // A row's position is half a pitch below its upper edge, however tall the row is, because a
      // row grows downwards only.
      float edge = list->object().world().PointBack(row->position()).y + list->cellHeight / 2;
      // Pooled rows outside the window are left out; the tolerance of one unit keeps a row that
      // merely touches the border from counting.
      if (edge > bottom + 1 && edge - HeightOf(*row) < top - 1) rows[edge] = row.Get();
    }
    const auto& lines = list->originalData;
    if (lines.empty()) {
      EXPECT_TRUE(rows.empty());
      return;
    }
    ASSERT_FALSE(rows.empty()) << "nothing shows at " << view->dragAmount().y;
    // The topmost row sets the starting record and edge. From there each row must begin where the
    // one before it ends and carry the next record.
    int place = rows.begin()->second->itemDataIndex;
    float edge = rows.begin()->first;
    // Space above the first row is allowed only over record 0, as when the list is pulled beyond
    // its start.
    EXPECT_TRUE(place == 0 || edge >= top - 1);
    for (const auto& [upper, row] : rows) {
      ASSERT_NEAR(upper, edge, 1) << "record " << place;
      ASSERT_EQ(row->shown, lines.at(place).code);
      edge -= HeightOf(*row);
      ++place;
    }
    // Likewise, space below the last row is allowed only after the last record.
    EXPECT_TRUE(place == int(lines.size()) || edge <= bottom + 1);
  }
  float HeightOf(const LineRow& row) const { return list->HeightOf(list->originalData.at(row.itemDataIndex)); }

  std::string FirstShown() const { return list->originalData.at(list->GetRealIndexForItem(list->scrollCursor())).code; }
  // Where a record's row stands on the screen.
  float PlaceOf(const std::string& code) const {
    for (Ref<LineRow>& row : list->object().GetAll<LineRow>()) {
      if (row->shown == code) return row->position().y;
    }
    // NAN equals nothing and is near nothing, so an expectation about a record without a row
    // fails.
    return NAN;
  }
  // Drags from the centre of the screen in six equal steps, one per frame, and lets go while the
  // finger still moves. A positive way pulls the content up, towards later records.
  void Fling(float way) {
    Vec2 at = UIRoot::kDesign / 2;
    Input::Down(0, at);
    Frames(1);
    for (int i = 1; i <= 6; ++i) {
      Input::Move(0, at + Vec2{0, way * float(i) / 6});
      Frames(1);
    }
    Input::Up(0);
  }

  // Declared first and therefore destroyed last, after the references to its objects.
  Engine engine;
  Ref<SceneObject> root;
  Ref<LineList> list;
  Ref<ScrollView> view;
  bool checks = true;
  std::string problems;

 private:
  // Registered before the constructor's body runs, so errors while the scene is built count too.
  // It has to stay below the text that it writes to.
  int listener_ = Log::Listen([this](Log::Kind kind, std::string_view text) {
    if (kind >= Log::kError) problems += std::string(text) + '\n';
  });
};

// The counts lie around the window's nine even rows and twice that number, where a pool is most
// easily one row short, and go on to lists far longer than any pool.
TEST_F(PooledListTest, ShowsEachRecordInItsPlaceHoweverItIsScrolled) {
  for (int count : {0, 1, 9, 18, 19, 20, 100, 10000}) {
    for (bool mixed : {false, true}) {
      SCOPED_TRACE(testing::Message() << count << (mixed ? " mixed" : " even") << " rows");
      list->InitTableView(Lines(count, mixed));
      int objects = list->object().child(0)->childCount();
      Frames(2);
      for (float way : {-300.f, 500.f, 600.f, 600.f, -200.f, -600.f, -600.f}) {
        Fling(way);
        Frames(40);
      }
      for (float share : {1.f, 0.f, 0.5f, 0.98f, 0.1f}) {
        view->SetDragAmount({0, share});
        Frames(2);
      }
      // Scrolling has to reuse the rows made by the build; one more child would mean that the pool
      // grew.
      EXPECT_EQ(list->object().child(0)->childCount(), objects);
      // An ASSERT inside Check leaves only Check, so the loops have to be ended here.
      if (HasFatalFailure()) return;
    }
  }
  // Scrolling shifts the object and its clip offset by opposite amounts, so their sum remains the
  // 40 from the template.
  EXPECT_NEAR(list->object().localPosition().y + list->Get<Panel>()->clipOffset.y, 40, 1) << "the window has moved";
}

TEST_F(PooledListTest, KeepsThePlaceOfAReaderInTheMiddle) {
  for (bool mixed : {false, true}) {
    list->InitTableView(Lines(300, mixed));
    list->PutInFront(Lines(2, mixed, "early "));
    Frames(2);
    EXPECT_EQ(FirstShown(), "early 0") << "a reader at the top sees new records";

    list->ScrollTo(150);
    // Leaves the first row partly cut off, so that a list which merely snaps to a row's edge would
    // be noticed.
    view->MoveBy({0, 31});
    Frames(2);
    std::string first = FirstShown();
    float place = PlaceOf(first);
    list->PutInFront(Lines(5, mixed, "new "));
    list->Append(Lines(70, mixed, "late "));
    Frames(2);
    EXPECT_EQ(FirstShown(), first);
    EXPECT_NEAR(PlaceOf(first), place, 0.01);

    // A row above the window and one within it grow.
    int read = list->scrollCursor();
    // Only the mixed rows really grow here. The growth above the window has to be made up for by
    // scrolling, or the text being read would slide down.
    for (int opened : {read - 2, read + 3}) list->SetState(list->originalData[opened].code, 1);
    Frames(2);
    EXPECT_EQ(FirstShown(), first);
    EXPECT_NEAR(PlaceOf(first), place, 0.01);

    list->ScrollToEnd();
    Frames(2);
    EXPECT_TRUE(list->AtEnd());
    EXPECT_EQ(list->LastInView(), int(list->originalData.size()) - 1);
  }
}

TEST_F(PooledListTest, WhatTheLastRowOpensComesIntoViewBelowItsHead) {
  // Three rows take 60 + 97 + 134 = 291 units and leave room in the window, while 300 fill it many
  // times. With 2000 more, the last row alone is taller than the window.
  for (int count : {3, 300}) {
    for (float more : {100.f, 2000.f}) {
      SCOPED_TRACE(testing::Message() << count << " rows, of which the last opens " << more);
      std::vector<Line> lines = Lines(count, true);
      lines.back().more = more;
      list->InitTableView(lines);
      list->ScrollToEnd();
      Frames(2);
      const std::string last = lines.back().code;
      const float place = PlaceOf(last);
      list->SetState(last, 1);
      EXPECT_EQ(PlaceOf(last), place) << "the head has jumped away from the finger";
      Frames(90);
      const float height = lines.back().height + more;
      const float top = list->object().world().PointBack({0, PlaceOf(last)}).y + list->cellHeight / 2;
      const Rect window = list->Get<Panel>()->View();
      EXPECT_LE(top, window.high.y + 1);
      // A row that fits must be visible down to its end. For a taller one the minimum is the
      // window's 900, which together with the line above pins its head to the window's top.
      EXPECT_GE(top - std::min(height, window.Size().y), window.low.y - 1);
      list->SetState(last, 0);
      Frames(90);
      EXPECT_NEAR(PlaceOf(last), place, 0.01);
    }
  }
}

TEST_F(PooledListTest, HasNoGapAfterRecordsThatArriveWhileARowCloses) {
  std::vector<Line> lines = Lines(3, true);
  lines.back().more = 900;
  list->InitTableView(lines);
  list->SetState(lines.back().code, 1);
  Frames(90);
  list->SetState(lines.back().code, 0);
  Frames(2);
  // Arrives two frames after the closing began. The records then take 291 + 700 = 991 units,
  // enough for the window's 900, so the content must end at or below its lower border.
  list->PutInFront({{"new", 700}});
  Frames(120);
  EXPECT_LE(view->bounds().low.y, list->Get<Panel>()->View().low.y + 1);
}

TEST_F(PooledListTest, FillsOnlyWhatHasChanged) {
  list->InitTableView(Lines(200, false));
  Frames(2);
  LineRow::fills = 0;
  Frames(5);
  EXPECT_EQ(LineRow::fills, 0);
  list->SetState("3", 1);
  EXPECT_EQ(LineRow::fills, 1);
  EXPECT_TRUE(list->Replace({"4"}));
  EXPECT_FALSE(list->Replace({"nobody"}));
  EXPECT_EQ(LineRow::fills, 2);
  // Record 150 has no row at this moment, so its state is kept without a fill.
  list->SetState("150", 1);
  EXPECT_EQ(LineRow::fills, 2);
  view->MoveBy({0, 1000});  // ten rows further
  Frames(1);
  EXPECT_EQ(LineRow::fills, 2 + 5) << "the first five stay above the window";
  list->InitTableView(Lines(200, false));
  EXPECT_EQ(list->State("3"), 0) << "a build forgets the states";
}

TEST_F(PooledListTest, ShowsNothingUntilTheNextBuild) {
  list->InitTableView(Lines(50, false));
  // Check expects rows wherever there are records, which does not hold for a blanked list.
  checks = false;
  list->Blank();
  list->Append(Lines(3, false, "late "));
  view->MoveBy({0, 200});
  Frames(3);
  EXPECT_TRUE(list->object().GetAll<LineRow>().empty());
  checks = true;
  list->RefreshTableView();
  Frames(1);
  EXPECT_EQ(FirstShown(), "0");
}

TEST_F(PooledListTest, AMarkShowsThePartInViewWhileTheListMoves) {
  list->scrollIndicator = SceneObject::Make("mark", &list->object())->Add<Widget>();
  list->scrollIndicator->SetPivot({0.5f, 1});
  list->scrollIndicator->SetAlpha(0);
  // The mark's height is the window's share of the content, 900 * 900 / 3600 = 225, which leaves
  // it 900 - 225 = 675 units to travel. Its pivot is at the top, so at share 0.5 it stands 337.5
  // below the window's upper border.
  list->InitTableView(Lines(36, false));  // 3600 units, of which the window shows 900
  Frames(2);
  for (float share : {0.f, 0.5f, 1.f}) {
    view->SetDragAmount({0, share});
    Frames(1);
    const Widget& mark = *list->scrollIndicator;
    EXPECT_NEAR(mark.height(), 225, 0.1);
    EXPECT_NEAR(mark.object().localPosition().y, list->Get<Panel>()->View().high.y - share * 675, 0.1);
    // A jump by share places the mark but does not make it visible; the fling below does.
    EXPECT_EQ(mark.alpha(), 0);
  }
  Fling(-600);
  Frames(2);
  EXPECT_GT(list->scrollIndicator->alpha(), 0);
  Frames(300);
  EXPECT_EQ(list->scrollIndicator->alpha(), 0);
}

TEST_F(PooledListTest, PutsHeadersBetweenRecords) {
  // Check would take a header for a gap between two records.
  checks = false;
  std::vector<Line> lines = Lines(60, false);
  // Headers stand before records 0, 5 and 10, and count as items. Item 7 is therefore record 5,
  // after two headers and five records, and record 30 is item 33.
  list->InitTableView(lines, {0, 5, 10, 60});
  EXPECT_EQ(list->GetRealIndexForItem(7), 5);
  EXPECT_EQ(list->GetJumpIndexForItem(30), 33);
  auto shown = [&] {
    std::map<float, std::string, std::greater<>> texts;
    for (Ref<LineRow>& row : list->object().GetAll<LineRow>()) texts[row->position().y] = row->shown;
    for (Ref<ListSection>& title : list->object().GetAll<ListSection>())
      texts[title->position().y] = title->label->text();
    std::string all;
    for (const auto& [place, text] : texts) all += text + ' ';
    // Cut to a fixed length, so that the number of rows kept below the window does not matter.
    return all.substr(0, 60);
  };
  const std::string start = "Section 0 0 1 2 3 4 Section 1 5 6 7 8 9 Section 2 10 11 12 1";
  EXPECT_EQ(shown(), start);
  for (float share : {1.f, 0.f}) {
    view->SetDragAmount({0, share});
    Frames(2);
  }
  EXPECT_EQ(shown(), start);
  list->SetStartIndex(30);
  list->RefreshTableView();
  EXPECT_EQ(FirstShown(), "30") << "the headers have moved";
  EXPECT_EQ(list->scrollCursor(), 33);
}

TEST_F(PooledListTest, TellsWhichRecordWasTapped) {
  list->InitTableView(Lines(100, false));
  list->ScrollTo(20);
  Frames(2);
  // The window's upper border is 40 + 450 above the centre of the screen. 250 below it is the
  // middle of the third row, which is record 22 when record 20 comes first.
  Vec2 third = UIRoot::kDesign / 2 + Vec2{0, 40 + 450 - 250};
  Input::Down(0, third);
  Frames(1);
  Input::Up(0);
  Frames(1);
  EXPECT_EQ(list->tapped, std::vector<std::string>{"22"});
}

}  // namespace
