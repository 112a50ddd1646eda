#include "game/popups/popup_cache.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/locale/texts.h"
#include "engine/object/scene.h"
#include "engine/object/statics.h"
#include "engine/object/template.h"
#include "engine/ui/panel.h"
#include "game/popups/back_key.h"
#include "game/popups/popup_manager.h"

namespace {

// The depth distance between popups; the depths of a popup's own panels must stay below it.
constexpr int kBetween = 100;

// A popup that has been shown, and by how much its panels are lifted.
struct ShownPopup {
  Ref<SceneObject> popup;
  PopupCache* manager;
  const PopupRow* row;
  int lift = 0;
  std::string language = Texts::Language();  // when it was made
};

std::vector<ShownPopup> shownPopups;  // of both managers, from the back to the front
STATICS(shownPopups)

// Brings a popup in front of all others, whichever manager they belong to. The open ones are numbered anew from the
// back, so their order never grows beyond their count.
void MoveToFront(SceneObject& popup, PopupCache& manager, const PopupRow& row) {
  std::erase_if(shownPopups, [](const ShownPopup& each) { return !each.popup; });
  auto own = std::find_if(shownPopups.begin(), shownPopups.end(),
                          [&](const ShownPopup& each) { return each.popup == &popup; });
  if (own == shownPopups.end()) own = shownPopups.insert(own, {&popup, &manager, &row});
  std::rotate(own, own + 1, shownPopups.end());
  int lift = 0;
  for (ShownPopup& each : shownPopups) {
    if (each.popup != &popup && !each.popup->activeInTree()) continue;
    lift += kBetween;
    int change = lift - std::exchange(each.lift, lift);
    if (change == 0) continue;
    for (Ref<Panel>& panel : each.popup->GetAll<Panel>(true)) panel->SetOrder(panel->order() + change);
  }
}

// Whether the player has changed the language since the popup was made.
bool IsInOtherLanguage(const Ref<SceneObject>& popup) {
  return std::ranges::any_of(shownPopups, [&](const ShownPopup& each) {
    return popup && each.popup == popup && each.language != Texts::Language();
  });
}

std::string LowerCase(std::string text) {
  for (char& letter : text) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return text;
}

std::string TemplateOf(const PopupRow& row) { return "popups/" + LowerCase(row.key); }

bool Applies(ChatStep step) {
  return step == ChatStep::Always || (step == ChatStep::AtHome && Scenes::ActiveName() == "Home");
}

}  // namespace

void PopupCache::Check(const std::vector<PopupRow>& rows, const ContentCheck::Report& report) {
  for (const PopupRow& row : rows) {
    if (row.isEmpty) continue;
    if (!Template::Exists(TemplateOf(row))) {
      report("the popup " + std::string(row.key) + " has no template " + TemplateOf(row));
      continue;
    }
    Ref<SceneObject> popup = Template(TemplateOf(row)).Example();
    if (row.inside && !popup->FindBelow(row.inside)) report(TemplateOf(row) + " has no part " + row.inside);
  }
}

const PopupRow& PopupCache::RowOf(const std::string& key) const {
  for (const PopupRow& row : rows_) {
    if (row.key == key) return row;
  }
  throw DataError("there is no popup \"" + key + '"');
}

Ref<SceneObject> PopupCache::FindPopup(const std::string& key) const {
  auto found = popups_.find(RowOf(key).key);
  return found == popups_.end() ? Ref<SceneObject>() : found->second;
}

// The object that is activated and deactivated when the popup opens and closes.
Ref<SceneObject> PopupCache::OpeningPart(const std::string& key) const {
  Ref<SceneObject> popup = FindPopup(key);
  const char* inside = RowOf(key).inside;
  return popup && inside ? popup->FindBelow(inside) : popup;
}

Ref<SceneObject> PopupCache::Arrange(const std::string& key) {
  const PopupRow& row = RowOf(key);
  if (row.isEmpty) return {};
  Ref<SceneObject> place = Place(row);
  if (!place) {
    Log::Error("the scene " + Scenes::ActiveName() + " has no place for the popup " + key);
    return {};
  }
  Ref<SceneObject>& popup = popups_[key];
  if (IsInOtherLanguage(popup) && !IsActive(key)) std::exchange(popup, {})->Destroy();
  if (!popup) popup = InstantiateAsleep(TemplateOf(row), place);
  if (!popup) return {};
  if (popup->parent() != place) popup->SetParent(place, false);
  MoveToFront(*popup, *this, row);
  return popup;
}

void PopupCache::Show(const std::string& key) {
  bool existed = bool(FindPopup(key));
  Ref<SceneObject> popup = Arrange(key);
  if (!popup) return;
  if (existed && RowOf(key).inside) OpeningPart(key)->SetActive(true);
  popup->SetActive(true);
  SendChatAway(key);
}

void PopupCache::Hide(const std::string& key) {
  if (Ref<SceneObject> part = OpeningPart(key)) {
    part->SetActive(false);
    if (!RowOf(key).inside) PutAway(*part);
  }
  BringChatBack(key);
}

void PopupCache::ForgetContents() {
  for (const PopupRow& row : rows_) {
    if (row.outlastsAccount) continue;
    if (row.back == Back::Closes && IsActive(row.key)) Close(row.key);
    if (IsActive(row.key)) continue;
    if (Ref<SceneObject> popup = FindPopup(row.key)) popup->Destroy();
  }
}

void PopupCache::SendChatAway(const std::string& key) const {
  if (Applies(RowOf(key).chatLeaves)) PopupManager::Instance()->HideChatWorldPopup();
}

void PopupCache::BringChatBack(const std::string& key) const {
  if (Applies(RowOf(key).chatReturns)) PopupManager::Instance()->ShowChatWorldPopup();
}

bool PopupCache::IsActive(const std::string& key) const {
  Ref<SceneObject> part = OpeningPart(key);
  return part && part->activeInTree();
}

bool PopupCache::AnswerBack(const PopupRow& row) {
  if (Ref<AnswersBack> popup = FindPopup(row.key)->GetInChildren<AnswersBack>()) return popup->OnBack();
  if (row.back == Back::Closes) Close(row.key);
  return row.back != Back::Passes;
}

bool PopupCache::TakeBackKey() {
  std::vector<ShownPopup> open;
  std::ranges::copy_if(shownPopups, std::back_inserter(open),
                       [](const ShownPopup& each) { return each.popup && each.manager->IsActive(each.row->key); });
  if (std::ranges::any_of(open, [](const ShownPopup& each) { return each.row->back == Back::Blocks; })) return true;
  return std::any_of(open.rbegin(), open.rend(),
                     [](const ShownPopup& each) { return each.manager->AnswerBack(*each.row); });
}

void PopupCache::Raise(const std::string& key) {
  if (IsActive(key)) MoveToFront(*FindPopup(key), *this, RowOf(key));
}
