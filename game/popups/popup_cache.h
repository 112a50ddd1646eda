#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/check.h"
#include "engine/object/behaviour.h"

// When a popup hides the world chat, or shows it again.
enum class ChatStep { Never, AtHome, Always };

// What the back key does to a popup when it is the one in front. A popup that does more is an AnswersBack (back_key.h).
enum class Back {
  Closes,  // by its Hide operation
  Stays,   // takes the key and stays open, since the player must answer
  Passes,  // leaves the key to what is behind it: bars and tickers
  Blocks,  // stays, and keeps the key from all others wherever it lies
};

// A popup that can be opened: what its manager knows of it.
struct PopupRow {
  // Its template is named after it, in lower case: "POPUP_SETTING" is content/templates/popups/popup_setting.json.
  const char* key;
  Back back = Back::Closes;
  bool isEmpty = false;  // has no template: it is opened and closed, but shows nothing
  // The child that opens and closes while the popup's root stays active. The first Show only creates the popup.
  const char* inside = nullptr;
  ChatStep chatLeaves = ChatStep::Never, chatReturns = ChatStep::Never;
  bool outlastsAccount = false;  // a change of account neither closes it nor makes it forget what it waits for
};

// The base of both popup managers. A popup is created on first use, cached under its key, and from then on only shown
// and hidden. The one shown last is drawn in front.
//
// A manager's operation that hands something to its popup is declared in the manager and defined beside the popup:
//
//   void PopupManager::ShowVipPopup(bool openFromHome) { Open<PopupVip>("vip")->SetOpenFromHome(openFromHome); }
class PopupCache {
 public:
  // The popup with this key, or its behaviour; missing when it was never shown or was destroyed with its scene. An
  // unknown key throws DataError.
  Ref<SceneObject> FindPopup(const std::string& key) const;
  template <class T>
  Ref<T> FindPopup(const std::string& key) const {
    Ref<SceneObject> popup = FindPopup(key);
    return popup ? popup->GetInChildren<T>(true) : Ref<T>();
  }

  // Calls the Hide operation of the popup with this key.
  virtual void Close(std::string_view key) = 0;
  // Hands a press of the back key to the open popups of both managers, from the front one on, until one takes it.
  // Returns false if none did.
  static bool TakeBackKey();

  // Reports missing templates, and those that lack the part which their row names.
  static void Check(const std::vector<PopupRow>& rows, const ContentCheck::Report& report);

 protected:
  explicit PopupCache(std::vector<PopupRow> rows) : rows_(std::move(rows)) {}
  virtual ~PopupCache() = default;

  void Show(const std::string& key);
  // Shows the popup and returns its behaviour.
  template <class T>
  Ref<T> Open(const std::string& key) {
    Show(key);
    return FindPopup<T>(key);
  }
  // For a popup that takes its data first and then activates itself: makes it and puts it in front, still inactive.
  template <class T>
  Ref<T> Prepare(const std::string& key) {
    if (Arrange(key)) SendChatAway(key);
    return FindPopup<T>(key);
  }
  void Hide(const std::string& key);
  // For a change of account. Closes the popups that the back key closes, and destroys all closed ones, since they keep
  // what they last showed.
  void ForgetContents();
  // For a popup that closes itself: calls that operation in place of deactivating it.
  template <class T, class Base>
  void HideBy(const std::string& key, void (Base::*close)()) {
    if (Ref<T> popup = FindPopup<T>(key)) ((*popup).*close)();
    BringChatBack(key);
  }
  bool IsActive(const std::string& key) const;
  // Brings an open popup to the front, as opening it does. What opens later stands before it.
  void Raise(const std::string& key);

  // The parent for shown popups; missing when the scene has none.
  virtual Ref<SceneObject> Place(const PopupRow& row) const = 0;
  // Called after a popup has been hidden.
  virtual void PutAway(SceneObject& popup) const {}

 private:
  const PopupRow& RowOf(const std::string& key) const;
  Ref<SceneObject> OpeningPart(const std::string& key) const;
  // Makes the popup if need be and puts it in its place, in front of the others.
  Ref<SceneObject> Arrange(const std::string& key);
  bool AnswerBack(const PopupRow& row);
  void SendChatAway(const std::string& key) const;
  void BringChatBack(const std::string& key) const;

  std::vector<PopupRow> rows_;
  std::map<std::string, Ref<SceneObject>> popups_;
};
