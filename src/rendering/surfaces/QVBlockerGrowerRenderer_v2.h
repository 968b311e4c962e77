#pragma once

#include <optional>

#include "rendering/surfaces/GrowerParts.h"
#include "rendering/tiles/QVNormalRenderer.h"

namespace qv {

class Match3BoardPiece;

// Draws a spreading blocker as one continuous thicket, seen from the side. Each cell shows the part that fits
// its neighbours. A new cell first shows the growing version of this part.
class QVBlockerGrowerRenderer_v2 : public QVNormalRenderer {
 public:
  static void Describe(ClassDescription& is);

  PieceParts alone;
  PieceParts left;
  PieceParts right;
  CenterPieceParts center;
  InsidePieceParts inside;

  void WhenStarted() override;
  void UpdateRenderer(bool updateOthers);

 private:
  struct Choice {
    GrowerParts::Part growing;
    GrowerParts::Part idle;
    std::optional<float> idleDelay = {};  // seconds before `idle` is shown, to let the cell below grow first
  };

  Routine DrawFirstTime();
  Choice ChooseParts(const Match3BoardPiece& piece) const;
  bool HoldsSameKind(const Match3BoardPiece* piece) const;
  void Show(const GrowerParts::Part& part) const;
  Routine ShowLater(GrowerParts::Part part, float seconds);

  RoutineRef delayedChange;
  bool initiated = false;
};

}  // namespace qv
