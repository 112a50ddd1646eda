#pragma once

// What goes out before a request that can bring the player into a match.

// The player's record.
void SendOwnRecord();

// For two against two: introduces the game to the relay, and sends the player's record.
void EnterRelay();
