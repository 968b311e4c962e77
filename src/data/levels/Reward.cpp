/*
 * Binds reward fields to JSON keys; chapterName has no key and stays as constructed.
 */
#include "data/levels/Reward.h"

#include "platform/describe/Describe.h"

namespace qv {

void LevelReward::Describe(ClassDescription& is) {
  is.Field("name", &LevelReward::name);
  is.Field("quantity", &LevelReward::quantity);
  is.Field("family", &LevelReward::family);
}

}  // namespace qv
