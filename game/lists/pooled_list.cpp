/*
 * Keeps one height for each data index in heights_ and their running sums in tops_, and works out
 * from these and the panel's clip offset which data indices are in view. Build, Insert and the
 * refills change heights_ through Measure; AddUp or one of its variants must follow before
 * anything is placed, as all positions are read from tops_. Arrange then gives each data index in
 * range to slot index modulo pool and fills only slots that are new to their place or stale. It
 * also runs in every late frame, so scrolling needs no call of its own.
 */
#include "game/lists/pooled_list.h"

#include "engine/device/log.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"

namespace {

constexpr float kAtRest = 0.5f;  // scrolled by less than this, a list is at its start

}  // namespace

void PooledList::OnCreated() {
  CheckTemplates();
  if (!draggablePanel) draggablePanel = Get<ScrollView>();
}

void PooledList::CheckTemplates() const {
  if (!itemPrefab) Log::Error("InfiniteListPopulator:: itemPrefab is not assigned");
}

// ---- building

void PooledList::RefreshPool() {
  // Looked up here as well, so that a build does not depend on OnCreated having run.
  if (!draggablePanel) draggablePanel = Get<ScrollView>();
  if (!table_) {
    Ref<SceneObject> table = SceneObject::Make("table", &draggablePanel->object());
    table_ = table->Add<Widget>();
    table_->SetPivot({0.5f, 1});
    draggablePanel->content = table_;
  }
  // With a window of 940, cells of 94 and an extraBuffer of 10 this gives 10 + 10 = 20 rows. The
  // pool only grows.
  size_t size = poolSize > 0 ? poolSize : extraBuffer + int(Window() / cellHeight);
  if (size <= slots_.size()) return;
  if (enableLog) Log::Info("REFRESH POOL SIZE:::" + std::to_string(size));
  // A larger pool changes index modulo pool, so every binding of a row to its place is void and
  // all rows are filled afresh.
  for (Slot& slot : slots_) Hide(slot);
  while (slots_.size() < size) {
    Ref<SceneObject> made = InstantiateAsleep(itemPrefab, &table_->object());
    made->SetTag(listItemTag);
    Ref<ListRow> row = made->Get<ListRow>();
    row->listPopulator = this;
    if (Ref<TouchArea> area = made->Get<TouchArea>()) {
      area->onClick.Add(row, [row] { row->HandleClick(); });
      area->onPress.Add(row, [row] { row->HandlePress(true); });
      area->onRelease.Add(row, [row] { row->HandlePress(false); });
    }
    slots_.push_back({row});
  }
}

void PooledList::Hide(Slot& slot) {
  slot.row->object().SetActive(false);
  slot.place = -1;
}

void PooledList::Build(int records) {
  RefreshPool();
  for (Slot& slot : slots_) Hide(slot);
  // Goes before Measure, since a record's height may depend on its state.
  dictionaryType.clear();
  appearance_.End();

  headers_.clear();
  // Each header pushes the later ones down by one: sections {0, 3} with 5 records give headers at
  // 0 and 4, and 7 data indices. The sections must rise, as headers_ is searched by bisection.
  for (int record : sections_) {
    if (record < records)
      headers_.push_back(record + int(headers_.size()));
    else if (enableLog)
      Log::Warning("InfiniteListPopulator.InitTableView() section index " + std::to_string(record) +
                   " value is larger than last data index and is ignored");
  }
  if (!sectionPrefab) sectionPrefab = "lists/section";
  // No more headers than slots can be placed at once, so further titles would stay unused.
  while (titles_.size() < std::min(headers_.size(), slots_.size())) {
    Ref<SceneObject> made = InstantiateAsleep(sectionPrefab, &table_->object());
    made->SetTag(listSectionTag);
    titles_.push_back(made->Get<ListSection>());
  }

  heights_.resize(records + headers_.size());
  Measure(0, Size());
  AddUp();
  table_->object().SetActive(!SlidesIn());
  ScrollTo(startIndex);
  if (SlidesIn()) appearance_ = DelayedCall(this, 0.1f, [this] { RepositionList(); }).RealTime();
}

