#pragma once

namespace qv {

void RegisterStartUp();

}  // namespace qv
