#include "game/map/change_difficult_campaign.h"

#include "engine/object/messages.h"
#include "engine/ui/label.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/map/difficulty.h"
#include "game/map/map_messages.h"
#include "game/map/msl_manager.h"
#include "game/state/cache_game.h"

COMPONENT(ChangeDifficultCampaign)

void ChangeDifficultCampaign::Choose(size_t index) {
  SoundManager::PlayClickButton();
  const Difficulty& wanted = Difficulty::All()[index];
  if (!wanted.gate.Admits() || CacheGame::GetDifficultCampaign() == wanted.name) return;
  CacheGame::SetDifficultCampaign(wanted.name);
  ChangeData();
  FirebaseLogVexnor::LogClickButton(wanted.click);
  MSLManager::Instance()->OnChangeDifficultMode();
  Messages::Send(EventName::OnChangeDifficultMode);
}

void ChangeDifficultCampaign::ChangeData() {
  sIconStarTop->SetPicture(Difficulty::Chosen().StarPicture());
  const std::array tabs{sNomal, sHard, sHell};
  for (size_t i = 0; i < tabs.size(); ++i) {
    const Difficulty& each = Difficulty::All()[i];
    bool chosen = &each == &Difficulty::Chosen(), open = each.gate.IsOpen();
    tabs[i]->SetPicture(std::string(each.tab) + (chosen ? "_a" : ""));
    tabs[i]->object().FindPart<UISprite>("sign")->SetPicture(open ? "" : "sign_lock");
    tabs[i]->object().FindPart<Label>("words")->SetColour(Colour::Hex(chosen ? 0xffffff : open ? 0x93a7cf : 0x5f70a0));
  }
}
