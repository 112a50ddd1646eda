#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/object/template.h"
#include "engine/time/tween.h"
#include "engine/ui/scroll_view.h"
#include "game/lists/list_row.h"
#include "game/lists/list_section.h"

// A scrolling list of any length. It shows its records with a fixed number of rows: in every frame it works out from
// the scroll position which records are in view, and fills only the rows whose record has changed. The named lists
// derive from ListOf, in record_list.h; README.md shows how.
//
// It sits on the object of a Panel and a ScrollView. Everything here may also be called while that object is inactive.
class PooledList : public Behaviour {
 public:
  static constexpr const char *listItemTag = "listItem", *listSectionTag = "listSection";

  Template itemPrefab, sectionPrefab;  // a row; a header, by default "lists/section"
  float cellHeight = 94, padding = 0;  // a closed row, and the gap below it
  int poolSize = 0;                    // the number of rows; 0 for as many as the window holds, and extraBuffer more
  int extraBuffer = 10;                // rows beyond the window, half of them above it
  bool enableLog = true;
  Ref<ScrollView> draggablePanel;  // by default the one on its own object
  Ref<Widget> scrollIndicator;     // a mark beside the rows that shows the part in view while the list moves
  FIELDS(itemPrefab, sectionPrefab, cellHeight, padding, poolSize, extraBuffer, enableLog, draggablePanel,
         scrollIndicator)

  // ---- what is on show

  // The data indices of the first and the last record in view.
  int scrollCursor() const { return PlaceAt(Scrolled()); }
  int LastInView() const { return PlaceAt(Scrolled() + Window()); }
  bool AtEnd() const { return Scrolled() > Hidden() - 0.5f; }
  // Scrolls until this data index is the first in view, or as far as the list goes.
  void ScrollTo(int dataIndex);
  void ScrollToEnd() { ScrollTo(Size()); }
  // Keeps this much of the window's upper and lower end free for what stands there.
  void LeaveFree(float above, float below);

  // Shows nothing until the next build.
  void Blank();
  // Fills all rows again, when something outside the records has changed.
  void Refill();

  // ---- a state for each record, by its key: which buttons a friend's row shows, whether a mail is open. A build
  // forgets them.

  std::map<std::string, int> dictionaryType;
  int State(const std::string& key, int first = 0) const;
  // Also measures the record and fills its row again.
  void SetState(const std::string& key, int state);

  // ---- section headers. Each takes the place of a record, so a data index counts both; a record index doesn't.

  // The records before which headers stand, and the first one in view, as of the next build.
  void SetSectionIndices(const std::vector<int>& records) { sections_ = records; }
  void SetStartIndex(int record) { startIndex = GetJumpIndexForItem(record); }
  int GetRealIndexForItem(int dataIndex) const { return dataIndex - HeadersAbove(dataIndex); }
  int GetJumpIndexForItem(int record) const { return record + HeadersAbove(record); }
  std::string GetTitleForSection(int section) const { return "Section " + std::to_string(section); }

  // ---- what rows report

  Event<int, bool> InfiniteItemIsPressedEvent;
  Event<int> InfiniteItemIsClickedEvent;
  void itemIsPressed(int dataIndex, bool isDown);
  void itemClicked(int dataIndex);

  void OnCreated() override;
  void OnLateFrame() override;

 protected:
  // Starts anew with this many records, at startIndex.
  void Build(int records);
  // Makes room for more records. Those in front don't move what a reader who has scrolled down is reading.
  void Insert(int count, bool inFront);
  void RefillRecord(int record);

  // A row that is never shown. A list of rows of different heights measures its records with it.
  ListRow& ruler() const;

  // What each named list does.
  virtual void FillRow(ListRow& row, int record) = 0;
  virtual float HeightOf(int record) const = 0;
  virtual std::string KeyOf(int record) const = 0;
  virtual void Clicked(int record) {}
  // Whether rows slide in one after the other. After a build they are then hidden until RepositionList, which the list
  // calls 0.1 s later.
  virtual bool SlidesIn() const { return false; }
  virtual void RepositionList();
  // Whether a reader at the end stays there when heights or the window change. Else the first record in view stays.
  virtual bool KeepsEnd() const { return false; }

  int startIndex = 0;  // a data index

 private:
  struct Slot {
    Ref<ListRow> row;
    int place = -1;  // the data index that it shows
    bool stale = false;
  };

  void CheckTemplates() const;
  void RefreshPool();
  void Hide(Slot& slot);
  // Fills the rows whose place has come into view. Runs in every frame.
  void Arrange();
  void Fill(Slot& slot, int place);
  void ShowHeaders(int from, int to);
  void Measure(int from, int to);
  void AddUp(int from = 0);  // from the first height that has changed
  void AddUpInPlace();
  void AddUpOpened(int place);
  void FitWindow();
  void UpdateScrollIndicator();

  Panel& panel() const { return *draggablePanel->Get<Panel>(); }
  float Window() const { return panel().clipRegion.height; }
  float Scrolled() const { return -panel().clipOffset.y; }
  float Hidden() const { return std::max(0.f, tops_.back() - Window()); }
  int Size() const { return int(heights_.size()); }
  int PlaceAt(float way) const;
  int HeadersAbove(int dataIndex) const;
  bool IsHeader(int place) const { return std::binary_search(headers_.begin(), headers_.end(), place); }

  std::vector<int> sections_, headers_;  // as given, and the data indices at which the headers stand
  // The height of each data index and its distance from the list's start; tops_ ends with the length of the list.
  std::vector<float> heights_, tops_{0};
  std::vector<Slot> slots_;               // data index n is shown by slot n modulo their number
  std::vector<Ref<ListSection>> titles_;  // the n-th header likewise
  Ref<Widget> table_;                     // the rows' parent, as tall as the list; inactive while nothing is shown
  mutable Ref<ListRow> ruler_;
  Tween appearance_;
  Region window_;  // the clip region for which the rows are placed
  float freeAbove_ = 0, freeBelow_ = 0;
  bool isUpdatingList = false, indicated_ = false;
};
