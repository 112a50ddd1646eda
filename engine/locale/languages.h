#pragma once
#include <string>

// Converts between a language's code, "fr", and its English name, "French". An unknown one comes back unchanged.
std::string LanguageName(const std::string& code);
std::string LanguageCode(const std::string& name);
