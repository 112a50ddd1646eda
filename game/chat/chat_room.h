#pragma once
#include "engine/object/behaviour.h"
#include "engine/time/routine.h"

struct SCClanJoinChat;
struct SCPlayerInfo;

// A screen's place in the chat: in one room at a time, or in none. It hands the room's history to the lists, and shows
// or invites the player whom a line's menu has asked for. It leaves when the screen is hidden.
class ChatRoom : public Behaviour {
 public:
  static constexpr int32_t kNone = -1;  // the others are CSClanChat's

  int32_t type() const { return type_; }
  void Enter(int32_t type);
  void Leave();
  // Returns false if nothing was sent: the text is blank, or the game is offline, which a toast tells.
  bool Say(const std::string& text);

  void OnEnabled() override;
  void OnDisabled() override { Leave(); }

 private:
  Routine Stay();
  Routine Invite(std::string code);
  void OnLoadChat(const SCClanJoinChat& history);
  void OnPlayerInfo(const SCPlayerInfo& reply);

  int32_t type_ = kNone;
  RoutineHandle stay_;
  Ref<SceneObject> loading;

  FIELDS(loading)
};
