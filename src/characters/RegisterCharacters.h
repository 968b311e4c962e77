#pragma once

namespace qv {

// Registers the character classes so that content can use them.
void RegisterCharacters();

}  // namespace qv
