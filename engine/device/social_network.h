#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/object/event.h"

// The social network of the player's friends, and the device's own game service. Every answer comes in a later frame,
// never inside the call.
class SocialNetwork : public Behaviour {
 public:
  struct Session {
    std::string userId, token;  // the token is the user's credential: never log it, and keep it in Secrets
    std::vector<std::string> permissions;
  };
  struct Reply {
    std::string error;  // empty if it succeeded
    std::string text;   // JSON
  };
  struct Shared {
    bool cancelled = false;
    std::string error, postId;
  };
  struct GamePlayer {
    std::string id, userName;
  };

  // The first call connects to the network; the connection lasts for the whole run.
  static Ref<SocialNetwork> Instance();

  // Whether `onReady` has been raised.
  virtual bool ready() const = 0;
  // Who is logged in, also since an earlier run; none if nobody is.
  virtual const Session* session() const = 0;

  // Calls back with the reason if the user doesn't log in.
  virtual void LogIn(const std::vector<std::string>& permissions,
                     std::function<void(const std::string& error)> then) = 0;
  virtual void LogOut() = 0;
  // Asks what the network knows: "/me?fields=name,friends".
  virtual void Query(const std::string& query, std::function<void(const Reply&)> then) = 0;
  virtual void ShareLink(const std::string& address, std::function<void(const Shared&)> then) = 0;
  // Hands a picture and a link to the device's share sheet. What becomes of them isn't reported.
  virtual void SharePicture(const std::string& file, const std::string& link) = 0;
  // Android's version as its API level; 0 on other systems.
  virtual int androidLevel() const { return 0; }
  // Opens a page in the network's own app. False when no app answers the address, "fb://page/4711".
  virtual bool OpenApp(const std::string& address) = 0;

  // Has the device's game service name its player.
  virtual void LogInToGames(std::function<void(bool succeeded)> then) = 0;
  // Empty before that.
  virtual const GamePlayer& gamePlayer() const = 0;

  Event<> onReady;
  Event<bool> onHideGame;  // a screen of the network covers the game, or has closed
};
