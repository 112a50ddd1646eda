/*
 * Compares the reply's status with success first, then looks it up among the reasons.
 */
#include "game/clans/answers.h"

#include <algorithm>

bool RefusedFor(const SCMessage& reply, std::span<const Refusal> reasons, float seconds) {
  if (reply.status == SCMessage::SUCCESS) return false;
  if (std::ranges::count(reasons, reply.status, &Refusal::status)) Refused(reply, reasons, seconds);
  return true;
}
