#pragma once

namespace qv {

// Registers the components of the tutorials inside levels, so that content files can use them.
void RegisterBoardTutorials();

}  // namespace qv
