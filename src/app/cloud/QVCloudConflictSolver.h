#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/routine/Routine.h"
#include "save/cloud/DataConflict.h"

namespace qv {

struct QVSlot;

// Decides between the device's save and the cloud's. A text that is missing is empty.
class IConflictSolver {
 public:
  using Handler = std::function<void(std::string chosen)>;

  virtual ~IConflictSolver() = default;

  virtual bool HasConflict(const std::string& local, const std::string& cloud) = 0;
  virtual Routine SolveConflict(std::string local, std::string cloud, Handler onResult) = 0;
};

// The device's save wins if the cloud's is only an earlier copy of it. If one is missing, the other is taken.
// In every other case the player chooses, and may take as long as they like.
class QVCloudConflictSolver : public IConflictSolver {
 public:
  QVCloudConflictSolver() { conflictFound = false; }

  bool HasConflict(const std::string& local, const std::string& cloud) override;
  Routine SolveConflict(std::string local, std::string cloud, Handler onResult) override;

  // How many levels are won, on all tracks of all chapters but the opening one.
  static int GetFarthestLevelFinished(const QVSlot& slot);

  // By the last comparison.
  inline static bool conflictFound = false;
  // The player's last choice.
  SelectConflictType selectedType = SelectConflictType::NONE;

 private:
  Routine LaunchDataConflictPopup(DataConflictPopupInfo saves);
};

}  // namespace qv
