#pragma once

#include <vector>

#include "data/levels/Reward.h"

namespace qv {

class Random;
struct BoxesJson;

// What a chest holds this time: one reward of each of its variants by their weights, in any order.
std::vector<Reward> DrawChest(const BoxesJson& chest, Random& random);

}  // namespace qv
