#pragma once

// The rank of a ship, wing or wingman.
enum class Rank { C = 1, B, A, S, SS, SSS };
