#include "engine/app.h"

// tormek-vashu [SCENE]: plays the game, or begins with another scene.
int main(int count, char** words) { return RunApp(count > 1 ? words[1] : "LoadStart"); }
