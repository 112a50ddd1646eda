#pragma once
#include "engine/ui/label.h"
#include "game/frame/singleton.h"

// Covers a change of scenes: it hangs on over the next one and fades.
class Curtain : public Behaviour {
 public:
  static inline Ref<Curtain> fading;

  void Open();
};

// The way from one scene to the next: it covers the screen with a panel, loads in the background and tells how far it
// is. Each scene that can be left has one; it serves a single change, and further wishes are ignored.
class LoadingSceneManager : public Singleton<LoadingSceneManager> {
 public:
  void LoadSceneHomeUI(const std::string& sceneName) { LoadScene(homeUI, sceneName); }
  void LoadSceneMainUI(const std::string& sceneName) { LoadScene(mainUI, sceneName); }

  bool loadingOpened = false;  // a change is under way; whoever wants another asks this first

 private:
  void LoadScene(Ref<SceneObject> panel, const std::string& sceneName);
  Routine Load(std::string sceneName);

  Ref<Label> percentText;           // may be missing
  Ref<SceneObject> homeUI, mainUI;  // where there is none, the scenes change at once
  Ref<Curtain> curtain;             // holds them

  FIELDS(percentText, homeUI, mainUI, curtain)
  OPERATIONS(LoadSceneHomeUI, LoadSceneMainUI)
};

// One of the tips, another one each time the panel opens.
class LoadingSceneTooltip : public Behaviour {
 public:
  static constexpr int kTips = 11;

  void OnEnabled() override;

 private:
  Ref<Label> lToolTip;

  FIELDS(lToolTip)
};
