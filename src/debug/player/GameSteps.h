#pragma once

namespace qv {

// Teaches the recorded player what only this game has: to swap, to play a level, and what to report when
// stuck.
void RegisterGameSteps();

}  // namespace qv
