/*
 * Writes a clan's data into those widgets that a layout has, and passes over the others. The
 * emblem and type lookups are static, so rows without a card can use them too.
 */
#include "game/clans/clan_card.h"

#include "engine/locale/texts.h"
#include "game/frame/game_context.h"
#include "game/locale/script_localization.h"
#include "game/net/records/clan.h"

COMPONENT(ClanCard)

namespace {

// An empty term leaves the bare text; otherwise the translated term and a colon go before it.
void WriteAfter(const Term& term, const Ref<Label>& label, const std::string& text) {
  if (label) label->SetText(term.name.empty() ? text : Texts::Get(term.name) + ": " + text);
}

}  // namespace

std::string ClanCard::EmblemOf(int32_t avatar) {
  // Pictures are numbered from 2: emblem 0 gives avt_Avt_02, 7 gives avt_Avt_09 and 15 gives
  // avt_Avt_17. A number out of range is treated as 0.
  int32_t number = (avatar >= 0 && avatar < kEmblems ? avatar : 0) + 2;
  return (number < 10 ? "avt_Avt_0" : "avt_Avt_") + std::to_string(number);
}

std::string ClanCard::TypeOf(int32_t type) {
  // Any type other than CLOSED reads as open.
  return type == ClanInfo::CLOSED ? ScriptLocalization::close() : ScriptLocalization::open();
}

void ClanCard::Show(const ClanInfo& clan, bool hasRefused) {
  const Colour kFull = Colour::Hex(0xff7d9a), kRoom = Colour::Hex(0x93a7cf);
  if (sAvatar) sAvatar->SetPicture(EmblemOf(clan.avatar));
  if (lName) lName->SetText(Label::Literal(clan.name));
  WriteAfter(membersTerm, lTotalMember, std::to_string(clan.totalMember) + '/' + std::to_string(clan.size));
  if (lTotalMember) lTotalMember->SetColour(clan.IsFull() || hasRefused ? kFull : kRoom);
  WriteAfter(scoreTerm, lScore, GameContext::FormatNumber(clan.score));
  if (lRank) lRank->SetText('#' + std::to_string(clan.rank));
  if (lType) lType->SetText(TypeOf(clan.type));
  if (lRequiredLevel) lRequiredLevel->SetText(std::to_string(clan.requiredLevel));
}
