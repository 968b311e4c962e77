#pragma once

namespace qv {

// Makes the classes of this folder known to the content.
void RegisterAnalytics();

}  // namespace qv
