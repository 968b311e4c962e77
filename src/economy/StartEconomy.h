#pragma once

namespace qv {

class QVManager;

// Pins the economy's controllers on the root and brings them up in their order. The save must be loaded.
void StartEconomy(QVManager& root);

}  // namespace qv
