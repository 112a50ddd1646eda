#pragma once

class Phone;

// How the player spends what they have earned; tools/balance/player.py predicts with the same habits.
//
// A craft with a higher number is a better one, and is unlocked as soon as cards or gems allow. Gold goes into the best
// craft owned, most of it into the ship. A craft is evolved with its own cards at once, and with general cards when it
// is at its cap. A new ship stays in the hangar until it outguns the old one.
namespace Shopping {

bool HasErrands();
// From the pre-level popup through the hangars, and back to it.
void RunErrands(Phone& phone);

}  // namespace Shopping
