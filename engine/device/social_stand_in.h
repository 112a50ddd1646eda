#pragma once
#include "engine/device/social_network.h"

// The social network and the game service of a desktop. No real network is reached: its users are made up, and
// content/social/users.json lists them, the same on every device. It asks on a sheet who logs in, answers a moment
// later, and keeps the session in a file of its own. Plays can make it fail, cancel and stall.
class SocialStandIn : public SocialNetwork {
 public:
  struct Person {
    std::string id, name;
    FIELDS(id, name)
  };
  struct User {
    std::string id, token, name, picture;
    std::vector<Person> friends;
    FIELDS(id, token, name, picture, friends)
  };
  static const std::vector<User>& Users();

  static Ref<SocialStandIn> Instance();

  // What becomes of the next log-ins and shares. Agree logs in the first user.
  enum class Answer { Ask, Agree, Cancel, Stall };
  Answer answer = Answer::Ask;
  // While it is out of reach, queries and shares fail.
  bool reachable = true;
  std::string postId;  // of the next shares
  int android = 0;     // what androidLevel() tells

  bool ready() const override { return ready_; }
  const Session* session() const override { return session_ ? &*session_ : nullptr; }
  void LogIn(const std::vector<std::string>& permissions, std::function<void(const std::string&)> then) override;
  void LogOut() override;
  void Query(const std::string& query, std::function<void(const Reply&)> then) override;
  void ShareLink(const std::string& address, std::function<void(const Shared&)> then) override;
  void SharePicture(const std::string& file, const std::string& link) override;
  int androidLevel() const override { return android; }
  bool OpenApp(const std::string& address) override;
  void LogInToGames(std::function<void(bool)> then) override;
  const GamePlayer& gamePlayer() const override { return gamePlayer_; }

  void OnCreated() override;
  void OnFrame() override;

 private:
  // Gets the number of the button that was tapped, or none for a cancelled sheet.
  using Choice = std::function<void(std::optional<size_t>)>;

  Routine Connect();
  Routine Later(std::function<void()> answer);
  void Offer(const std::string& title, const std::string& notice, const std::vector<std::string>& buttons,
             Choice choose);
  void ShowSheet(const std::string& title, const std::string& notice, const std::vector<std::string>& buttons);
  void Choose(std::optional<size_t> button);
  void OpenSession(const std::string& userId, std::vector<std::string> permissions);

  bool ready_ = false;
  std::optional<Session> session_;
  GamePlayer gamePlayer_;
  Ref<SceneObject> sheet_;
  Choice choose_;
};
