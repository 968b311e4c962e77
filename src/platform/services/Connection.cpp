/*
 * Decides how an address can be reached, where the override comes first and only web addresses
 * beyond this machine ask Network.
 */
#include "platform/services/Connection.h"

#include "platform/services/ServiceSettings.h"

namespace qv {

Reach Connection::ReachOf(std::string_view address) const {
  if (simulatedReach) return *simulatedReach;
  if (!IsWebAddress(address) || IsLoopback(address)) return Reach::LOCAL;
  return world.Get<Network>().GetReach();
}

void Connection::Probe(Owner* caller, Answer answer) {
  // CanReach is checked when the answer arrives, not when the question is asked.
  Ask(caller, {}, [=, this](bool isHeard) { answer(isHeard && CanReach()); });
}

}  // namespace qv
