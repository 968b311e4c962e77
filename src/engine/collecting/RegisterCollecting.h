#pragma once

namespace qv {

// Makes the things to collect and their spawners known, to content and to layouts.
void RegisterCollecting();

}  // namespace qv
