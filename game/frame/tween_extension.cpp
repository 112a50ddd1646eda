/*
 * Writes numbers as text for labels that count, either plain or as GameContext formats them.
 */
#include "game/frame/tween_extension.h"

#include <limits>
#include <sstream>

#include "game/frame/game_context.h"

template <class Number>
std::string PlainText(Number number) {
  std::ostringstream text;
  // 6 digits for a float, so 0.1f reads 0.1 without its binary remainder.
  text.precision(std::numeric_limits<Number>::digits10);
  text << number;
  return text.str();
}
template std::string PlainText(int32_t);
template std::string PlainText(int64_t);
template std::string PlainText(float);
template std::string PlainText(double);

std::string TweenExtension::InGroups(int32_t number) { return GameContext::FormatNumber(number); }
