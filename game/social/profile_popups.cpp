#include "game/social/profile_popups.h"

#include "engine/device/device.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/net/login_messages.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/match_kind.h"
#include "game/social/account_link.h"
#include "game/state/social_manager.h"

COMPONENT(PopupShowProfile)
COMPONENT(PopupShowProfileOnTop)

// ---- what both show

void ProfileView::OnEnabled() {
  Messages::Listen(EventName::LoadProfile::LoadProfile, WhileEnabled(this), &ProfileView::OnLoadProfile);
  Messages::Listen(EventName::LoadProfile::LoadProfileLocal, WhileEnabled(this), &ProfileView::OnLoadProfileLocal);
  Messages::Listen(EventName::LoginFacebook::LoggedFacebook, WhileEnabled(this), &ProfileView::OnLoadProfileLocal);
  SocialManager::OnFacebookLoginSuccessed.Add(WhileEnabled(this), [this] {
    if (IsOwn() && m_player.facebookId.empty()) linking_ = Start(AwaitLink());
  });
  AccountLink::OnFacebookFailed.Add(WhileEnabled(this), [this] {
    linking_.Stop();
    ShowUnlinked();
  });
  AccountLink::OnFacebookUser.Add(WhileEnabled(this), [this] {
    if (IsOwn()) card->lName->SetText(Label::Literal(CachePvp::facebookUser->name));
  });
}

bool ProfileView::IsOwn() const { return m_player.code == CachePvp::Code(); }
bool ProfileView::ShowsTournamentRank() const { return CachePvp::LoadMegaRank; }

void ProfileView::OnLoadProfileLocal() { SetUIProfile(PlayerDataUtil::GetPlayerProfileData(), CachePvp::MyInfo()); }

void ProfileView::SetUIProfile(const PlayerProfileData& data, const Mp::Pvp::Player& player) {
  m_player = player;
  if (IsOwn()) {
    m_player.name = CachePvp::Name();
    m_player.facebookId = CachePvp::FacebookId();
  }
  card->Show(m_player, ShowsTournamentRank() ? m_player.megaPlayerLevel : m_player.playerLevel);
  card->lId->object().SetActive(!m_player.code.empty());
  card->Get<ProfileCard>()->Show(m_player, data);
  relation->ShowFor(IsOwn() ? "" : m_player.code);
  buttonFacebook->SetActive(IsOwn() && CachePvp::FacebookId().empty());
  if (IsOwn()) LookUpFriends();
}

// The server may refuse the link, or never answer.
Routine ProfileView::AwaitLink() {
  buttonFacebook->SetActive(false);
  card->sAvatar->ShowPlayer(SocialManager::FBGetUserID());
  co_await Answer<SCFacebookConnect>().OrTell("");
  ShowUnlinked();
}

// Brings the button back, and the player's own name and picture in place of the Facebook user's.
void ProfileView::ShowUnlinked() {
  if (IsOwn() && CachePvp::FacebookId().empty()) OnLoadProfileLocal();
}

void ProfileView::LookUpFriends() {
  if (SocialManager::FBIsLoggedIn())
    SocialManager::CheckFriends();
  else if (!m_player.facebookId.empty())
    AccountLink::LogInAgain();
}

void ProfileView::ButtonLoginFacebook() {
  SoundManager::PlayClickButton();
  AccountLink::LogInToFacebook();
}

void ProfileView::ButtonLoginGamecenter() {
  SoundManager::PlayClickButton();
  AccountLink::LogInToGameCenter();
}

// ---- over a scene

void PopupShowProfile::OnEnabled() {
  ProfileView::OnEnabled();
  Messages::Listen(EventName::LoadProfile::LoadFriendshipStats, WhileEnabled(this), &PopupShowProfile::ShowCounts);
  Messages::Listen(EventName::LoginFacebook::CheckFriends, WhileEnabled(this),
                   [] { CSFriendshipStats{.code = CachePvp::Code()}.Send(); });
  Messages::Listen(EventName::Clan::LoadMyClan, WhileEnabled(this), [this](const SCMyClan& reply) {
    if (!IsOwn()) return;
    m_player.playerClan.reset();
    if (reply.info) m_player.playerClan = PlayerClan{.id = reply.info->id, .name = reply.info->name};
    ShowClan(reply.info ? Label::Literal(reply.info->name) : "");
  });
  ShowDeviceId();
}

