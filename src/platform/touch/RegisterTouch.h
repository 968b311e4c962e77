#pragma once

namespace qv {

// Makes boxes known to content.
void RegisterTouch();

}  // namespace qv
