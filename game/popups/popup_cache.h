#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/check.h"
#include "engine/data/json.h"
#include "engine/object/behaviour.h"

// When a popup sends the world chat away, or brings it back.
enum class ChatStep { Never, AtHome, Always };

// A popup that can be opened: what its manager knows of it.
struct PopupRow {
  // Its template is named after it, in lower case: "POPUP_SETTING" is content/templates/popups/popup_setting.json.
  // While there is none, a placeholder opens in its place and says its name.
  const char* key;
  const char* name = nullptr;  // where the key doesn't tell
  // Until it has a template nothing shows, not even a placeholder: it comes by itself or stays on the screen.
  bool quiet = false;
  // This part opens and closes instead of the whole, which stays. The first showing only makes it.
  const char* inside = nullptr;
  // The operation of the popup that follows its showing, and takes what its caller hands over.
  const char* opening = nullptr;
  // The one that closes it, where it does that by itself.
  const char* closing = nullptr;
  ChatStep chatLeaves = ChatStep::Never, chatReturns = ChatStep::Never;
};

// What both popup managers are made of. A popup is made when it is first asked for, kept under its key, and from then
// on only shown and hidden. The one shown last is drawn in front.
class PopupCache {
 public:
  // The popup of this key, or its behaviour; missing when it was never shown or went with its scene.
  Ref<SceneObject> FindPopup(const std::string& key) const;
  template <class T>
  Ref<T> FindPopup(const std::string& key) const {
    Ref<SceneObject> popup = FindPopup(key);
    return popup ? popup->Get<T>() : Ref<T>();
  }

  // Whether the popups that have a template do all that their rows say.
  static void Check(const std::vector<PopupRow>& rows, const ContentCheck::Report& report);

 protected:
  explicit PopupCache(std::vector<PopupRow> rows) : rows_(std::move(rows)) {}
  virtual ~PopupCache() = default;

  void Show(const std::string& key, const Json& argument = {});
  // Makes it where there is none yet, and leaves it as it is.
  Ref<SceneObject> Prepare(const std::string& key, Ref<SceneObject> place = {});
  void Hide(const std::string& key);
  bool IsActive(const std::string& key) const;
  // Calls an operation of the popup or of what it is made of; a placeholder has none.
  bool Tell(const std::string& key, const std::string& operation, const Json& argument = {}) const;
  // Draws it above popups that open later, until it closes.
  void ChangeDepth(const std::string& key, int32_t depthAdd = 5000) const;

  // What shown popups lie below; missing where the scene has no place for them.
  virtual Ref<SceneObject> Place(const PopupRow& row) const = 0;
  // A popup has been hidden.
  virtual void PutAway(SceneObject& popup) const {}

 private:
  const PopupRow& RowOf(const std::string& key) const;
  Ref<SceneObject> OpeningPart(const std::string& key) const;
  Ref<SceneObject> Make(const PopupRow& row, Ref<SceneObject> place);
  Ref<SceneObject> MakePlaceholder(const PopupRow& row, Ref<SceneObject> place);

  std::vector<PopupRow> rows_;
  std::map<std::string, Ref<SceneObject>> popups_;
};
