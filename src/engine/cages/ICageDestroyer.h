#pragma once

namespace qv {

class CagePanel;

// A character in the level that breaks cages. If the character is idle, a cage that has lost its last life
// waits until the character calls DestroyCagePanel.
class ICageDestroyer {
 public:
  virtual ~ICageDestroyer() = default;

  virtual bool IsIdle() const = 0;
  virtual void DoDestroy(CagePanel& cage) = 0;
};

// Returns the level's cage destroyer, or null if there is none or it is busy.
ICageDestroyer* GetAvailableCageDestroyer();

}  // namespace qv
