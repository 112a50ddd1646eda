#include "game/state/social_manager.h"

#include "engine/device/device.h"
#include "engine/device/secrets.h"

void SocialManager::FBLogIn() { Device::Note("social log in"); }
void SocialManager::FBLogOut() { Device::Note("social log out"); }
std::string SocialManager::FBGetUserToken() { return Secrets::Get("M_FacebookUserToken"); }
void SocialManager::SetFriendsFacebookToServer() { Device::Note("social friends"); }
