#pragma once
#include "game/popups/back_steps.h"

// The back key on the shop and its offers, as one step of a screen's list.
BackStep ShopBackStep();
