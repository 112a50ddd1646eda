#include "engine/locale/texts.h"
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "game/locale/script_localization.h"
#include "game/state/state_change.h"
#include "tests/play.h"

namespace {

std::string Shown(const char* name) { return Scenes::Find(name)->Get<Label>()->text(); }

TEST_F(Play, ThePanelSwitchesTheLanguageWhileItIsOpen) {
  Texts::SetLanguage("English");
  std::string toldServer;
  int listener = StateChange::Told.Add([&](const StateChange& change) { toldServer = change.now.Text(); });

  Open("Languages");
  EXPECT_EQ(Shown("lCurrentLanguage"), "English");
  EXPECT_EQ(Shown("title"), "Victory!");
  hand.Tap("button");
  hand.Tap("360,672");  // below Arabic and Chinese stands French
  EXPECT_EQ(Shown("lCurrentLanguage"), "Français");
  EXPECT_EQ(Shown("title"), "Victoire !");
  EXPECT_EQ(ScriptLocalization::yes(), "Oui");
  EXPECT_EQ(toldServer, "fr");
  EXPECT_FALSE(Scenes::Find("panelScrollview"));  // closed, so not found

  hand.Tap("button");
  hand.Tap("360,1000");  // beside the list
  EXPECT_FALSE(Scenes::Find("panelScrollview"));

  toldServer.clear();
  hand.Tap("english");
  EXPECT_EQ(Texts::Language(), "English");
  EXPECT_EQ(toldServer, "");
  StateChange::Told.Remove(listener);
}

}  // namespace
