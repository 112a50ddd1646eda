/*
 * Lets the player choose a language and shows the choice in the panel. InitElements fills the
 * button and the rows; a tapped row sends its language as a message, which the manager listens for
 * from its first frame on. The manager then switches the texts, fills its rows again and tells the
 * rest of the game. SetLanguage_M switches the texts directly and sends neither message itself.
 */
#include "game/locale/change_language_manager.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "engine/ui/button.h"
#include "game/frame/sound_manager.h"
#include "game/locale/language_change.h"
#include "game/locale/sprite_name_const.h"
#include "game/state/state_change.h"

COMPONENT(ElementLanguages)
COMPONENT(ChangeLanguageManager)
COMPONENT(SetLanguage_M)

static constexpr MessageType<std::string> kChosen{"OnClickChangeLanguage"};

void ElementLanguages::CreateItem(Colour color, const std::string& name) {
  sBackground->SetColour(color);
  // Keeps the name that Texts uses, since this is what a tap sends; the converted name is only for
  // the label.
  language = name;
  lLanguage->SetText(ChangeLanguageManager::GetLanguageConverted(name));
  sFlag->SetPicture(SpriteNameConst::GetLanguageFlagCode(name));
}

void ElementLanguages::OnClickLanguage() {
  SoundManager::PlayClickButton();
  // The flag's picture name is what gets reported, so another picture here would also change the
  // report.
  StateChange{.what = StateChange::kLanguage, .now = sFlag->spriteName()}.Tell();
  Messages::Send(kChosen, language);
}

void ChangeLanguageManager::OnFirstFrame() {
  Messages::Listen(kChosen, this, &ChangeLanguageManager::OnClickChangeLanguage);
  InitElements();
}

void ChangeLanguageManager::InitElements() {
  const std::string& current = Texts::Language();
  lCurrentLanguage->SetText(GetLanguageConverted(current));
  sFlag->SetPicture(SpriteNameConst::GetLanguageFlagCode(current));

  std::vector<std::string> others = Texts::Languages();
  std::erase(others, current);
  std::sort(others.begin(), others.end());
  // Rows are made once and then reused. After a switch the former language takes the place of the
  // new one among the others, so their number stays the same.
  if (listElementLangs.empty()) {
    for (size_t i = 0; i < others.size(); ++i) {
      Ref<SceneObject> row = Instantiate(elementPrefab, listElementsTrans);
      row->SetLocalPosition({0, -8 - 50.f * i});
      listElementLangs.push_back(row->Get<ElementLanguages>());
    }
  }
  // Without a choice, the button is a plain row.
  more->SetActive(!others.empty());
  sButton->SetPicture(others.empty() ? "ui_row" : "ui_button_quiet");
  sButton->Get<Button>()->SetEnabled(!others.empty());
  for (size_t i = 0; i < std::min(others.size(), listElementLangs.size()); ++i) {
    listElementLangs[i]->CreateItem(i % 2 ? bgColor2 : bgColor1, others[i]);
  }
}

// The order matters: InitElements reads the current language, and listeners to OnLanguageChange
// must find the new texts in place.
void ChangeLanguageManager::OnClickChangeLanguage(const std::string& language) {
  panelScrollview->SetActive(false);
  Texts::SetLanguage(language);
  InitElements();
  Messages::Send(EventName::OnLanguageChange);
}

void ChangeLanguageManager::OnClickBtnChangeLanguage() {
  SoundManager::PlayClickButton();
  // Opens the panel only if it has rows to show; otherwise it ends up closed.
  panelScrollview->SetActive(!panelScrollview->activeInTree() && !listElementLangs.empty());
  scrollview->ResetPosition();
}

void ChangeLanguageManager::OnClickOutSidePanel() { panelScrollview->SetActive(false); }

std::string ChangeLanguageManager::GetLanguageConverted(const std::string& language) {
  static constexpr const char* kOwnNames[][2] = {
      {"Chinese (Simplified)", "中文"},
      {"French", "Français"},
      {"German", "Deutsch"},
      {"Indonesian", "Bahasa Indonesia"},
      {"Italian", "Italiano"},
      {"Japanese", "日本語"},
      {"Korean", "한국어"},
      {"Portuguese", "Português"},
      {"Russian", "Русский язык"},
      {"Spanish", "Español"},
      {"Thai", "ภาษาไทย"},
      {"Turkish", "Türkçe"},
      {"Vietnamese", "Tiếng Việt"},
  };
  // Names that aren't in the table come back unchanged, such as "English".
  for (auto [name, own] : kOwnNames) {
    if (language == name) return own;
  }
  return language;
}

void SetLanguage_M::ApplyLanguage() {
  if (auto offered = Texts::Offered(_Language)) Texts::SetLanguage(*offered);
}
