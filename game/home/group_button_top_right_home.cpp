#include "game/home/group_button_top_right_home.h"

#include "engine/object/messages.h"
#include "engine/time/tween.h"
#include "game/frame/extension_methods.h"
#include "game/net/client_config.h"
#include "game/net/event_name.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

COMPONENT(ButtonTopRightHome)
COMPONENT(GroupButtonTopRightHome)
COMPONENT(ButtonBottomLeftHomeCommunity)

namespace {

constexpr float kSlideSeconds = 0.1f;
// Up to this level the community asks for attention.
constexpr int32_t kLastLevelOfNewPlayers = 21;

bool AreClansOn() { return CachePvp::sCClientConfig().turnOnTeam != 0; }
bool IsCommunity(const ButtonTopRightHome& button) { return button.object().name() == "B_Community"; }

bool IsListed(const ButtonTopRightHome& button) {
  return button.canShow && button.object().name() != "B_Glory" && (!IsCommunity(button) || AreClansOn());
}

Tween SlideTo(SceneObject& button, float height) {
  Tweens::End(&button);
  return LocalMoveYTo(&button, height, kSlideSeconds).RealTime();
}

}  // namespace

void ButtonTopRightHome::OnCreated() {
  if (IsCommunity(*this) && CacheGame::GetMaxLevel3Difficult() <= kLastLevelOfNewPlayers) SetShowFirst(true);
}

void ButtonTopRightHome::SetShowFirst(bool showFirst) {
  showFirst_ = showFirst;
  if (callingLamp) callingLamp->SetActive(showFirst);
  Ref<GroupButtonTopRightHome> group = parent()->Get<GroupButtonTopRightHome>();
  if (group && (showFirst || !object().active())) group->RePosition();
}

void GroupButtonTopRightHome::OnCreated() {
  for (SceneObject* child : object().children()) child->SetLocalPosition({});
  // The buttons stay active for a moment, so that each can find out whether it asks for attention.
  ExtensionMethods::Delay(
      *this, kSlideSeconds,
      [this] {
        listButton = object().GetAll<ButtonTopRightHome>(true);
        isOpen ? Open() : RePosition();
      },
      true);
}

void GroupButtonTopRightHome::bClick() {
  isOpen = !isOpen;
  arrow->SetLocalAngle(isOpen ? 180 : 0);
  isOpen ? Open() : Close();
}

void GroupButtonTopRightHome::Open() {
  int slot = 0;
  for (bool first : {true, false}) {
    for (Ref<ButtonTopRightHome>& button : listButton) {
      if (button->showFirst() != first) continue;
      button->object().SetActive(IsListed(*button));
      if (IsListed(*button)) SlideTo(button->object(), HeightOfSlot(slot++));
    }
  }
}

void GroupButtonTopRightHome::Close() {
  for (Ref<ButtonTopRightHome>& button : listButton)
    SlideTo(button->object(), 0).Then([button] { button->object().SetActive(false); });
}

void GroupButtonTopRightHome::RePosition() {
  if (isOpen) return;
  int slot = 0;
  for (Ref<ButtonTopRightHome>& button : listButton) {
    SceneObject& shown = button->object();
    Tweens::End(&shown);
    shown.SetLocalPosition({0, button->showFirst() ? HeightOfSlot(slot++) : 0});
    shown.SetActive(button->showFirst());
  }
}

void ButtonBottomLeftHomeCommunity::OnCreated() {
  Messages::Listen(EventName::UIHome::SetTurnOnTeamSCClientConfig, this, &ButtonBottomLeftHomeCommunity::RefreshUI);
  RefreshUI();
}

void ButtonBottomLeftHomeCommunity::RefreshUI() { object().SetActive(!AreClansOn()); }
