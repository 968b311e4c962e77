#pragma once

namespace qv {

// Makes boards, their pieces and their builder known to content.
void RegisterBoard();

}  // namespace qv
