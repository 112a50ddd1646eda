#pragma once
#include "engine/time/calendar.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/lists/record_list.h"
#include "game/net/records/social.h"
#include "game/social/avatar.h"

class ChatList;

// One line of a chat: a bubble with the text, above it who speaks and when. What a player says within 45 s stands below
// one name. The layout, content/templates/chat/line.json, may lack the faces and the menu on the speaker; then a face
// shows as text, and a tap on the picture asks for the player at once.
class ChatLine : public RowOf<Chat> {
 public:
  static constexpr const char *CHAT_ME = "Clanchat_Text_BG2", *CHAT_OTHER = "Clanchat_Text_BG1";  // the bubbles

  // The height that the line takes below the one before it (none for the first), with the gap between the two.
  virtual float HeightOf(const Chat& line, const Chat* before);
  void SetData(const Chat& line) override;

  void ClickAvatar();
  void ClickInviteToTeam() { AskForPlayer(true); }
  void ClickView() { AskForPlayer(false); }

  static bool IsOwn(const Chat& line);
  // In the device's time zone.
  static DateTime TimeOf(const Chat& line);

 protected:
  ChatList& chat() const;
  // The upper edge of the room that the list gives this row, in units of the row.
  float Top() const { return list().cellHeight / 2; }

  Ref<SceneObject> gChat;  // all of the below

 private:
  float TextHeight(const Chat& line);
  void ShowName(const Chat& line, bool own, float y);
  void ShowOptions(Vec2 picture);
  // The chat's screen shows or invites the player once the answer arrives.
  void AskForPlayer(bool isInvite);

  float left = -218, right = 298;  // the outer edges of the bubbles of others, and of the player's own
  Ref<UISprite> sBackground;
  Ref<Label> lText, lName;
  Ref<SceneObject> smallFrame;
  Ref<Avatar> sAvatar;
  Ref<UISprite> sEmoji;
  Ref<SceneObject> gOptionChat, pointer, buttonInvite, buttonView;
  Ref<UISprite> menu;

  FIELDS(gChat, left, right, sBackground, lText, lName, smallFrame, sAvatar, sEmoji, gOptionChat, pointer, buttonInvite,
         buttonView, menu)
  OPERATIONS(ClickAvatar, ClickInviteToTeam, ClickView)
};

// The line of the world's and of the country's room.
class InfiniteItemChatWorld : public ChatLine {};
using InfiniteItemChatLocal = InfiniteItemChatWorld;
