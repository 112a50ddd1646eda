#pragma once
#include <functional>

// Whether the changes of a transaction make the server's copy of the player follow. A caller that drops these updates
// sends one of its own later.
enum class ServerUpdates { Sent, Dropped };

// The game's only transaction. Its changes are on the disk when the outermost one returns; a crash before that keeps
// none of them, and an exception undoes them and passes on.
//
//   SaveTogether([&] {
//     VuroCacheGame::SetStarChestClaimed(world, difficulty, index);
//     reward.Grant(why);
//   });
//
// Listeners of StateChange::Told and the server hear of the changes only then. Whatever else has to wait for the save,
// such as the popup that shows the reward, goes through AfterSaving.
void SaveTogether(const std::function<void()>& changes, ServerUpdates updates = ServerUpdates::Sent);

// Runs the action once the outermost transaction under way is saved, or never if its changes are undone. Outside a
// transaction it runs at once.
void AfterSaving(std::function<void()> action);

// Whether the code that runs now belongs to a transaction that drops its updates of the server.
bool DropsServerUpdates();
