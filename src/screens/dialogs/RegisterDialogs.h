#pragma once

namespace qv {

void RegisterDialogs();

}  // namespace qv
