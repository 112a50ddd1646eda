#pragma once
#include "engine/object/message_type.h"

namespace EventName {

// The player has chosen another language in the settings. Whatever lies behind them sets its texts again; labels with a
// term do so by themselves.
MESSAGE(OnLanguageChange)

}  // namespace EventName
