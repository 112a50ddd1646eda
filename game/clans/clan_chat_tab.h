#pragma once
#include "engine/ui/text_input.h"
#include "game/chat/chat_list.h"
#include "game/chat/chat_room.h"
#include "game/clans/popup_clan.h"

struct SCDonate;

// The chat's tab: the clan's room and that of the world. While it is open the player is in one of them. From here the
// player also asks the clan for cards and opens the clan's shop.
class ClanChatTab : public Behaviour {
 public:
  // Enters the clan's room; a player without a clan is told so.
  void EnterRoom();
  void LeaveChat() { Get<ChatRoom>()->Leave(); }
  void bChatClan();
  void bChatWorld();
  void bSubmitChat();

  void RequestItem();
  void RequestItemDeactive();
  void bShowDonateInfo();
  void bShopClan();
  // Gives a card to the request in this line. The gift rises from that point of the world.
  void Donate(const std::string& chatId, Vec2 from) { Start(Give(chatId, from)); }

  void OnEnabled() override;

 private:
  void ChooseRoom(int32_t room);  // one of CSClanChat's; does nothing if it is open
  void Enter(int32_t room);
  Routine Give(std::string chatId, Vec2 from);
  void ShowGiven(const SCDonate& reply, Vec2 from);
  Routine CountDownRequest(int32_t seconds);

  void OnShowButtonRequestChat(int32_t seconds);
  void ShowMedals();
  static void ShowCount(const Ref<SceneObject>& badge, int32_t count);

  RoutineHandle countDown2MinutesDonate;

  Ref<UISprite> sBtnChatClan, sBtnChatWorld;
  Ref<ChatList> scrollViewChatClan, scrollViewChatWorld;
  Ref<SceneObject> lDontHaveClan, gClanChat, gRequestChat, gRequestChatOffTime, gTopChat, gBottomChat;
  Ref<SceneObject> gift;  // a given card and the medals that it earns
  Ref<UISprite> sGivenCard;
  Ref<Label> lNumMedal, lStatusTimeDonate, lIncreaseMedal;
  Ref<TextInput> inputButtonChat;

  FIELDS(sBtnChatClan, sBtnChatWorld, scrollViewChatClan, scrollViewChatWorld, lDontHaveClan, gClanChat, gRequestChat,
         gRequestChatOffTime, gTopChat, gBottomChat, gift, sGivenCard, lNumMedal, lStatusTimeDonate, lIncreaseMedal,
         inputButtonChat)
  OPERATIONS(bChatClan, bChatWorld, bSubmitChat, RequestItem, RequestItemDeactive, bShowDonateInfo, bShopClan)
};
