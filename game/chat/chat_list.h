#pragma once
#include "game/chat/chat_line.h"

struct SCClanChat;
struct SCClanJoinChat;

// The lines of a chat room, the newest at the bottom. While it is shown it takes the room's history and new lines from
// the event bus. Its rows are ChatLines.
class ChatList : public ListOf<Chat> {
 public:
  // The line before one of the list's own; none for the first.
  const Chat* Before(const Chat& line) const { return &line == originalData.data() ? nullptr : &line - 1; }
  float HeightOf(const Chat& line) const override;
  // Shows no lines until the history or a new line arrives.
  void Clear() { ShowLines({}); }

  // The menu on the player who speaks is open on one line at a time; -1 is none. Hiding it returns whether it was open.
  // While it is open, new lines of others don't move the list.
  int optionsAt() const { return optionsAt_; }
  void ShowOptionChat(int dataIndex);
  bool HideOptionChat();

  void OnCreated() override;
  void OnEnabled() override;

 protected:
  explicit ChatList(int32_t room) : room_(room) {}  // one of CSClanChat's rooms

  virtual void OnLoadedChat(const SCClanJoinChat& history);
  // Whether the list shows such a line, and whether it does so in a history.
  virtual bool Takes(const Chat& line) const { return line.contentType == Chat::CONTENT_TYPE_CHAT; }
  virtual bool TakesFromHistory(const Chat& line) const { return Takes(line); }
  // Takes a reader who is near the newest line along.
  void Add(const Chat& line);
  bool KeepsEnd() const override { return true; }

 private:
  void ShowLines(std::vector<Chat> lines);
  void OnInputChatSubmit(const SCClanChat& message);
  bool FitsWindow() const;

  int32_t room_;
  int optionsAt_ = -1;
  bool isBehind_ = false;  // the newest line shows once the menu is closed
};

// ---- the rooms

class InfiniteListChatWorldPopulator : public ChatList {
 public:
  InfiniteListChatWorldPopulator();
};

// The players of the same country.
class InfiniteListChatLocalPopulator : public ChatList {
 public:
  InfiniteListChatLocalPopulator();
};
