#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/locale/texts.h"
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "game/locale/change_language_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/state/state_change.h"
#include "tests/game/home/home_play.h"
#include "tests/game/net/accounts.h"

namespace {

std::string Shown(const char* name) { return Scenes::Find(name)->Get<Label>()->text(); }

SceneObject& RowOf(const std::string& language) {
  for (Ref<ElementLanguages>& row : Scenes::FindAll<ElementLanguages>()) {
    if (row->object().FindPart<Label>("lLanguage")->text() == ChangeLanguageManager::GetLanguageConverted(language))
      return row->object();
  }
  throw std::runtime_error("no row for " + language);
}
Vec2 PixelOf(const SceneObject& object) { return ViewOf(object).ToPixels(object.world().Point({})); }
std::string Point(Vec2 pixel) { return std::to_string(pixel.x) + ',' + std::to_string(pixel.y); }

TEST_F(Play, ThePanelSwitchesTheLanguageWhileItIsOpen) {
  Texts::SetLanguage("English");
  std::string toldServer;
  int listener = StateChange::Told.Add([&](const StateChange& change) { toldServer = change.now.Text(); });

  Open("Languages");
  EXPECT_EQ(Shown("lCurrentLanguage"), "English");
  EXPECT_EQ(Shown("title"), "Victory!");
  hand.Tap("button");
  hand.Tap(Point(PixelOf(RowOf("French"))));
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

class LanguagesTest : public HomePlay {
 protected:
  ~LanguagesTest() override { Texts::SetLanguage("English"); }

  // Opens the list, scrolls to the language and taps it.
  void Choose(const std::string& language) {
    hand.Tap("languages/button");
    hand.Wait(0.3);
    const Vec2 middle = PixelOf(Scenes::Find("panelScrollview")->FindPart<ScrollView>("scrollview")->object());
    for (int drags = 0; drags < 10; ++drags) {
      const float way = middle.y - PixelOf(RowOf(language)).y;
      if (std::abs(way) < 215) break;
      hand.Down(Point(middle));
      hand.MoveTo(Point(middle + Vec2{0, std::clamp(way, -200.f, 200.f)}), 0.3);
      hand.Wait(0.3);  // so that the list doesn't go on by itself
      hand.Up();
      hand.Wait(1);
    }
    hand.Tap(Point(PixelOf(RowOf(language))));
    hand.Wait(0.1);
  }
};

TEST_F(LanguagesTest, EachIsChosenFromTheListAndStays) {
  GoOnline();
  GoHome();
  scene().ShowSettingPopup();
  hand.Wait(0.5);
  constexpr const char* kCodes[][2] = {{"Chinese (Simplified)", "CN"},
                                       {"French", "FR"},
                                       {"German", "DE"},
                                       {"Indonesian", "ID"},
                                       {"Italian", "IT"},
                                       {"Japanese", "JP"},
                                       {"Korean", "KR"},
                                       {"Russian", "RU"},
                                       {"Spanish", "ES"},
                                       {"Thai", "TH"},
                                       {"Turkish", "TR"},
                                       {"Vietnamese", "VN"},
                                       {"English", "GB-ENG"},
                                       {"Portuguese", "PT"}};
  for (auto [language, code] : kCodes) {
    Choose(language);
    EXPECT_EQ(Texts::Language(), language);
    EXPECT_EQ(server.Take("change_language").at(0)["language"], Json(code));
    EXPECT_EQ(Scenes::Find("popup_setting")->FindBelow("title")->Get<Label>()->text(), ScriptLocalization::settings());
    EXPECT_TRUE(Shown("lLevel").starts_with(ScriptLocalization::level_upgrade() + ' ')) << "behind the settings";
  }

  // A change of account deletes the saved game, but not the choice.
  Restart();
  EXPECT_EQ(Texts::Language(), "Portuguese");
  CachePvp::ClearPlayerPref();
  Texts::SetLanguage("Portuguese");
  server.Answer(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  Restart();
  ASSERT_TRUE(hand.WaitUntil([] { return CacheGame::GetMaxLevel("Normal") == 20; }, 5));
  Restart();
  EXPECT_EQ(Texts::Language(), "Portuguese");

  // A choice made offline reaches the server with the next connection.
  server.isDown = true;
  server.Drop();
  GoHome();
  scene().ShowSettingPopup();
  hand.Wait(0.5);
  server.TakeEvents();
  Choose("Vietnamese");
  server.isDown = false;
  ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 6));
  EXPECT_NE(server.connections.back().find("language_alpha2=VN"), std::string::npos);
  EXPECT_TRUE(server.Take("change_language").empty());
}

}  // namespace