void PooledList::RepositionList() {
  table_->object().SetActive(true);
  if (!SlidesIn()) return;
  for (Slot& slot : slots_) {
    // Counts from the first record in view: if that is 12, the row at 15 gets 3, and those above
    // the window get 0.
    if (slot.place >= 0) slot.row->TweenAppear(std::max(0, slot.place - scrollCursor()));
  }
}

// Only switches the table off; heights, states and bound slots stay as they are.
void PooledList::Blank() {
  appearance_.End();
  if (table_) table_->object().SetActive(false);
}

// The new records must already be in the data, because Measure asks for their heights. They get no
// headers: those that exist move along with their records.
void PooledList::Insert(int count, bool inFront) {
  if (!table_) RefreshPool();
  heights_.insert(inFront ? heights_.begin() : heights_.end(), count, 0);
  if (inFront) {
    for (int& header : headers_) header += count;
    for (Slot& slot : slots_) slot.place += slot.place < 0 ? 0 : count;
    // Moves each filled row to the slot that its new place calls for, so none has to be filled
    // again. With 20 slots and 3 new records, the row of place 18 goes from slot 18 to slot 1,
    // which is 21 modulo 20.
    std::rotate(slots_.rbegin(), slots_.rbegin() + count % int(slots_.size()), slots_.rend());
  }
  int from = inFront ? 0 : Size() - count;
  Measure(from, from + count);
  AddUp(from);
  // tops_[count] is the height of all that was put in front. At the start of the list nothing
  // moves, so the new records show.
  if (inFront && Scrolled() > kAtRest) draggablePanel->MoveBy({0, tops_[count]});
  Arrange();
}

// ---- measures

void PooledList::Measure(int from, int to) {
  for (int place = from; place < to; ++place)
    heights_[place] = IsHeader(place) ? cellHeight + padding : HeightOf(GetRealIndexForItem(place));
}

// Heights of 94, 94 and 200 give tops of 0, 94, 188 and 388. The sums up to `from` must still be
// right, as the loop builds on them.
void PooledList::AddUp(int from) {
  tops_.resize(heights_.size() + 1);
  for (size_t i = from; i < heights_.size(); ++i) tops_[i + 1] = tops_[i] + heights_[i];
  window_ = panel().clipRegion;
  table_->SetSize({window_.width, tops_.back()});
  // The region's y is its centre, so this puts the table's upper edge at the window's.
  table_->object().SetLocalPosition({window_.x, window_.y + window_.height / 2});
  draggablePanel->UpdateScrollbars();
}

// Adds up changed heights. What is being read stays where it is: the first record in view, or the end if the list keeps
// it.
void PooledList::AddUpInPlace() {
  // Everything up to AddUp is read from the old sums. If the reader is at 300 among rows of 94,
  // the first in view is 3, by 18; when record 0 grows by 106, its top moves to 388 and the list
  // to 406.
  float scrolled = Scrolled(), length = tops_.back();
  bool atEnd = KeepsEnd() && Hidden() > 0 && AtEnd();
  bool within = scrolled > -kAtRest && scrolled < Hidden() + kAtRest;
  int first = PlaceAt(scrolled);
  float into = scrolled - tops_[first];
  AddUp();
  float to = atEnd ? scrolled + tops_.back() - length : tops_[first] + into;
  // A list that is pulled past one of its ends is not clamped and keeps its overshoot.
  if (within) to = std::clamp(to, 0.f, Hidden());
  if (to != scrolled) draggablePanel->MoveBy({0, to - scrolled});
}

// Adds up the heights after a record was opened or closed. If it is in view, the rows below it give way. What it opens
// below the window is then scrolled into view, as far as its head stays there.
void PooledList::AddUpOpened(int place) {
  if (KeepsEnd() || place < scrollCursor() || place > LastInView()) return AddUpInPlace();
  AddUp(place);
  // In a window of 500 scrolled to 100, a record from 450 to 750 scrolls the list to 250, which
  // shows its end. If it reached 1100, the list would stop at 450, with its head at the upper
  // edge.
  float scrolled = Scrolled(), to = std::min(tops_[place], std::max(scrolled, tops_[place + 1] - Window()));
  constexpr float kRate = 10;  // slow enough that no double tap hits a button that comes to lie under the finger
  draggablePanel->GlideBy({0, to - scrolled}, kRate);
}

