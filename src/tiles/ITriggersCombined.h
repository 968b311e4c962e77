#pragma once

namespace qv {

class AbstractTile;

// Defines what two power tiles do when they are swapped with each other. Each of the two tiles calls these
// functions with itself as the main tile. Most rules apply to only one of the two orders.
class ITriggersCombined {
 public:
  // The current level's instance, or null.
  static ITriggersCombined* Current() { return current; }

  // Called when the swap begins. Returns true if the pair has an effect of its own.
  virtual bool PrepareCombinedTriggerTiles(AbstractTile& mainTile, AbstractTile& combinedTile) = 0;
  // Called when the swap has ended. Starts the pair's effect, unless a colour bomb has to go off first.
  virtual void StartDestroyForTriggerTiles(AbstractTile& mainTile, AbstractTile& combinedTile) = 0;
  // Called when the pair's colour bomb goes off.
  virtual void TriggerCombinedTilesLogic(AbstractTile& mainTile, AbstractTile& combinedTile) = 0;

 protected:
  ~ITriggersCombined() = default;
  static inline ITriggersCombined* current = nullptr;
};

}  // namespace qv
