#pragma once

namespace qv {

void RegisterLevelScreens();

}  // namespace qv
