#include "game/clans/answers.h"

#include <algorithm>

bool RefusedFor(const SCMessage& reply, std::span<const Refusal> reasons) {
  if (reply.status == SCMessage::SUCCESS) return false;
  if (std::ranges::count(reasons, reply.status, &Refusal::status)) Refused(reply, reasons);
  return true;
}
