#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class NeighbourMatchesListener;

// Keeps track of the listeners at the edges of cages, with the layer of each cage. If several cages listen on
// the same cell, only the highest one is hit.
class ListenersCollection {
 public:
  void Add(NeighbourMatchesListener& listener, int layer);
  void Remove(const NeighbourMatchesListener& listener);
  // Whether a cage on this layer may react to the listener's events.
  bool EvaluateIsValidListener(const NeighbourMatchesListener& listener, int layer) const;

 private:
  struct ListenersAndLayers {
    Ref<NeighbourMatchesListener> listener;
    int layer;
  };
  std::vector<ListenersAndLayers> listenersAndLayers;
};

}  // namespace qv
