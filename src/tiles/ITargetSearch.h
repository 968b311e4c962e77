#pragma once

#include <string_view>
#include <vector>

namespace qv {

class AbstractTile;
class Sprite;

// Knows which tiles the player would most like to be rid of. It stands with the level's goals; see
// levelflow/targets.
class ITargetSearch {
 public:
  // That of the level that is being played, or null.
  static ITargetSearch* Current() { return current; }

  // The best one first.
  virtual std::vector<AbstractTile*> GetTargets() = 0;
  // The picture of the goal that the last targets were found for; null if they serve none.
  virtual const Sprite* PictureOfServedGoal() const = 0;
  // The level has something that is worth a hit when the goals want nothing, such as "Auxiliar Panel".
  virtual void AddLevelAISearch(std::string_view aiSearchName) = 0;

 protected:
  ~ITargetSearch() = default;
  static inline ITargetSearch* current = nullptr;
};

}  // namespace qv
