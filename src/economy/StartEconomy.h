#pragma once

namespace qv {

class QVManager;

// Stores the economy's controllers in the root and initialises them in order. The save must be loaded.
void StartEconomy(QVManager& root);

}  // namespace qv
