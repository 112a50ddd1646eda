/*
 * Draws the boards of the ranking popup: each list takes the boards meant for its tab and hands
 * their players to its rows. A board arrives as a message, fresh or kept; OnLoaded compares its
 * number with what TypeOf gives for the tab, and RepositionList then reveals the list if its tab
 * is the chosen one. Lists and rows read the kind of ranking from PopupManager::typeRank and
 * CachePvp::LoadMegaRank, so both must be set before a board arrives.
 */
#include "game/social/leaderboard_lists.h"

#include "engine/object/messages.h"
#include "game/frame/game_context.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/popups/popup_manager.h"
#include "game/social/popup_leaderboard.h"

COMPONENT(InfiniteListPopulator)
COMPONENT(InfiniteListPopulatorLocal)
COMPONENT(InfiniteListPopulatorFacebook)
COMPONENT(InfiniteItemBehavior)

int32_t RankBoard::TypeOf(RankTab tab) {
  // A kind has a block of three numbers, in the order world, local, Facebook: the local board of
  // matches is 0 + 1 = 1, that of two against two 9 + 1 = 10.
  constexpr int32_t kFirstOfMatches = 0, kFirstOfCampaign = 3, kFirstOfTournament = 6, kFirstOfPairs = 9;
  int32_t kind = PopupManager::Instance()->typeRank;
  // The tournament is tested first because its flag overrides typeRank.
  int32_t first = CachePvp::LoadMegaRank ? kFirstOfTournament
                  : kind == kMatches     ? kFirstOfMatches
                  : kind == kPairs       ? kFirstOfPairs
                                         : kFirstOfCampaign;
  return first + int32_t(tab);
}

bool RankBoard::IsPvp() { return CachePvp::LoadMegaRank || PopupManager::Instance()->typeRank == kMatches; }

// ---- the lists

void LeaderboardList::OnCreated() {
  ListOf::OnCreated();
  using namespace EventName::LoadLeaderboard;
  constexpr MessageType<Mp::Pvp::Leaderboard> kMessages[][4] = {
      {LoadedWorldRank, LoadedCacheWorldRank, LoadedWorldMegaRank, LoadedCacheWorldMegaRank},
      {LoadedLocalRank, LoadedCacheLocalRank, LoadedLocalMegaRank, LoadedCacheLocalMegaRank},
      {LoadedFacebookRank, LoadedCacheFacebookRank, LoadedFacebookMegaRank, LoadedCacheFacebookMegaRank}};
  for (const auto& message : kMessages[int(tab_)]) Messages::Listen(message, this, &LeaderboardList::OnLoaded);
}

void LeaderboardList::OnLoaded(const Mp::Pvp::Leaderboard& board) {
  // Campaign, matches and two against two share their messages, so only the number tells whether
  // this board is the one on show.
  if (board.type == RankBoard::TypeOf(tab_)) InitTableView(board.topRanking);
}

// The popup has hidden the lists of all tabs; that of the chosen one appears once it has its rows.
void LeaderboardList::RepositionList() {
  // Rows may be ready after the popup has closed or gone to another tab; the list then stays
  // hidden.
  Ref<PopupLeaderboard> popup = PopupLeaderboard::Instance();
  if (!popup || popup->tab() != tab_) return;
  object().SetActive(true);
  PooledList::RepositionList();
}

void LeaderboardList::JumpTo30() {
  SetStartIndex(30);
  RefreshTableView();
}

void LeaderboardList::OnClick(const Mp::Pvp::Player& player) { PopupManager::Instance()->ShowProfilePopup(player); }

// ---- their rows

void ShowPlace(int32_t place, Label& number, UISprite& frame, UISprite& light) {
  const Colour kLights[] = {Colour::Hex(0xffab1a), Colour::Hex(0x8aa0ca),
                            Colour::Hex(0xc67a44)};  // gold, silver, bronze
  // Places outside 1 to 3, zero included, keep the plain number, and the early return keeps place
  // - 1 within kLights. Place 2 gives PVP_top2_frame and the silver of kLights[1].
  bool isTop = place >= 1 && place <= 3;
  frame.object().SetActive(isTop);
  light.object().SetActive(isTop);
  number.object().SetActive(!isTop);
  number.SetText(std::to_string(place));
  if (!isTop) return;
  frame.SetPicture("PVP_top" + std::to_string(place) + "_frame");
  light.SetColour(kLights[place - 1]);
}

void InfiniteItemBehavior::SetData(const Mp::Pvp::Player& player) {
  bool isMega = CachePvp::LoadMegaRank, isPvp = RankBoard::IsPvp();
  int32_t kind = PopupManager::Instance()->typeRank;
  item->SetActive(!isPvp && kind == RankBoard::kCampaign);
  itemPVP->SetActive(isPvp);
  item2v2->SetActive(!isPvp && kind == RankBoard::kPairs);

  // A copy, so that the player's own row can take name and Facebook id from CachePvp in place of
  // the board's.
  Mp::Pvp::Player shown = player;
  shown.data.clear();
  bool isOwn = player.code == CachePvp::Code();
  if (isOwn) shown.name = CachePvp::Name(), shown.facebookId = CachePvp::FacebookId();
  PlayerCard& card = *Get<PlayerCard>();
  card.Show(shown, isMega ? player.megaPlayerLevel : player.playerLevel);
  // Switched both ways, as the same row may show an ordinary board later. The card treats these
  // widgets as optional, but a row here needs them.
  card.sMedalRank->object().SetActive(!isMega);
  card.lMedalRank->object().SetActive(!isMega);
  card.lWinrate->object().SetActive(!isMega);

  ShowAsOwn(isOwn);
  ShowPlace(player.ranking, *lNumber, *sBigFrame, *light);
  ShowSeason(player);
}

void InfiniteItemBehavior::ShowSeason(const Mp::Pvp::Player& player) {
  const auto& season = player.pvP2vs2SeasonData;
  // Without season data, score and win rate become empty texts, so nothing stays from the row's
  // previous player.
  std::string chest = season ? season->chestName.value_or("") : "", title = CachePvp::MedalRank2v2Title(chest);
  lMedalRank2v2->SetText(title);
  sMedalRank2v2->object().SetActive(!title.empty());
  sMedalRank2v2->SetPicture(CachePvp::GetSpriteNameChest(chest));
  lSeasonScore->SetText(season ? ScriptLocalization::season_score() + ": " + GameContext::FormatNumber(season->score)
                               : "");
  lWinrate2v2->SetText(season ? ScriptLocalization::win() + ": " + ZQNetExtensions::GetWinrateText2v2(player) : "");
}
