#pragma once

namespace qv {

// Makes what every part of the game builds on known to content.
void RegisterCore();

}  // namespace qv
