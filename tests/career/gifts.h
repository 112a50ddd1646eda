#pragma once

class Phone;

// How the player claims what the game gives away. They watch two videos a day, for the wheel and for the gift.
namespace Gifts {

// On the home screen, as it opens.
void ClaimCalendar(Phone& phone);
void SpinWheel(Phone& phone);
void WatchGiftVideo(Phone& phone);

// On the map.
void ClaimQuestsAndAchievements(Phone& phone);
// Of the world in view.
void OpenStarChests(Phone& phone, int world);

}  // namespace Gifts
