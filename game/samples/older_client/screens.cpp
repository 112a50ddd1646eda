/*
 * Builds two test screens whose buttons call the multiplayer API and log its answers. On its first
 * frame a screen makes sure that the player has a name, connects, and makes one button for each
 * entry of the table that its Rows() returns. A press runs that entry's function with the screen
 * as argument. The controls are placed anew in every frame.
 */
#include "game/samples/older_client/screens.h"

#include <cstdio>

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "engine/object/scene.h"
#include "engine/ui/button.h"

COMPONENT(Zorvik::Multiplayer::Demo::GlobalScreen)
COMPONENT(Zorvik::Multiplayer::Demo::PrivateScreen)

namespace Zorvik::Multiplayer::Demo {

// ---- what both screens do

void ClientScreen::OnFirstFrame() {
  if (API::PlayerName().empty()) {
    char name[8];
    // Five hex digits hold the largest number, 99999 being 1869F, so the name takes six characters
    // and its end mark, which fits the buffer. 1000 gives P003E8.
    std::snprintf(name, sizeof name, "P%05X", unsigned(Random::Through(1000, 99999)));
    API::SetPlayerName(name);
  }
  API::ConnectToServer([] { Log::Info("OK name:" + API::Me().name); }, [] { Log::Info("Fail"); }, *this, 10);
  API::onStartLoading = [](int32_t map, int32_t delay) {
    Log::Info("map: " + std::to_string(map) + " delayTime: " + std::to_string(delay));
  };
  for (const Row& row : Rows()) {
    Ref<SceneObject> made = AddRow(row.place, button);
    // The object is named after its label without the spaces: "Find Opponent" becomes
    // FindOpponent.
    std::string name = row.label;
    std::erase(name, ' ');
    made->SetName(name);
    made->GetInChildren<Label>()->SetText(row.label);
    made->Get<Button>()->onClick.Add(this, [this, press = row.press] { press(*this); });
  }
}

// The template must carry a Widget, because PlaceRows uses it unchecked. Placing at once keeps a
// new control from waiting for the next frame's pass.
Ref<SceneObject> ClientScreen::AddRow(int place, const Template& control) {
  Ref<SceneObject> made = Instantiate(control, &object());
  placed_.push_back({place, made->Get<Widget>()});
  PlaceRows();
  return made;
}

void ClientScreen::PlaceRows() {
  View view = Screen::Panels();
  for (const Placed& each : placed_) {
    Rect area = Fu::GetRect(each.place);
    // The height is counted from the opposite edge: in a view 800 pixels high, a middle at 100
    // becomes 700.
    Vec2 middle{area.Middle().x, view.pixels.y - area.Middle().y};
    // Pixels become hundredths of a world unit: at 50 pixels per unit, a width of 200 gives 400.
    each.control->SetSize(area.Size() / view.pixelsPerUnit * 100);
    each.control->object().SetPosition(view.ToWorld(middle));
  }
}

void ClientScreen::Ready(ClientScreen&) {
  API::InGame::Ready([] { Log::Info("Start Game"); }, [] { Log::Info("Room Destroy"); },
                     [](int32_t time) { Log::Info("Opponent player die: Time to end game = " + std::to_string(time)); },
                     [] { Log::Info("End Game"); });
}

void ClientScreen::SendScore(ClientScreen&) { API::InGame::SendScore(Random::Through(100, 99999), -1); }

// ---- against anyone

namespace {

void ShowLeaderBoard(ClientScreen&) {
  API::LeaderBoard::Get(RankType::country, [](const std::vector<PlayerInfo>& players) {
    for (const PlayerInfo& player : players) {
      Log::Info("name: " + player.name + " rank: " + std::to_string(player.ranking));
    }
  });
}

void ConnectTestAccount(ClientScreen& screen) {
  // The cast holds because only GlobalScreen's table lists this function.
  auto& account = static_cast<GlobalScreen&>(screen);
  API::GetFBData(account.fbToken, account.fbid, [](FacebookConnectState state) {
    Log::Info("Status: " + EnumText(state));
    // The data is synchronised only after a successful connection; any other state is just logged.
    if (state == FacebookConnectState::SUCCESS) API::FBDataSync(true);
  });
}

void FindOpponent(ClientScreen&) {
  API::Global::FindOpponent(100, [](FindState state) {
    Log::Info(EnumText(state));
    if (state == FindState::WAITING) Log::Info("TIME: " + std::to_string(API::Global::FindOpponentTimeout()));
  });
}

}  // namespace

std::span<const ClientScreen::Row> GlobalScreen::Rows() const {
  // The table is static, so the returned span stays valid. Its entries are plain function
  // pointers, which is why the lambdas capture nothing and get the screen as an argument.
  static constexpr Row rows[] = {
      {1, "LeaderBoard", ShowLeaderBoard},
      {2, "Clear Multiplayer Data", [](ClientScreen&) { API::ClearMultiplayerData(); }},
      {3, "Test Account", ConnectTestAccount},
      {4, "Find Opponent", FindOpponent},
      {5, "Cancel Find Opponent", [](ClientScreen&) { API::Global::CancelFindOpponent(); }},
      {6, "Ready", Ready},
      {7, "Send Score", SendScore},
      {8, "Die", Die},
      {9, "Win", Win},
      {10, "Private", [](ClientScreen&) { Scenes::Load("Private"); }},
  };
  return rows;
}

// ---- in a room

static const std::string& RoomOf(ClientScreen& screen) { return static_cast<PrivateScreen&>(screen).roomName; }

void PrivateScreen::OnFirstFrame() {
  ClientScreen::OnFirstFrame();
  // Place 1 is free for the text field, as this screen's table starts at 2.
  auto input = AddRow(1, field)->Get<TextInput>();
  input->SetValue(roomName);
  // Added after the first value is set, so that setting it cannot run this handler. Create Room
  // and Join Room read roomName when pressed and so use the latest text.
  input->onChange.Add(this, [this](const std::string& text) { roomName = text; });
}

std::span<const ClientScreen::Row> PrivateScreen::Rows() const {
  // Being generic, this one function serves both CreateRoomState and JoinRoomState.
  static constexpr auto tell = [](auto state) { Log::Info(EnumText(state)); };
  static constexpr Row rows[] = {
      {2, "Create Room", [](ClientScreen& screen) { API::Private::CreateRoom(RoomOf(screen), tell); }},
      {3, "Leave Room", [](ClientScreen&) { API::Private::LeaveRoom(); }},
      {4, "Join Room", [](ClientScreen& screen) { API::Private::JoinRoom(RoomOf(screen), tell); }},
      {5, "Ready", Ready},
      {6, "Send Score", SendScore},
      {7, "Die", Die},
      {8, "Win", Win},
      {10, "Global", [](ClientScreen&) { Scenes::Load("Global"); }},
  };
  return rows;
}

}  // namespace Zorvik::Multiplayer::Demo
