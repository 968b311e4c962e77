#pragma once

namespace qv {

// Registers the components of the shops, their offers and the views of promotions.
void RegisterStore();

}  // namespace qv
