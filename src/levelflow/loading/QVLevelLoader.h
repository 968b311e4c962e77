#pragma once

#include <optional>
#include <string>

#include "data/levels/Level.h"
#include "engine/flow/AbstractMatch3Loader.h"

namespace qv {

class AbstractLoseCondition;

// Loads the selected level into the scene: its boards with their goals and moves, its music and its scenery.
class QVLevelLoader : public AbstractMatch3Loader {
 public:
  static void Describe(ClassDescription& is);

  // Raised with each board that has been built, and with its record. Listeners create the board's background.
  inline static Event<Board&, const levels::BoardData&> OnBoardLoaded;

 protected:
  Routine LoadLevel() override;

 private:
  // Returns the selected level, or null if it doesn't exist.
  const Level* FindLevel() const;
  Routine FetchMissingBoards();
  void LoadBoards(const Level& level);
  void LoadBoard(Board& board, int place, const Level& level);
  static void LoadLoseConditions(AbstractLoseCondition& moves, const Level& level);
  void PlayMusic(const Level& level) const;
};

}  // namespace qv
