/*
 * Measures and lays out one chat message in a row of a scrolling list. HeightOf and SetData share
 * the same test for a repeated speaker and the same text measurement, so the room that the list
 * reserves matches what is drawn. A tap on the picture goes through the list, which refills the
 * row so that the menu appears, or sends a request for the player at once. CachePvp::isInvite
 * carries the choice between viewing and inviting to ChatRoom, which handles the answer.
 */
#include "game/chat/chat_line.h"

#include "engine/ui/panel.h"
#include "game/chat/chat_list.h"
#include "game/frame/trimmed.h"
#include "game/net/social_messages.h"
#include "game/popups/gates.h"
#include "game/state/cache_pvp.h"

COMPONENT(InfiniteItemChatWorld)

namespace {

constexpr Interval kTogether = Interval::Seconds(45);  // lines of one player within this time share a name
constexpr float kFace = 76;                            // what a face counts as the height of its text
constexpr float kInset = 20;                           // between a bubble's side and its text
constexpr float kBelow = 3;                            // between a bubble and the end of its row

bool IsGrouped(const Chat& line, const Chat* before) {
  return before && before->contentType == Chat::CONTENT_TYPE_CHAT && !line.code.empty() && before->code == line.code &&
         ChatLine::TimeOf(line) - ChatLine::TimeOf(*before) < kTogether;
}

std::string FaceOf(const Chat& line) {
  const std::string& text = line.content;
  // "/Emo1_3" gives "Emo1_3"; "/Emo1_9" or a trailing space gives nothing, and the line is shown
  // as text.
  bool isFace = text.size() == 7 && text.starts_with("/Emo1_") && text[6] >= '1' && text[6] <= '8';
  return isFace ? text.substr(1) : "";
}

std::string SpeakerOf(const Chat& line) {
  std::string name = line.name;
  std::erase(name, '\n');
  name = Trimmed(name);
  return Label::Literal(name.empty() ? line.code : name);
}

}  // namespace

bool ChatLine::IsOwn(const Chat& line) { return line.code == CachePvp::Code(); }

DateTime ChatLine::TimeOf(const Chat& line) {
  return DateTime::From1970(line.time) + Interval{int64_t(CachePvp::LocalGMT())};
}

ChatList& ChatLine::chat() const { return static_cast<ChatList&>(*listPopulator); }

float ChatLine::TextHeight(const Chat& line) {
  // A face leaves the label's old text in place; otherwise measuring writes the text, and SetData
  // relies on that for the bubble's width.
  if (sEmoji && !FaceOf(line).empty()) return kFace;
  lText->SetText(Label::Literal(line.content));
  return lText->height();
}

float ChatLine::HeightOf(const Chat& line, const Chat* before) {
  float text = TextHeight(line);
  if (IsGrouped(line, before)) return text + 16 + list().padding;
  float gap = !before || IsOwn(line) || IsOwn(*before) ? 10 : 20;  // more between two other players
  return gap + text + 44;
}

// Everything is placed from the end of the row upwards, since the gap above differs.
void ChatLine::SetData(const Chat& line) {
  const Chat* before = chat().Before(line);
  bool own = IsOwn(line), isNamed = !IsGrouped(line, before);
  gChat->SetActive(true);

  // For Top() 50, text 30 high and a gap of 10, the row takes 84: foot is -31, the bubble is 50
  // high and its head is at 19, which leaves 21 for the name below the gap.
  float foot = Top() - HeightOf(line, before) + kBelow, height = TextHeight(line) + 20, head = foot + height;
  std::string face = sEmoji ? FaceOf(line) : "";
  sBackground->object().SetActive(face.empty());
  lText->object().SetActive(face.empty());
  float width = lText->textSize().x + 2 * kInset, x = own ? right - width : left;
  sBackground->SetPicture(own ? CHAT_ME : CHAT_OTHER);
  sBackground->SetSize({width, height});
  sBackground->object().SetLocalPosition({x, head});
  lText->object().SetLocalPosition({x + kInset, head - 10});
  if (sEmoji) {
    sEmoji->object().SetActive(!face.empty());
    sEmoji->SetPicture(face);
    float half = sEmoji->width() / 2;
    sEmoji->object().SetLocalPosition({own ? right - half : left + half, foot + height / 2});
  }

  lName->object().SetActive(isNamed);
  if (isNamed) ShowName(line, own, head + 17);
  smallFrame->SetActive(isNamed && !own);
  float picture = head - 18;
  smallFrame->SetLocalPosition({smallFrame->localPosition().x, picture});
  if (isNamed && !own) sAvatar->ShowPlayer(line.facebookId);
  if (gOptionChat) ShowOptions(smallFrame->localPosition());
}

void ChatLine::ShowName(const Chat& line, bool own, float y) {
  std::string time = TimeOf(line).Text("hh:mm dd-MM");
  lName->SetText(own ? time : "[5a82a8][b]" + SpeakerOf(line) + "[/b][-], " + time);
  lName->SetPivot({own ? 1.f : 0.f, 0.5f});
  lName->object().SetLocalPosition({own ? right - 2 : left + 2, y});
}

// The menu hangs below the picture, or stands above it where the window ends too soon.
void ChatLine::ShowOptions(Vec2 picture) {
  bool isOpen = chat().optionsAt() == itemDataIndex;
  gOptionChat->SetActive(isOpen);
  if (!isOpen) return;
  constexpr float kEntry = 76, kBesidePicture = 40;
  bool mayInvite = CachePvp::TypeMemberClan != CachePvp::HAS_NO_CLAN;
  float height = 12 + (mayInvite ? 2 : 1) * kEntry;

  SceneObject& window = chat().draggablePanel->object();
  float place = window.world().PointBack(object().world().Point(picture)).y;
  // With both entries the height is 164. If the window's lower edge is at -300, a picture at -80
  // leaves room (-284), one at -100 doesn't (-304), and the menu goes above.
  bool isBelow = place - kBesidePicture - height > window.Get<Panel>()->View().low.y;
  float side = isBelow ? -1 : 1;
  gOptionChat->SetLocalPosition({picture.x, picture.y + side * kBesidePicture});
  pointer->SetLocalScale({1, -side});
  menu->SetHeight(height);
  menu->object().SetLocalPosition({menu->object().localPosition().x, side * (8 + height / 2)});
  buttonInvite->SetActive(mayInvite);
  buttonInvite->SetLocalPosition({0, kEntry / 2});
  buttonView->SetLocalPosition({0, mayInvite ? -kEntry / 2 : 0});
}

void ChatLine::ClickAvatar() {
  if (gOptionChat)
    chat().ShowOptionChat(itemDataIndex);
  else
    AskForPlayer(false);
}

void ChatLine::AskForPlayer(bool isInvite) {
  // Copied first, because hiding the menu refills the row. The menu closes even when the game is
  // offline.
  std::string code = record().code;
  chat().HideOptionChat();
  if (!Gates::Online()) return;
  CachePvp::isInvite = isInvite;
  CSPlayerInfo{.code = code}.Send();
}
