/*
 * Records listeners with the layer of their cage and lets a cage ask whether a higher one is
 * registered on the same object.
 */
#include "engine/cages/ListenersCollection.h"

#include "engine/matching/NeighbourMatchesListener.h"

namespace qv {

void ListenersCollection::Add(NeighbourMatchesListener& listener, int layer) {
  std::erase_if(listenersAndLayers, [](const ListenersAndLayers& entry) { return !entry.listener; });
  listenersAndLayers.push_back({listener, layer});
}

void ListenersCollection::Remove(const NeighbourMatchesListener& listener) {
  std::erase_if(listenersAndLayers,
                [&](const ListenersAndLayers& entry) { return entry.listener == &listener; });
}

bool ListenersCollection::EvaluateIsValidListener(const NeighbourMatchesListener& listener, int layer) const {
  bool isKnown = false;
  for (const ListenersAndLayers& entry : listenersAndLayers) {
    // Listeners compete if they sit on the same object, even as different components. With entries
    // on layers 0 and 2, layer 0 is refused and layer 2 accepted.
    if (!entry.listener || &entry.listener->Object() != &listener.Object()) continue;
    if (entry.layer > layer) return false;
    isKnown = true;
  }
  return isKnown;
}

}  // namespace qv
