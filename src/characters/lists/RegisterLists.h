#pragma once

namespace qv {

// Makes the characters that follow a list, and all kinds of action, known to content.
void RegisterLists();

}  // namespace qv
