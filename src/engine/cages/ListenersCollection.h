#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class NeighbourMatchesListener;

// Who listens at the edges of cages, and for which layer. Of several cages that listen on one cell only the
// highest takes the hit.
class ListenersCollection {
 public:
  void Add(NeighbourMatchesListener& listener, int layer);
  void Remove(const NeighbourMatchesListener& listener);
  // Whether a cage of this layer takes what the listener hears.
  bool EvaluateIsValidListener(const NeighbourMatchesListener& listener, int layer) const;

 private:
  struct ListenersAndLayers {
    Ref<NeighbourMatchesListener> listener;
    int layer;
  };
  std::vector<ListenersAndLayers> listenersAndLayers;
};

}  // namespace qv