// Helps the support to find a device that has never reached the server.
void PopupShowProfile::ShowDeviceId() {
  lDeviceId->SetText("");
  if (CachePvp::isConnectServer) return;
  bool supported = Device::AskForIdentifier([label = lDeviceId](const std::string& id) {
    if (label && CachePvp::Code().empty() && CachePvp::Name().empty()) label->SetText(id);
  });
  if (!supported) lDeviceId->SetText("can't get device ID");
}

// The one on top is active before its player arrives, so this one keeps what it shows.
void PopupShowProfile::OnLoadProfile(const Mp::Pvp::Player& player) {
  if (!PopupManager::Instance()->IsProfilePopupOnTopActive()) ProfileView::OnLoadProfile(player);
}

void PopupShowProfile::SetUIProfile(const PlayerProfileData& data, const Mp::Pvp::Player& player) {
  ProfileView::SetUIProfile(data, player);
  panelClanInfo->Close();
  std::string clan = m_player.playerClan ? m_player.playerClan->name.value_or("") : "";
  ShowClan(clan.empty() ? "" : "[u]" + Label::Literal(clan) + "[/u]");
  ShowWingman(sDroneLeft, WingmanPosType::LeftWingman);
  ShowWingman(sDroneRight, WingmanPosType::RightWingman);
  groupButtonOther->SetActive(IsOwn() && !m_player.name.empty());
  ShowCounts();
  if (IsOwn()) CSFriendshipStats{.code = CachePvp::Code()}.Send();
}

bool PopupShowProfile::ShowsTournamentRank() const {
  return CachePvp::LoadMegaRank || CachePvp::LoadLiveScore == MatchKind::kTournament;
}

void PopupShowProfile::ShowClan(const std::string& name) {
  lNameClan->SetText(name);
  buttonNameClan->SetActive(!name.empty());
}

void PopupShowProfile::ShowWingman(const Ref<UISprite>& picture, WingmanPosType place) {
  CraftEntry wingman = CraftEntry::Equipped(Card::kWingman, place);
  picture->object().SetActive(wingman.Exists());
  if (wingman.Exists()) picture->SetPicture(wingman.Picture());
}

void PopupShowProfile::ShowCounts() {
  const FriendshipStats& own = CachePvp::FriendshipStats;
  lCountNumberRequest->SetText(std::to_string(own.numRequested));
  lCountNumberFriends->SetText(std::to_string(own.numFriend));
  lCountNumberFollowing->SetText(std::to_string(own.numFollow));
  backgroundCountNumberRequest->SetActive(own.numRequested > 0);
}

void PopupShowProfile::ButtonClose() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideProfilePopup();
}

bool PopupShowProfile::OnBack() {
  if (panelClanInfo->object().active())
    panelClanInfo->Close();
  else
    ButtonClose();
  return true;
}

void PopupShowProfile::ButtonListFriendRequest() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->ShowFriendsRequest();
}

void PopupShowProfile::ButtonListFollow() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->ShowFollowPopup();
}

// ---- the clan

void PopupShowProfile::bClanInfo() {
  SoundManager::PlayClickButton();
  if (m_player.playerClan) panelClanInfo->Load(m_player.playerClan->id);
}

void PopupShowProfile::bJoinClan() {
  SoundManager::PlayClickButton();
  Start(panelClanInfo->AskToJoin());
}

void PopupShowProfile::bDenyClan() {
  SoundManager::PlayClickButton();
  panelClanInfo->Close();
  if (m_player.playerClan) Start(PlaceOrder(CSClanInvitationReject{.clanId = m_player.playerClan->id}, {}, kSilent));
}

// ---- over other popups

void PopupShowProfileOnTop::ButtonClose() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideProfilePopupOnTop();
}
