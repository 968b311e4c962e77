#pragma once

namespace qv {

void RegisterRewards();

}  // namespace qv
