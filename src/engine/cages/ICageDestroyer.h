#pragma once

namespace qv {

class CagePanel;

// Somebody in the level who likes to break cages by hand. A cage that has lost its last life waits for them
// to call its DestroyCagePanel.
class ICageDestroyer {
 public:
  virtual ~ICageDestroyer() = default;

  virtual bool IsIdle() const = 0;
  virtual void DoDestroy(CagePanel& cage) = 0;
};

// The level's cage destroyer if there is one and it is idle, or null.
ICageDestroyer* GetAvailableCageDestroyer();

}  // namespace qv
