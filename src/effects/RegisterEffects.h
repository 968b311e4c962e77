#pragma once

namespace qv {

// Makes the effects of power tiles known to content.
void RegisterEffects();

}  // namespace qv
