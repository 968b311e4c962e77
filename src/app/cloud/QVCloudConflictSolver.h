#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/routine/Routine.h"
#include "save/cloud/DataConflict.h"

namespace qv {

struct QVSlot;

// Chooses between the local save and the cloud copy. A missing save is passed as an empty string.
class IConflictSolver {
 public:
  using Handler = std::function<void(std::string chosen)>;

  virtual ~IConflictSolver() = default;

  virtual bool HasConflict(const std::string& local, const std::string& cloud) = 0;
  virtual Routine SolveConflict(std::string local, std::string cloud, Handler onResult) = 0;
};

// Keeps the local save if the cloud copy is an earlier version of it. If one of them is missing, chooses the
// other. In all other cases, lets the player decide, without a time limit.
class QVCloudConflictSolver : public IConflictSolver {
 public:
  QVCloudConflictSolver() { conflictFound = false; }

  bool HasConflict(const std::string& local, const std::string& cloud) override;
  Routine SolveConflict(std::string local, std::string cloud, Handler onResult) override;

  // Returns the number of finished levels on all tracks of all planets. The opening level is not counted.
  static int GetFarthestLevelFinished(const QVSlot& slot);

  // Whether there was a conflict in the last comparison.
  inline static bool conflictFound = false;
  // The player's last choice.
  SelectConflictType selectedType = SelectConflictType::NONE;

 private:
  Routine LaunchDataConflictPopup(DataConflictPopupInfo saves);
};

}  // namespace qv
