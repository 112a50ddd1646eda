/*
 * Handles the cards that clan members give each other: asking for them, the log of requests and
 * their arrival. Messages from the server change the player's cards or medals whatever is on
 * screen, while the popups show data and send orders. A clicked cell hands itself to its popup,
 * whose confirm button turns the chosen craft into a card key and sends the request. Received
 * cards are added before their popup opens.
 */
#include "game/clans/card_requests.h"

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/hangar_value.h"
#include "game/state/reward.h"
#include "game/state/save_together.h"
#include "game/state/tormek_mail.h"

COMPONENT(ElementSelectCardType)
COMPONENT(PopupSelectCardType)
COMPONENT(DonateLogEntry)
COMPONENT(PopupDonateInfo)
COMPONENT(PopupReceiveRequest)
BIND_MESSAGE(SCDonateRequest)
BIND_MESSAGE(SCDonate)
BIND_MESSAGE(SCDonateCardQueue)

// ---- what the server says. The cards change whatever screen is open.

void AddCards(int32_t cardType, int32_t amount) {
  const Card* card = Card::OfMail(cardType);
  // A number without a card, or one whose card has type 0, changes nothing.
  if (!card || !card->type) return;
  // Works in 64 bits so the sum can't overflow before it is clamped, then adds only the
  // difference. With 3 cards and an amount of -5 the total is 0, so -3 is added.
  int64_t total = std::clamp<int64_t>(int64_t(card->Count()) + amount, 0, INT32_MAX);
  card->Add(int32_t(total - card->Count()), EventName::CLAN_DONATE);
}

static std::string CardPicture(int32_t cardType) { return TormekMail::GetSpriteName(cardType, 1); }

void SCDonateRequest::OnData() { Refused(*this); }

void SCDonate::OnData() {
  // The medals are stored before the listeners hear of the reply. A refused reply is sent on too,
  // so a listener must check the status itself.
  if (status == SUCCESS) CachePvp::Medal(medal);
  Messages::Send(EventName::Clan::SCDonate, *this);
}

void SCDonateCardQueue::OnData() {
  // The amount must be checked here, because AddCards would take a negative one as a loss.
  if (status != SUCCESS || cardAmount < 1) return;
  SaveTogether([this] { AddCards(cardType, cardAmount); });  // at once, also during a level
  // The cards are in by now in any case; the popup opens only in a menu scene and for a message
  // that is not marked realTime.
  if (!realTime && PopupManager::IsMenuScene()) PopupManager::Instance()->ShowReceiveRequestPopup(cardType, cardAmount);
}

// ---- choosing a craft

void ElementSelectCardType::CreateItem(CraftEntry craft) {
  craft_ = craft;
  bool isUnlocked = craft.IsUnlocked();
  sIcon->SetPicture(craft.Picture());
  sIcon->SetColour(isUnlocked ? Colour() : Colour::Hex(0x4a5c9c));
  sRank->SetPicture(HangarValue::RankSpriteName(craft.rank()));
  sRank->object().SetActive(isUnlocked);
  lLevel->SetText(isUnlocked ? std::to_string(craft.level()) : "");
  sLock->SetActive(!isUnlocked);
  // Cells are filled again each time the popup is enabled, so a mark from the last time has to go.
  SetSelected(false);
}

void ElementSelectCardType::SetSelected(bool selected) { sSelected->SetActive(selected); }

void ElementSelectCardType::OnClickAircraft() {
  SoundManager::PlayClickButton();
  // The cell leaves the marking to the popup, which knows the cell that has to lose its mark.
  PopupManager::Instance()->FindPopup<PopupSelectCardType>("select_cardType")->Select(this);
}

void PopupSelectCardType::OnEnabled() {
  std::vector<CraftEntry> crafts;
  for (Card::Craft kind : {Card::kAircraft, Card::kWingman, Card::kWing}) {
    for (CraftEntry craft : CraftEntry::All(kind)) crafts.push_back(craft);
  }
  // Crafts and cells are matched by position, aircraft first, then wingmen, then wings, so
  // listElements needs a child for each craft.
  for (size_t i = 0; i < crafts.size(); ++i) {
    Ref<ElementSelectCardType> cell = listElements->child(int(i))->Get<ElementSelectCardType>();
    cell->CreateItem(crafts[i]);
    // Chooses the first craft at once, so the confirm button has a choice to read even before any
    // click.
    if (i == 0) Select(cell);
  }
}

