/*
 * Fills those widgets that a layout has with a player's data and skips the absent ones. Show
 * writes name, id, flag, clan and online state itself, then leaves the VIP look, the rank and the
 * campaign's progress to a method each. The name must be written before ShowVip runs, which
 * measures its text to place the icon. A card can be shown again for another player, so parts that
 * don't apply are hidden or reset, not just left alone.
 */
#include "game/social/player_card.h"

#include "engine/locale/texts.h"
#include "game/frame/game_context.h"
#include "game/frame/trimmed.h"
#include "game/locale/script_localization.h"
#include "game/net/pvp_util.h"
#include "game/net/records/player.h"
#include "game/social/medal_rank_title.h"

COMPONENT(PlayerCard)

namespace {

struct VipTier {
  int32_t level;
  const char* frame;
  Colour name, outline;
};
// From the highest level down, as ShowVip takes the first tier that is reached: VIP 12 fails 15
// and gets the frame of 10. Below 7 there is no tier.
const VipTier kVipTiers[] = {{15, "PVP_avtframe3", {0.945f, 0.792f, 0.066f, 1}, {0.717f, 0.259f, 0, 1}},
                             {10, "PVP_avtframe2", {0.396f, 0.992f, 1, 1}, {0.082f, 0.372f, 0.96f, 1}},
                             {7, "PVP_avtframe1", {0.752f, 0.58f, 0.247f, 1}, {0.423f, 0.141f, 0.09f, 1}}};

// Of the titles of medal ranks, from an unknown one on.
const Colour kRankColours[] = {Colour::Hex(0x93a7cf), Colour::Hex(0xf0b888), Colour::Hex(0xeaf1fb),
                               Colour::Hex(0xffdd66), Colour::Hex(0x8cf0ee), Colour::Hex(0x79adff),
                               Colour::Hex(0xb48cff), Colour::Hex(0xff8f80), Colour::Hex(0xff9a6a)};

void Write(const Ref<Label>& label, const std::string& text) {
  if (label) label->SetText(text);
}

void Draw(const Ref<UISprite>& sprite, const std::string& picture) {
  if (sprite) sprite->SetPicture(picture);
}

template <class T>
void SetShown(const Ref<T>& part, bool shown) {
  // A SceneObject is switched itself, a widget through the object it belongs to.
  if constexpr (std::is_same_v<T, SceneObject>) {
    if (part) part->SetActive(shown);
  } else {
    if (part) part->object().SetActive(shown);
  }
}

std::string Amount(const std::string& what, const std::string& value) { return what + ": " + value; }

}  // namespace

std::string PlayerCard::NameOf(const Mp::Pvp::Player& player, bool upperCase, bool codeAlone) {
  // Trimming only decides whether the name is blank; a name that is shown keeps its spaces.
  if (!Trimmed(player.name).empty()) return Label::Literal(upperCase ? Texts::UpperCase(player.name) : player.name);
  std::string code = Label::Literal(player.code);
  return codeAlone ? code : Amount(ScriptLocalization::id_key(), code);
}

std::string PlayerCard::FlagOf(const std::string& country) {
  std::string code = country;
  // The cast matters: std::tolower is undefined for negative values, which a char may hold for
  // letters beyond ASCII.
  for (char& letter : code) letter = char(std::tolower(uint8_t(letter)));
  // "DE" is looked up as "de". Codes of another length, an empty one included, end as unknown_flag
  // without a search.
  const Picture* flag = code.size() == 2 ? Picture::Find(code) : nullptr;
  return flag ? code : "unknown_flag";
}

void PlayerCard::Show(const Mp::Pvp::Player& player) { Show(player, player.playerLevel); }

