#pragma once

namespace qv {

// Teaches the recorded player to do what a lesson shows, and nothing else.
void RegisterLessonSteps();

}  // namespace qv
