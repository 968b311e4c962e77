#pragma once

#include <string>
#include <vector>

namespace qv {

class AbstractBoardPiece;

// One way of looking for the pieces whose tiles a crystal bomb should hit. Each looks at the board as it is
// when it is asked.
class AbstractAISearch {
 public:
  using Pieces = std::vector<AbstractBoardPiece*>;

  virtual ~AbstractAISearch() = default;

  // The best first, and by chance among equals.
  virtual Pieces GetCandidates() const = 0;
  // For developers.
  virtual std::string GetTypeName() const = 0;
  virtual bool IsValidTarget(const AbstractBoardPiece* piece) const;

 protected:
  // Those of them that it may aim at.
  Pieces ValidOnes(Pieces pieces) const;
  static Pieces Shuffled(Pieces pieces);
};

}  // namespace qv
