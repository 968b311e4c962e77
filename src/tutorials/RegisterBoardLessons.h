#pragma once

namespace qv {

// Makes known all that teaches inside a level.
void RegisterBoardLessons();

}  // namespace qv
