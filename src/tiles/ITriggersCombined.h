#pragma once

namespace qv {

class AbstractTile;

// Knows what two power tiles do together. Each of the two asks with itself as the main tile; for most pairs
// only one of them gets an answer.
class ITriggersCombined {
 public:
  // That of the level that is being played, or null.
  static ITriggersCombined* Current() { return current; }

  // Their swap begins. True if the two have an effect of their own.
  virtual bool PrepareCombinedTriggerTiles(AbstractTile& mainTile, AbstractTile& combinedTile) = 0;
  // Their swap has ended: the effect begins, unless a colour bomb has to go off first.
  virtual void StartDestroyForTriggerTiles(AbstractTile& mainTile, AbstractTile& combinedTile) = 0;
  // The colour bomb of the pair goes off.
  virtual void TriggerCombinedTilesLogic(AbstractTile& mainTile, AbstractTile& combinedTile) = 0;

 protected:
  ~ITriggersCombined() = default;
  static inline ITriggersCombined* current = nullptr;
};

}  // namespace qv
