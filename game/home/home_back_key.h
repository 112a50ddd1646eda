#pragma once

// Handles one press of the back key on the home screen: closes the first open popup of a fixed list, or asks whether to
// leave the game.
void TakeHomeBackKey();
