// Home, map and match hub with everything on at once: pass, card offer, all invitations, and news. Whatever else shows,
// each button can be tapped, and no words lie on others.

#include "engine/draw/camera.h"
#include "engine/object/messages.h"
#include "engine/ui/button.h"
#include "engine/ui/pointer.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "game/map/level_item_obj.h"
#include "game/map/map_messages.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/home/home_play.h"

namespace {

constexpr std::pair<const char*, Vec2> kShapes[] = {{"3:4", {960, 1280}}, {"9:16", {720, 1280}}, {"9:21", {720, 1680}}};

class ClearScreensTest : public HomePlay {
 protected:
  ClearScreensTest() {
    CacheGame::SetMaxLevel("Normal", 26);
    CacheGame::SetTotalCoinJorVO(20000);
    VuroCacheGame::SetIsRoyalPackSubscribedBefore(1);
    CacheGame::PopupCardPackIsSelling = 1;
    VuroCacheGame::SetTimeFinishSaleCardPack();
    GoOnline();
  }

  void OpenWithEverything(const std::string& scene) {
    Open("Empty");
    Open(scene);
    run().ShowTextRunningPopup(std::string(150, 'x'), -360, 0, "");
    server.Push("opponent_finding_notify", R"({"token": "a", "gold": 300, "player": {"code": "7"}})");
    server.Push("opponent_finding_notify", R"({"token": "t", "type": 1, "gold": 9000, "player": {"code": "9"}})");
    server.Push("coop_pvp_notify", R"({"roomId": "r", "gold": 200, "players": [{}]})");
    hand.Wait(1);
    ASSERT_TRUE(run().IsTextRunningPopupActive());
    if (scene == "PVPMain") return;
    for (const char* each : {"btnRoyalPack", "btnCardPack", "duelOffer", "tournamentOffer", "roomOffer"})
      ASSERT_TRUE(Shows(each)) << each;
  }

  void ExpectAllClear() {
    std::vector<Ref<Button>> buttons = Scenes::FindAll<Button>();
    std::erase_if(buttons, [](const Ref<Button>& each) { return !IsShown(*each) || Scrolls(*each); });
    std::vector<Ref<Label>> words = Scenes::FindAll<Label>();
    std::erase_if(words, [](const Ref<Label>& each) { return !IsShown(*each) || each->text().empty(); });

    for (Ref<Button>& button : buttons) {
      ExpectTappable(*button);
      for (Ref<Label>& each : words) {
        bool isOwn = each->object().IsBelow(button->object());
        if (!isOwn && !Scrolls(*each)) ExpectApart(*each, *button, button->Get<Widget>()->WorldArea());
      }
    }
    for (size_t i = 0; i < words.size(); ++i) {
      for (size_t j = 0; j < i; ++j) {
        const Label &one = *words[i], &two = *words[j];
        Rect common = AreaOf(one).Common(AreaOf(two));
        bool passes = Scrolls(one) != Scrolls(two) && HasPlate(Scrolls(one) ? two : one, common.Middle());
        if (!passes) ExpectApart(one, two, common);
      }
    }
  }

 private:
  static bool IsShown(const Behaviour& part) {
    Ref<Shading> shading = Shading::Over(&part.object());
    return part.isActive() && shading && shading->shownAlpha() > 0.1f;
  }
  // Whether it may lie behind something, since the player can scroll it. The next level never may.
  static bool Scrolls(const Behaviour& part) {
    Ref<LevelItemObj> level = part.object().GetInParents<LevelItemObj>();
    bool isNext = level && level->object().name() == "level" + std::to_string(CacheGame::GetMaxLevel("Normal"));
    return part.object().GetInParents<ScrollView>() && !isNext;
  }

  // The middle half of its area, in each direction, takes taps.
  static void ExpectTappable(const Button& button) {
    for (Vec2 share : {Vec2{0.5f, 0.5f}, {0.25f, 0.25f}, {0.75f, 0.25f}, {0.25f, 0.75f}, {0.75f, 0.75f}}) {
      Rect area = button.Area();
      Vec2 point = button.object().world().Point(area.low + area.Size() * share);
      Ref<TouchArea> taker = Pointer::At(Screen::Panels().ToPixels(point));
      if (taker == &button) continue;
      ADD_FAILURE() << button.object().Path() << "\n  can't be tapped, for it lies behind\n  "
                    << (taker ? taker->object().Path() : "nothing, but outside the screen");
      return;
    }
  }

  static Rect AreaOf(const Label& words) { return words.object().world().Around(words.TextArea()); }
  // What scrolls may pass behind words that have a plate of their own.
  static bool HasPlate(const Label& words, Vec2 point) {
    for (Ref<SceneObject> at = words.object().parent(); at; at = at->parent()) {
      Ref<UISprite> plate = at->Get<UISprite>();
      if (plate && plate->WorldArea().Contains(point)) return true;
    }
    return false;
  }
  static void ExpectApart(const Label& words, const Behaviour& other, Rect area) {
    constexpr float kSlack = 0.04f;
    Vec2 common = AreaOf(words).Common(area).Size();
    if (common.x < kSlack || common.y < kSlack) return;
    ADD_FAILURE() << "the words of " << words.object().Path() << "\n  and " << other.object().Path()
                  << "\n  lie on each other";
  }
};

TEST_F(ClearScreensTest, EachButtonCanBeTappedAndNoWordsLieOnOthers) {
  for (auto [name, pixels] : kShapes) {
    Screen::SetPixels(pixels);
    for (const char* scene : {"Home", "PVPMain"}) {
      SCOPED_TRACE(std::string(scene) + " in " + name);
      OpenWithEverything(scene);
      ExpectAllClear();
    }
    OpenWithEverything("SelectLevel");
    for (int32_t next : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 105}) {
      SCOPED_TRACE("the map at level " + std::to_string(next) + " in " + name);
      CacheGame::SetMaxLevel("Normal", next);
      Messages::Send(EventName::OnChangeDifficultMode);
      hand.Wait(0.05);
      ExpectAllClear();
    }
    CacheGame::SetMaxLevel("Normal", 26);
  }
}

}  // namespace
