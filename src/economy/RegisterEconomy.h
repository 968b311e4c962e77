#pragma once

namespace qv {

// Makes lives, money, items, rewards and promotions known to content.
void RegisterEconomy();

}  // namespace qv
