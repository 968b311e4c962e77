#pragma once

namespace qv {

// Makes the classes of the characters known to content.
void RegisterCharacters();

}  // namespace qv
