#pragma once

// How a level goes on: travels on the level's state change.
enum class GameStateType { Playing, GameOver, Victory, StopFromServer };
