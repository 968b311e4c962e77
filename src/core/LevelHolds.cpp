/*
 * Goes through the counters in a fixed order and skips those without a holder.
 */
#include "core/LevelHolds.h"

namespace qv {

std::string LevelHolds::Describe() {
  std::string text;
  for (const HoldCounter* counter : {&tileInput, &reshuffle, &unstableBoard, &hints, &interfaceInput})
    if (counter->IsHeld()) text += counter->Holders() + "\n";
  return text;
}

}  // namespace qv
