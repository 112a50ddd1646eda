#pragma once
#include <string>

// For starting the program directly in a level, without the map: if the scene is a campaign level, such as "Level4" or
// "Level3Ex", this makes it the current one, and "LevelSummer" selects the event mode, "LevelBoss4" a clan war's boss
// fight. Other scenes change nothing.
void SelectLevelOfScene(const std::string& scene);

// For a scene of content/samples: adds that folder's content, and returns true. Other scenes change nothing.
bool AddSamplesFor(const std::string& scene);
