#pragma once

namespace qv {

// Teaches the recorded player to "romp" like a monkey, and to find "homeward" from wherever that has ended.
void RegisterMonkeySteps();

}  // namespace qv
