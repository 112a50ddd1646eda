/*
 * Draws a line of the clan's room in one of three ways: a request for cards, a system note, or
 * plain speech, which is left to ChatLine. The content type chooses both the height and the
 * layout, so the two choices must agree. For a request, a single check decides which donate button
 * is shown and, when the inactive one is clicked, which reason is told. The giving itself is
 * passed to ClanChatTab.
 */
#include "game/clans/clan_chat_line.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "game/clans/clan_chat_list.h"
#include "game/clans/clan_chat_tab.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/records/clan.h"
#include "game/popups/gates.h"
#include "game/popups/toast.h"
#include "game/state/cache_pvp.h"
#include "game/state/craft_entry.h"
#include "game/state/sheets.h"
#include "game/state/tormek_mail.h"

COMPONENT(InfiniteItemChatClan)

namespace {

constexpr float kRequestHeight = 164, kNoteHeight = 84;

// Why the player can't give a card to this request; none if nothing is in the way.
const char* ObstacleOf(const Chat& line, const ClanDonateData& request, bool hasGiven) {
  const Card* card = Card::OfMail(request.cardType);
  bool hasCard = card && card->type && card->Count() > 0;
  // The first obstacle that applies is the one told, so the order matters: for a deleted request
  // of their own, players read that they can't give to themselves.
  if (ChatLine::IsOwn(line)) return ScriptTerms::msg_cant_donate_yourself;
  if (line.isDeleted) return ScriptTerms::msg_request_no_longer_available;
  if (!hasCard) return ScriptTerms::msg_not_enough_card;
  // A gift is known from the row's state as soon as the server confirms it, and from the donors
  // once the line is updated.
  if (hasGiven || std::ranges::count(request.donaters, CachePvp::Code())) return ScriptTerms::msg_request_duplicate;
  return request.received >= request.maxCanReceive ? ScriptTerms::msg_request_fully : nullptr;
}

// The cards of that craft which the player has, and those that its next rank takes, or took for the highest one.
std::string HoldingOf(int32_t cardType) {
  const Card* card = Card::OfMail(cardType);
  if (!card || !card->type) return "";
  // Without the cap, a craft of rank SSS would ask the sheet for a rank beyond the last. With 12
  // cards and 40 needed the text is "[b]12[/b]/40".
  int32_t next = std::min(int32_t(CraftEntry(card->craft, card->type).rank()) + 1, int32_t(Rank::SSS));
  return "[b]" + std::to_string(card->Count()) + "[/b]/" + std::to_string(RankSheet::Get(next).card_evolve);
}

}  // namespace

float InfiniteItemChatClan::HeightOf(const Chat& line, const Chat* before) {
  // SetData centres these two kinds by the same constants, so a new height has to be changed
  // there, not here.
  if (line.contentType == Chat::CONTENT_TYPE_DONATE) return kRequestHeight;
  if (line.contentType == Chat::CONTENT_TYPE_SYSTEM) return kNoteHeight;
  return ChatLine::HeightOf(line, before);
}

void InfiniteItemChatClan::SetData(const Chat& line) {
  // All parts are set on each call, so nothing remains of a line that the row showed before.
  gRequest->SetActive(line.contentType == Chat::CONTENT_TYPE_DONATE);
  gSystem->SetActive(line.contentType == Chat::CONTENT_TYPE_SYSTEM);
  gChat->SetActive(false);
  if (gRequest->active()) return ShowRequest(line);
  if (!gSystem->active()) return ChatLine::SetData(line);
  gSystem->SetLocalPosition({0, Top() - kNoteHeight / 2});
  lTextSystem->SetText(Label::Literal(line.content));
  lDateSystem->SetText(TimeOf(line).Text("dd-MM-yyyy hh:mm"));
}

void InfiniteItemChatClan::ShowRequest(const Chat& line) {
  // A request that can't be read falls back to a default one, so the row is still drawn.
  ClanDonateData request = InfiniteListChatClanPopulator::DonationOf(line).value_or(ClanDonateData());
  // A member without a name appears by code. Literal is applied to the name alone, before the tags
  // for bold and colour go round it.
  std::string name = Label::Literal(line.name.empty() ? line.code : line.name);
  gRequest->SetLocalPosition({0, Top() - kRequestHeight / 2});
  sBackgroundRequest->SetPicture(IsOwn(line) ? "ui_row_own" : "ui_row");
  lTextRequest->SetText(IsOwn(line)
                            ? ScriptLocalization::you_request()
                            : Filled(ScriptLocalization::name_request(), "name", "[b][FFB900FF]" + name + "[-][/b]"));
  sItemRequest->SetPicture(TormekMail::GetSpriteName(request.cardType, 1));
  lYouHaveValue->SetText(HoldingOf(request.cardType));
  lBarValue->SetText(std::to_string(request.received) + '/' + std::to_string(request.maxCanReceive));
  // 3 of 4 cards fill 0.75 of the bar; a limit of 0 gives an empty bar instead of a division by
  // zero.
  sBackgroundBar->SetFill(request.maxCanReceive > 0 ? float(request.received) / float(request.maxCanReceive) : 0);
  bool canGive = !ObstacleOf(line, request, state());
  gButtonDonate->SetActive(canGive);
  gButtonDonateDeactive->SetActive(!canGive);
}

void InfiniteItemChatClan::ClickDonate() {
  // The button's position goes along because the animation of the given card starts there.
  if (Gates::Network() && Gates::Online())
    PopupClan::Instance()->Get<ClanChatTab>()->Donate(record().id, gButtonDonate->position());
}

void InfiniteItemChatClan::ClickDonateDeactive() {
  // The reason is worked out afresh, as the player's cards may have changed since the row was
  // drawn. If nothing is in the way any more, or the request can't be read, the click does
  // nothing.
  auto request = InfiniteListChatClanPopulator::DonationOf(record());
  if (const char* obstacle = request ? ObstacleOf(record(), *request, state()) : nullptr)
    ShowRefusal(Texts::Get(obstacle));
}
