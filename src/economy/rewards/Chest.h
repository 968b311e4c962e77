#pragma once

#include <vector>

#include "data/levels/Reward.h"

namespace qv {

class Random;
struct BoxesJson;

// Draws the contents of a chest: one reward from each BoxVariant, chosen by weight. Returns them in random
// order.
std::vector<Reward> DrawChest(const BoxesJson& chest, Random& random);

}  // namespace qv
