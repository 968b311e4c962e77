#include "platform/services/Connection.h"

#include "platform/services/ServiceSettings.h"

namespace qv {

Reach Connection::ReachOf(std::string_view address) const {
  if (pretendedReach) return *pretendedReach;
  if (!IsWebAddress(address) || IsLoopback(address)) return Reach::LOCAL;
  return world.Get<Network>().GetReach();
}

void Connection::Probe(Owner* asker, Answer answer) {
  Ask(asker, {}, [=, this](bool isHeard) { answer(isHeard && CanReach()); });
}

}  // namespace qv
