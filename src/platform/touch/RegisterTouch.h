#pragma once

namespace qv {

// Registers Box for use in content.
void RegisterTouch();

}  // namespace qv
