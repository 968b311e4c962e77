#pragma once

namespace qv {

// Makes everything that draws a level's board known to content.
void RegisterRendering();

}  // namespace qv
