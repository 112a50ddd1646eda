#pragma once
#include "engine/object/template.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"

// One language in the list of the language panel.
class ElementLanguages : public Behaviour {
 public:
  void CreateItem(Colour colour, const std::string& language);
  void OnClickLanguage();

 private:
  Ref<UISprite> sBackground, sFlag;
  Ref<Label> lLanguage;
  std::string language;

  FIELDS(sBackground, lLanguage, sFlag, language)
  OPERATIONS(OnClickLanguage)
};

// The language panel of the settings: a button with the player's language, which opens a list of all others.
//
// A tap on a language reports it to the server and posts "OnClickChangeLanguage" with its name; the panel then changes
// the language.
class ChangeLanguageManager : public Behaviour {
 public:
  void OnFirstFrame() override;

  // Shows the current language and lists the others.
  void InitElements();
  void OnClickChangeLanguage(const std::string& language);
  void OnClickBtnChangeLanguage();
  void OnClickOutSidePanel();

  // A language's name in that language.
  static std::string GetLanguageConverted(const std::string& language);

 private:
  Template elementPrefab;
  Ref<Label> lCurrentLanguage;
  Ref<SceneObject> listElementsTrans, panelScrollview;
  Ref<SceneObject> more;  // the hint that there are other languages
  Ref<ScrollView> scrollview;
  Ref<UISprite> sButton, sFlag;
  Colour bgColor1 = Colour::Hex(0x403c4f), bgColor2 = Colour::Hex(0x353348);
  std::vector<Ref<ElementLanguages>> listElementLangs;

  FIELDS(elementPrefab, lCurrentLanguage, listElementsTrans, panelScrollview, more, scrollview, sButton, sFlag)
  OPERATIONS(OnClickBtnChangeLanguage, OnClickOutSidePanel)
};

// A button that switches to one fixed language, if that is offered.
class SetLanguage_M : public Behaviour {
 public:
  void OnClick() { ApplyLanguage(); }
  void ApplyLanguage();

 private:
  std::string _Language;

  FIELDS(_Language)
  OPERATIONS(OnClick)
};
