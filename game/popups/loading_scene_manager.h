#pragma once
#include "engine/ui/label.h"
#include "game/frame/singleton.h"

// The backdrop of the loading screen. It survives the scene change, and fades out over the new scene once its pictures
// are loaded.
class Curtain : public Behaviour {
 public:
  void Open();

 private:
  Routine Fade();
};

// The loading screen: it covers the screen with a panel, loads the next scene in the background and shows the progress.
// Each scene that can be left has one. It serves a single change; further requests are ignored.
class LoadingSceneManager : public Singleton<LoadingSceneManager> {
 public:
  void LoadSceneHomeUI(const std::string& sceneName) { LoadScene(homeUI, sceneName); }
  void LoadSceneMainUI(const std::string& sceneName) { LoadScene(mainUI, sceneName); }

  bool loadingOpened = false;  // a scene change is under way

 private:
  void LoadScene(Ref<SceneObject> panel, const std::string& sceneName);
  Routine Load(std::string sceneName);

  Ref<Label> percentText;           // may be missing
  Ref<SceneObject> homeUI, mainUI;  // without a panel the scene changes at once
  Ref<Curtain> curtain;             // the parent of both panels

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
