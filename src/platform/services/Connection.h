#pragma once

#include <optional>
#include <string_view>

#include "platform/network/Network.h"
#include "platform/services/Counterpart.h"

namespace qv {

// Whether the game is online. What stands on this machine can be reached without any network, so out of the
// box it always is.
class Connection : public Counterpart {
 public:
  explicit Connection(World& world) : Counterpart(world) {}

  // How this address is reached; without one, how the local services are.
  Reach ReachOf(std::string_view address = "") const;
  bool CanReach(std::string_view address = "") const { return ReachOf(address) != Reach::NONE; }

  // Asks the local services for a sign of life.
  void Probe(Owner* asker, Answer answer);

  // Holds for every address and service: Reach::NONE takes the whole game offline.
  std::optional<Reach> pretendedReach;
};

}  // namespace qv
