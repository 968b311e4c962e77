#pragma once

#include <string_view>
#include <vector>

namespace qv {

class AbstractTile;
class Sprite;

// Finds the tiles whose destruction helps the player most. Implemented in levelflow/targets.
class ITargetSearch {
 public:
  // The current level's search, or null.
  static ITargetSearch* Current() { return current; }

  // Returns the targets, best first.
  virtual std::vector<AbstractTile*> GetTargets() = 0;
  // The picture of the goal that the last targets were found for, or null if they serve no goal.
  virtual const Sprite* TargetGoalPicture() const = 0;
  // Adds a search with a name such as "Auxiliar Panel", for targets that are worth hitting when no goal needs
  // anything.
  virtual void AddLevelAISearch(std::string_view aiSearchName) = 0;

 protected:
  ~ITargetSearch() = default;
  static inline ITargetSearch* current = nullptr;
};

}  // namespace qv
