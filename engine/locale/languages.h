#pragma once
#include <string>

// A language goes by a code, "fr", or by its English name, "French". An unknown one is both.
std::string LanguageName(const std::string& code);
std::string LanguageCode(const std::string& name);
