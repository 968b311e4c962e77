#pragma once

namespace qv {

// Makes the shops, their offers and the views of promotions known to content.
void RegisterStore();

}  // namespace qv
