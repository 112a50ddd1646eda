/*
 * Defines a method for each entry of terms.inc that looks up its text when called.
 */
#include "game/locale/script_localization.h"

#include "engine/locale/texts.h"

static std::string TextOf(const char* term) { return Texts::Get(term); }

#define TERM_AS(name, term, ...) \
  std::string ScriptLocalization::name() { return TextOf(term); }
#include "game/locale/terms.inc"
