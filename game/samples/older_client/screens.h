#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/object/template.h"
#include "engine/ui/text_input.h"
#include "game/samples/older_client/api.h"

namespace Zorvik::Multiplayer::Demo {

// A screen that tries out the older client: a column of controls, each with one operation. The answers go to the log.
class ClientScreen : public Behaviour {
 public:
  Template button, field;

  void OnFirstFrame() override;
  void OnFrame() override { PlaceRows(); }
  void OnDestroyed() override { API::Destroy(); }

  FIELDS(button, field)

 protected:
  struct Row {
    int place;  // for GetRect
    const char* label;
    void (*press)(ClientScreen&);
  };
  virtual std::span<const Row> Rows() const = 0;
  // Makes a control in a place of the column.
  Ref<SceneObject> AddRow(int place, const Template& control);

  static void Ready(ClientScreen&);
  static void SendScore(ClientScreen&);
  static void Die(ClientScreen&) { API::InGame::Die(); }
  static void Win(ClientScreen&) { API::InGame::Win(); }

 private:
  struct Placed {
    int place;
    Ref<Widget> control;
  };
  void PlaceRows();

  std::vector<Placed> placed_;
};

// The leaderboard, a test account of the social network, and matches against anyone.
class GlobalScreen : public ClientScreen {
 public:
  std::string fbToken, fbid;  // of the test account
  FIELDS_AND(ClientScreen, fbToken, fbid)

 protected:
  std::span<const Row> Rows() const override;
};

// Matches in a room that both players name.
class PrivateScreen : public ClientScreen {
 public:
  std::string roomName = "RoomName";
  void OnFirstFrame() override;

 protected:
  std::span<const Row> Rows() const override;
};

}  // namespace Zorvik::Multiplayer::Demo