void PopupSelectCardType::Select(Ref<ElementSelectCardType> cell) {
  // Clearing comes before marking, so a second click on the same cell leaves it marked.
  if (selectedCardType) selectedCardType->SetSelected(false);
  selectedCardType = cell;
  cell->SetSelected(true);
}

void PopupSelectCardType::OnClickBtnConfirm() {
  SoundManager::PlayClickButton();
  using Text = ScriptLocalization;
  // Indexed by the kind of craft, so the order must stay that of Card::Craft.
  const std::string locked[] = {Text::notifi_unlock_aircraft_first(), Text::notifi_unlock_wingman_first(),
                                Text::notifi_unlock_wing_first()};
  CraftEntry craft = selectedCardType->craft();
  if (!craft.IsUnlocked()) return ShowRefusal(locked[craft.kind()]);
  if (!Gates::Online()) return;
  // The craft was copied above, so closing the popup before the order goes out loses nothing.
  PopupManager::Instance()->HideSelectCardTypePopup();
  // The request reaches the chat by itself, and a refusal is told by the reply.
  KeepRunning(PlaceOrder(CSDonateRequest{.planeId = Reward(craft.OwnCard(), 1).key()}, {}, kSilent));
}

void PopupSelectCardType::OnSkip() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideSelectCardTypePopup();
}

// ---- the player's requests

void DonateLogEntry::Show(const ClanDonateData& request) {
  bool isComplete = request.received == request.maxCanReceive;
  sItem->SetPicture(CardPicture(request.cardType));
  lDate->SetText(DateTime::From1970(request.startTime).Text("dd-MM-yyyy"));
  lStatus->SetText(isComplete ? ScriptLocalization::completed() : ScriptLocalization::ongoing());
  lStatus->SetColour(Colour::Hex(isComplete ? 0x4df0ac : 0xffd25a));
  lProgress->SetText(std::to_string(request.received) + '/' + std::to_string(request.maxCanReceive));
  std::string names;
  // Donors are numbered from 1 with three spaces between them, as in "1. A   2. B".
  for (size_t i = 0; i < request.donaters.size(); ++i)
    names += (i ? "   " : "") + std::to_string(i + 1) + ". " + Label::Literal(request.donaters[i]);
  // The number of received cards decides, not the list of names: at 0 the note is shown.
  lNames->SetText(request.received == 0 ? ScriptLocalization::no_one_has_donate() : names);
}

void PopupDonateInfo::OnEnabled() {
  // Clears what an earlier opening left, as the log is loaded anew.
  lNoInfo->SetActive(false);
  for (SceneObject* slot : listWrapperDonate->children()) slot->SetActive(false);
  Start(Load());
}

Routine PopupDonateInfo::Load() {
  // The loop has no end of its own: after showing a log, or when no reply came, it waits for the
  // next login and asks again.
  for (;; co_await NextLogin()) {
    std::optional<SCDonateLog> reply;
    {
      // Lives until the end of this block, so the loading sign is gone before the log is drawn.
      auto loading = ShowLoading(fxLoading);
      reply = co_await Ask<SCDonateLog>(CSDonateLog{.clanId = CachePvp::clanId});
    }
    if (!reply) continue;
    Refused(*reply);  // the log is then empty
    lNoInfo->SetActive(reply->logs.empty());
    size_t shown = 0;
    // Fills the slots that the scene has, in the order of the reply; logs beyond the last slot are
    // not shown.
    for (SceneObject* slot : listWrapperDonate->children()) {
      slot->SetActive(shown < reply->logs.size());
      if (slot->active()) slot->Get<DonateLogEntry>()->Show(reply->logs[shown]);
      ++shown;
    }
  }
}

void PopupDonateInfo::OnClickClosePopup() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideDonateInfoPopup();
}

// ---- received cards

void PopupManager::ShowReceiveRequestPopup(int32_t cardType, int32_t cardAmount) {
  Open<PopupReceiveRequest>("receive_request")->SetData(cardType, cardAmount);
}

void PopupReceiveRequest::SetData(int32_t cardType, int32_t cardAmount) {
  sCardType->SetPicture(CardPicture(cardType));
  lCardAmount->SetText('+' + std::to_string(cardAmount));
  SoundManager::PlayGameWinPopup();
}

void PopupReceiveRequest::OnClickClosePopup() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideReceiveRequestPopup();
}
