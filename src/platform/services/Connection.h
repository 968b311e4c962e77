#pragma once

#include <optional>
#include <string_view>

#include "platform/network/Network.h"
#include "platform/services/SimulatedService.h"

namespace qv {

// Whether the game is online. The default settings only use addresses on this machine, which can be reached
// even if there is no network, so the game is always online.
class Connection : public SimulatedService {
 public:
  explicit Connection(World& world) : SimulatedService(world) {}

  // Returns the kind of connection to this address, or to the local services if there is no address.
  Reach ReachOf(std::string_view address = "") const;
  bool CanReach(std::string_view address = "") const { return ReachOf(address) != Reach::NONE; }

  // Checks whether the local services respond.
  void Probe(Owner* caller, Answer answer);

  // Overrides the result for all addresses and services. Reach::NONE takes the whole game offline.
  std::optional<Reach> simulatedReach;
};

}  // namespace qv
