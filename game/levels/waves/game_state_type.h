#pragma once

// The state of a level, as sent with OnGameStateChange.
enum class GameStateType { Playing, GameOver, Victory, StopFromServer };
