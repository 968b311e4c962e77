#include "economy/rewards/Chest.h"

#include "core/collections/ListExtensions.h"
#include "data/config/Items.h"
#include "platform/describe/EnumNames.h"

namespace qv {

namespace {

const BoxReward* DrawOneOf(const std::vector<BoxReward>& rewards, Random& random) {
  // Each unit of weight corresponds to this many random numbers. The last unit corresponds to only one,
  // so it is hardly ever drawn.
  constexpr int STEPS = 1000;
  long long total = 0;
  for (const BoxReward& reward : rewards) total += reward.percent;
  total = std::clamp<long long>(total, 0, std::numeric_limits<int>::max() / STEPS - 1);
  long long threshold = random.Range(STEPS, static_cast<int>(total) * STEPS + 1) / STEPS;
  for (const BoxReward& reward : rewards) {
    threshold -= reward.percent;
    if (threshold <= 0) return &reward;
  }
  return nullptr;
}

}  // namespace

std::vector<Reward> DrawChest(const BoxesJson& chest, Random& random) {
  std::vector<Reward> contents;
  for (const BoxVariant& variant : chest.boxVariant) {
    const BoxReward* drawn = DrawOneOf(variant.possibleRewards, random);
    const std::string_view* family =
        drawn ? NamesOf(drawn->family).Name(static_cast<long long>(drawn->family)) : nullptr;
    if (family) contents.push_back({drawn->itemRewards, drawn->quantity, std::string(*family)});
  }
  Shuffle(contents, random);
  return contents;
}

}  // namespace qv
