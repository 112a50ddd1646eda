#pragma once
#include <memory>
#include <string>

#include "engine/sound/mixer.h"

// Opens an Ogg Vorbis file as a loop that is decoded while it plays; decoded whole, a piece would take some 14 MB.
// Throws DataError unless the file is stereo at the mixer's rate.
std::unique_ptr<MusicLoop> OpenOggLoop(const std::string& file);
