#pragma once

namespace qv {

// Registers the characters that follow a list of actions, and all kinds of action, so that content can use
// them.
void RegisterLists();

}  // namespace qv
