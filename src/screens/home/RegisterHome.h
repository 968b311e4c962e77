#pragma once

namespace qv {

void RegisterHome();

}  // namespace qv
