#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/sound/mixer.h"

// Both read Ogg Vorbis files and throw DataError for anything else, and for a file that isn't at the mixer's rate.

// Decodes a whole file to stereo samples.
std::vector<int16_t> DecodeOgg(const std::string& file);
// Opens a stereo file as a loop that is decoded while it plays; decoded whole, a piece would take some 14 MB.
std::unique_ptr<MusicLoop> OpenOggLoop(const std::string& file);
