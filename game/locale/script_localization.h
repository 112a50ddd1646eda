#pragma once
#include <string>

// Every text of the game in the player's language, by its term: ScriptLocalization::victory(). The caller fills in
// placeholders such as "%{level}".
class ScriptLocalization {
 public:
#define TERM_AS(name, ...) static std::string name();
#include "game/locale/terms.inc"
};

// The terms themselves, for code that hands over a term in place of its text.
class ScriptTerms {
 public:
#define TERM_AS(name, term, ...) static constexpr const char* name = term;
#include "game/locale/terms.inc"
};
