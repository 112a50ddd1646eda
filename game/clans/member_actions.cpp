#include "game/clans/member_actions.h"

#include "engine/object/messages.h"
#include "game/clans/my_clan.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/clan_war_messages.h"
#include "game/net/event_name.h"
#include "game/social/player_card.h"
#include "game/state/cache_pvp.h"

COMPONENT(MemberActions)

// ---- questions

void MemberActions::ShowPopupConfirm() {
  using Text = ScriptLocalization;
  struct Question {
    std::string text, role;
  } question;
  switch (CachePvp::typeActionMemberClan) {
    case ToVice: question = {Text::msg_upgrading_member(), "[177e18]" + Text::clan_vice() + "[-]"}; break;
    case ToMember: question = {Text::msg_downgrading_member(), Text::clan_member()}; break;
    case ToMaster: question = {Text::msg_upgrading_member(), "[e28d26]" + Text::clan_master() + "[-]"}; break;
    case Kick: {
      std::string name = CachePvp::memberPlayer ? PlayerCard::NameOf(*CachePvp::memberPlayer, false, true) : "";
      question = {Filled(Text::msg_kick_member(), "member", name), ""};
      break;
    }
    default: question = {Text::msg_quit_clan(), ""};
  }
  textConfirm->SetText(question.text);
  textConfirmMember->SetText(question.role);
  popupConfirm->SetActive(true);
}

void MemberActions::ShowSetMasterPopup(int32_t type) {
  textPopupOk->SetText(type == 1 ? Filled(ScriptLocalization::msg_clan_cant_have_more_vice(), "numbers", "2")
                                 : ScriptLocalization::msg_you_have_to_set_master());
  popupHaveToSetMaster->SetActive(true);
}

void MemberActions::bQuit() {
  SoundManager::PlayClickButton();
  const auto& clan = CachePvp::clanInfo;
  if (CachePvp::TypeMemberClan == CachePvp::CLAN_MASTER && clan && clan->totalMember > 1) return ShowSetMasterPopup(0);
  CachePvp::memberPlayer = CachePvp::MyInfo();
  CachePvp::typeActionMemberClan = Leave;
  ShowPopupConfirm();
}

void MemberActions::bOkConfirm() {
  constexpr Refusal kKickRefusals[] = {{SCClanKickMember::CLAN_NOT_EXIST, ScriptTerms::msg_clan_not_exist},
                                       {SCClanKickMember::UNAUTHORITY, ScriptTerms::msg_permission_error},
                                       {SCClanKickMember::NOT_CLAN_MEMBER, ScriptTerms::msg_not_member_in_clan},
                                       kNoOther};
  constexpr Refusal kLeaveRefusals[] = {{SCClanLeave::CLAN_NOT_EXIST, ScriptTerms::msg_clan_not_exist},
                                        {SCClanLeave::NOT_A_MEMBER, ScriptTerms::msg_you_not_member_in_clan},
                                        {SCClanLeave::GRANT_MASTER_BEFORE_LEAVE, ScriptTerms::msg_need_set_to_master},
                                        kNoOther};
  constexpr Refusal kPromotionRefusals[] = {
      {Refusal::kAnyOther, ScriptTerms::error, [] { ShowSuccess(ScriptLocalization::error()); }}};
  auto promoted = [](const SCClanGrantViceMaster&) { ShowSuccess(ScriptLocalization::success()); };
  auto left = [](const SCClanLeave&) { MyClan::Change(CachePvp::HAS_NO_CLAN); };
  SoundManager::PlayClickButton();
  popupConfirm->SetActive(false);
  if (!CachePvp::memberPlayer) return;
  const std::string& member = CachePvp::memberPlayer->code;
  switch (CachePvp::typeActionMemberClan) {
    case ToVice: Start(PlaceOrder(CSClanGrantViceMaster{.member = member}, promoted, kPromotionRefusals)); break;
    case ToMember: Start(PlaceOrder(CSClanRevokeViceMaster{.member = member}, {}, kSilent)); break;
    case ToMaster: Start(PlaceOrder(CSClanGrantMaster{.member = member}, {}, kSilent)); break;
    case Kick: Start(PlaceOrder(CSClanKickMember{.member = member}, {}, kKickRefusals)); break;
    case Leave: Start(PlaceOrder(CSClanLeave{}, left, kLeaveRefusals)); break;
  }
}