// Made on first use and kept out of slots_, so Arrange never gives it a place. It knows the list,
// so that it can ask for a record's state while measuring.
ListRow& PooledList::ruler() const {
  if (!ruler_) {
    ruler_ = InstantiateAsleep(itemPrefab, &object())->Get<ListRow>();
    ruler_->listPopulator = const_cast<PooledList*>(this);
  }
  return *ruler_;
}

// Takes the last top that is not beyond `way`: with tops of 0, 94 and 188, both 94 and 150 give 1.
// Ways outside the list give its first or last index, and an empty list gives 0.
int PooledList::PlaceAt(float way) const {
  auto after = std::upper_bound(tops_.begin(), tops_.end(), way);
  return std::clamp(int(after - tops_.begin()) - 1, 0, std::max(0, Size() - 1));
}

// Counts the headers strictly before a data index: with headers at 0 and 4, index 5 has two above
// it and so is record 3.
int PooledList::HeadersAbove(int dataIndex) const {
  return int(std::lower_bound(headers_.begin(), headers_.end(), dataIndex) - headers_.begin());
}

void PooledList::ScrollTo(int dataIndex) {
  // Size() is a valid index here, as tops_ has one entry more than heights_; it leads to the end.
  float way = tops_[std::clamp(dataIndex, 0, Size())];
  draggablePanel->SetDragAmount({0, Hidden() > 0 ? std::min(1.f, way / Hidden()) : 0});
  Arrange();
}

void PooledList::LeaveFree(float above, float below) {
  if (!table_) RefreshPool();
  // The amounts replace the earlier ones, so only the difference counts and a repeated call
  // changes nothing. Going from 0 to 60 above takes 60 off the height and lowers the centre by 30,
  // which leaves the lower edge in place.
  float lower = above - std::exchange(freeAbove_, above), higher = below - std::exchange(freeBelow_, below);
  Region& window = panel().clipRegion;
  window.height -= lower + higher;
  window.y += (higher - lower) / 2;
  Arrange();
}

// Places the rows in a window that has changed.
void PooledList::FitWindow() {
  float scrolled = Scrolled();
  // window_ still holds the old region until AddUp, so this asks whether the reader was at the end
  // before the change.
  bool staysAtEnd = KeepsEnd() && scrolled > tops_.back() - window_.height - kAtRest;
  AddUp();
  float share = Hidden() > 0 ? std::clamp(scrolled / Hidden(), 0.f, 1.f) : 0;
  draggablePanel->SetDragAmount({0, staysAtEnd ? 1 : share});
}

// ---- rows

void PooledList::OnLateFrame() {
  if (!table_) return;
  Arrange();
  UpdateScrollIndicator();
}

void PooledList::Arrange() {
  if (isUpdatingList) return;  // a row that is being filled has changed the list; the next frame takes it up
  isUpdatingList = true;
  RefreshPool();
  if (panel().clipRegion != window_) FitWindow();

  int pool = int(slots_.size());
  int from = std::clamp(scrollCursor() - extraBuffer / 2, 0, std::max(0, Size() - pool));
  // Low rows can put more records in the window than cellHeight suggests. With 20 slots, the first
  // in view at 30 and the last at 47, `from` moves from 25 to 28, so that 47 still gets a row.
  from = std::max(from, std::min(LastInView() + 1, Size()) - pool);
  int to = std::min(from + pool, Size());
  ShowHeaders(from, to);
  for (int place = from; place < to; ++place) {
    Slot& slot = slots_[place % pool];
    if (IsHeader(place)) {
      if (slot.place >= 0) Hide(slot);
      continue;
    }
    // Set even when no fill follows, because Insert gives rows new places without filling them.
    slot.row->itemDataIndex = place;
    SceneObject& row = slot.row->object();
    if (slot.place != place || slot.stale) Fill(slot, place);
    // Rows are placed by the centre of a closed cell, whatever their own height: a top of 188
    // gives -235.
    Vec2 at{row.localPosition().x, -(tops_[place] + cellHeight / 2)};
    if (row.localPosition() != at) row.SetLocalPosition(at);
  }
  // Cleared only here, so a return between the two assignments would stop the list from updating.
  isUpdatingList = false;
}

