#pragma once

#include <string>
#include <vector>

namespace qv {

class AbstractBoardPiece;

// A strategy for finding the pieces whose tiles a crystal bomb should hit. Each call evaluates the current
// state of the board.
class AbstractAISearch {
 public:
  using Pieces = std::vector<AbstractBoardPiece*>;

  virtual ~AbstractAISearch() = default;

  // Returns the candidates from best to worst. Equally good candidates are in random order.
  virtual Pieces GetCandidates() const = 0;
  // Returns a name for debugging.
  virtual std::string GetTypeName() const = 0;
  virtual bool IsValidTarget(const AbstractBoardPiece* piece) const;

 protected:
  // Returns only the pieces that are valid targets.
  Pieces FilterValid(Pieces pieces) const;
  static Pieces Shuffled(Pieces pieces);
};

}  // namespace qv
