#pragma once

#include <optional>
#include <string>

#include "data/levels/Level.h"
#include "engine/flow/AbstractMatch3Loader.h"

namespace qv {

class AbstractLoseCondition;

// Brings the level that the player chose into the scene: its boards with their goals and moves, its music and
// the scenery around it.
class QVLevelLoader : public AbstractMatch3Loader {
 public:
  static void Describe(ClassDescription& is);

  // A board of the level stands and is described like this; whoever draws boards gives it its background now.
  inline static Event<Board&, const levels::BoardData&> OnBoardLoaded;

 protected:
  Routine LoadLevel() override;

 private:
  // The record of the level, or null.
  const Level* FindLevel() const;
  Routine FetchMissingBoards();
  void LoadBoards(const Level& level);
  void LoadBoard(Board& board, int place, const Level& level);
  static void LoadLoseConditions(AbstractLoseCondition& moves, const Level& level);
  void PlayMusic(const Level& level) const;
};

}  // namespace qv
