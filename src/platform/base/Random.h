#pragma once

#include <cstdint>
#include <iterator>
#include <random>
#include <utility>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// A random number generator. The same seed and the same calls always give the same numbers.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) : engine(seed) {}

  void Seed(std::uint64_t seed) { engine.seed(seed); }

  // Returns an integer from low up to, but not including, high. Returns low if the range is empty.
  int Range(int low, int high);

  // Returns a number from low to high, both included.
  float Range(float low, float high);

  // Returns a number from 0 to 1, both included.
  float Value() { return Range(0.0f, 1.0f); }

  // Returns a point inside the unit sphere.
  vec3 InSphere();

  // Returns a random element of a list, which must not be empty.
  template <class List>
  auto& Pick(List& list) {
    return *std::next(std::begin(list), Range(0, static_cast<int>(std::size(list))));
  }

  // Removes a random element from a list, which must not be empty, and returns it.
  template <class T>
  T PickAndRemove(std::vector<T>& list) {
    const auto chosen = list.begin() + Range(0, static_cast<int>(list.size()));
    T taken = std::move(*chosen);
    list.erase(chosen);
    return taken;
  }

 private:
  std::mt19937_64 engine;
};

}  // namespace qv
