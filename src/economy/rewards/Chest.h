#pragma once

#include <vector>

#include "data/levels/Reward.h"

namespace qv {

class Random;
struct BoxesJson;

// Randomly selects the contents of a chest: one weighted reward from each variant, in random order.
std::vector<Reward> DrawChest(const BoxesJson& chest, Random& random);

}  // namespace qv