void PlayerCard::Show(const Mp::Pvp::Player& player, const std::optional<Mp::Pvp::PlayerLevel>& rank) {
  if (sAvatar) sAvatar->ShowPlayer(player.facebookId);
  Write(lName, NameOf(player, upperCase, codeAlone));
  Write(lId,
        player.code.empty() ? "" : Amount(lowerId ? "id" : ScriptLocalization::id_key(), Label::Literal(player.code)));
  Draw(sFlag, FlagOf(player.country.empty() ? noCountry : player.country));
  Write(lNameClan, player.playerClan ? Label::Literal(player.playerClan->name.value_or("")) : "");
  SetShown(gMasterIcon, player.playerClan && player.playerClan->type == CachePvp::CLAN_MASTER);
  SetShown(gViceMasterIcon, player.playerClan && player.playerClan->type == CachePvp::CLAN_VICE_MASTER);
  Draw(sStatusOffline, player.offline ? "status_offline" : "status_online");
  Write(lStatusOffline, player.offline ? ScriptLocalization::offline() : ScriptLocalization::online());
  if (lWinrate) lWinrate->SetText(Amount(ScriptLocalization::win(), ZQNetExtensions::GetWinrateText(player)));
  ShowVip(CachePvp::GetVipFromVipPoint(player.vip));
  ShowRank(rank.value_or(Mp::Pvp::PlayerLevel()));
  if (lLevel || lStars) ShowCampaign(player);
}

void PlayerCard::ShowVip(int32_t level) {
  auto tier = std::ranges::find_if(kVipTiers, [&](const VipTier& each) { return level >= each.level; });
  bool isHigh = tier != std::end(kVipTiers);
  SetShown(sFrameVip, isHigh);
  if (isHigh) Draw(sFrameVip, tier->frame);
  if (lName) {
    lName->SetColour(isHigh ? tier->name : Colour());
    lName->SetOutline(isHigh ? 1 : 0);
    if (isHigh) lName->SetOutlineColour(tier->outline);
  }
  SetShown(sVipIcon, level > 0);
  if (!sVipIcon || level <= 0) return;
  // The pictures count from 0: VIP 1 has Icon__VIP_0.
  sVipIcon->SetPicture("Icon__VIP_" + std::to_string(level - 1));
  if (!vipGap || !lName) return;
  // A text wider than its label ends at the label's width. With the name at x = 10, a text of 80
  // in a label of 200, a gap of 5 and an icon 30 wide, the icon goes to 10 + 80 + 5 + 15 = 110.
  // This counts on the name starting at its position and on both having the same parent.
  float end = lName->object().localPosition().x + std::min(lName->textSize().x, lName->width());
  SceneObject& icon = sVipIcon->object();
  icon.SetLocalPosition({end + vipGap + sVipIcon->width() / 2, icon.localPosition().y});
}

void PlayerCard::ShowRank(const Mp::Pvp::PlayerLevel& rank) {
  Draw(sMedalRank, MedalRankTitle::PictureOf(rank));
  Write(lMedalRank, MedalRankTitle::TextOf(rank));
  // The colours run from 0, the unknown rank, to 8, so the numbers in CachePvp::dictionaryRank
  // must stay within that range.
  if (lMedalRank) lMedalRank->SetColour(kRankColours[MedalRankTitle::RankOf(rank)]);
  Write(lElo, Amount(ScriptLocalization::elo_key(), GameContext::FormatNumber(rank.elo)));
  if (!sMedals) return;
  int32_t stars = MedalRankTitle::MedalsOf(rank);
  // Stars beyond the rank's number of medals are hidden, so a layout needs five to suit every
  // rank. Silver with a medal count of 2 shows four, the first two with PVP_rank_medal_1.
  for (int32_t i = 0; i < sMedals->childCount(); ++i) {
    SceneObject& star = *sMedals->child(i);
    star.SetActive(i < stars);
    star.Get<UISprite>()->SetPicture(i < rank.medal ? "PVP_rank_medal_1" : "PVP_rank_medal_0");
  }
}

void PlayerCard::ShowCampaign(const Mp::Pvp::Player& player) {
  std::array<int32_t, 6> groups = PvpUtil::LevelValueDecode(player.levelValue);
  std::string levels, stars;
  // The values come in pairs of level and stars, a pair for each difficulty. A level of 8 is shown
  // as 7, and 0 stays 0 instead of becoming -1. Stars are capped at the most that the shown level
  // allows.
  for (size_t i = 0; i < groups.size(); i += 2) {
    int32_t level = std::clamp(groups[i] - 1, 0, GameContext::TOTAL_LEVEL);
    levels += (i ? ", " : "") + std::to_string(level);
    stars += (i ? ", " : "") + std::to_string(std::min(groups[i + 1], PvpUtil::MaxStar(level)));
  }
  Write(lLevel, Amount(ScriptLocalization::level(), levels));
  Write(lStars, Amount(ScriptLocalization::star(), stars));
}
