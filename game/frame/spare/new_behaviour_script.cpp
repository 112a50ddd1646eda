#include "game/frame/spare/new_behaviour_script.h"

#include "engine/draw/camera.h"
#include "engine/input/input.h"

COMPONENT(NewBehaviourScript)

void NewBehaviourScript::OnFrame() { SetPosition(Camera::MainView().ToWorld(Input::PointerPosition())); }
