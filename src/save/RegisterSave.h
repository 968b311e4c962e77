#pragma once

namespace qv {

// Registers QVMemoryCard, so that content can refer to it by name.
void RegisterSave();

}  // namespace qv