void PooledList::Fill(Slot& slot, int place) {
  slot.place = place;
  // Cleared before the row is filled: if filling it calls for a refill of the same record, the
  // mark set then survives until the next frame.
  slot.stale = false;
  slot.row->itemNumber = int(&slot - slots_.data());
  slot.row->object().SetName("item" + std::to_string(place));
  slot.row->object().SetActive(true);
  slot.row->Rest();
  Guarded("row", [&] { FillRow(*slot.row, GetRealIndexForItem(place)); });
}

// The titles don't remember which header they show, so all are switched off and those in range set
// again.
void PooledList::ShowHeaders(int from, int to) {
  if (titles_.empty()) return;
  for (Ref<ListSection>& title : titles_) title->object().SetActive(false);
  for (int section = HeadersAbove(from); section < int(headers_.size()) && headers_[section] < to; ++section) {
    ListSection& title = *titles_[section % titles_.size()];
    title.object().SetActive(true);
    title.object().SetLocalPosition({0, -(tops_[headers_[section]] + cellHeight / 2)});
    title.label->SetText(GetTitleForSection(section));
  }
}

void PooledList::Refill() {
  if (!table_) return;
  for (Slot& slot : slots_) slot.stale = true;
  Measure(0, Size());
  AddUpInPlace();
  Arrange();
}

void PooledList::RefillRecord(int record) {
  int place = record;
  // Turns a record index into a data index: with headers at 0 and 4, record 3 becomes 4 and then
  // 5.
  for (int header : headers_) place += header <= place;
  for (Slot& slot : slots_) slot.stale |= slot.place == place;
  float height = heights_[place];
  Measure(place, place + 1);
  if (heights_[place] != height) AddUpOpened(place);
  Arrange();
}

int PooledList::State(const std::string& key, int first) const {
  auto found = dictionaryType.find(key);
  return found == dictionaryType.end() ? first : found->second;
}

void PooledList::SetState(const std::string& key, int state) {
  dictionaryType[key] = state;
  // Goes through all records, as several may share a key. The state is kept even if none has it
  // yet.
  for (int record = 0, records = Size() - int(headers_.size()); record < records; ++record) {
    if (KeyOf(record) == key) RefillRecord(record);
  }
}

// ---- touches, and the mark that shows the position

void PooledList::itemIsPressed(int dataIndex, bool isDown) {
  int record = GetRealIndexForItem(dataIndex);
  if (enableLog) Log::Info("Pressed down item " + std::to_string(record) + (isDown ? " True" : " False"));
  InfiniteItemIsPressedEvent(record, isDown);
}

void PooledList::itemClicked(int dataIndex) {
  // Worked out before Clicked, which may change the list; listeners still get the index of the
  // record that was tapped.
  int record = GetRealIndexForItem(dataIndex);
  if (enableLog) Log::Info("Clicked item " + std::to_string(record));
  Clicked(record);
  InfiniteItemIsClickedEvent(record);
}

void PooledList::UpdateScrollIndicator() {
  if (!scrollIndicator) return;
  bool moves = draggablePanel->currentMomentum().y != 0;
  if (moves != std::exchange(indicated_, moves))
    FadeTo(scrollIndicator, moves ? 0.25f : 0, moves ? 0 : 0.25f).RealTime();
  constexpr float kShortest = 40;
  // In a window of 500, a list of 2000 gives a mark of 125, which has moved 187.5 at half way. A
  // list of 10000 would give 25, so the mark stays at 40.
  float share = Window() / std::max(Window(), tops_.back()), height = std::max(kShortest, share * Window());
  float way = Hidden() > 0 ? std::clamp(Scrolled() / Hidden(), 0.f, 1.f) * (Window() - height) : 0;
  SceneObject& mark = scrollIndicator->object();
  scrollIndicator->SetHeight(height);
  mark.SetLocalPosition({mark.localPosition().x, panel().View().high.y - way});
}
