#pragma once

#include <cstdint>
#include <iterator>
#include <random>
#include <utility>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// Chance, always from a seed: the same seed and the same calls give the same game.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) : engine(seed) {}

  void Seed(std::uint64_t seed) { engine.seed(seed); }

  // A whole number from low up to, but without, high; low when there is nothing between them.
  int Range(int low, int high);

  // A number from low to high.
  float Range(float low, float high);

  // A number from 0 to 1.
  float Value() { return Range(0.0f, 1.0f); }

  // A point inside of the sphere of radius 1.
  vec3 InSphere();

  // Any one of a list that is not empty.
  template <class List>
  auto& AnyOf(List& list) {
    return *std::next(std::begin(list), Range(0, static_cast<int>(std::size(list))));
  }

  // Takes any one out of a list that is not empty.
  template <class T>
  T TakeAny(std::vector<T>& list) {
    const auto chosen = list.begin() + Range(0, static_cast<int>(list.size()));
    T taken = std::move(*chosen);
    list.erase(chosen);
    return taken;
  }

 private:
  std::mt19937_64 engine;
};

}  // namespace qv
