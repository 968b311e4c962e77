#pragma once

#include <string>

#include "rendering/tiles/QVNormalRenderer.h"

namespace qv {

class Match3BoardPiece;

// The drawing of moss. When it has spread during play, spores fly over from the cell that it came from, and
// the cushion creeps after them.
class QVBlockerGrowerRenderer : public QVNormalRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> tileGO;        // the cushion
  Ref<SceneObject> growEffectGO;  // the spores
  std::string growAudioEvent;
  // Seconds.
  float timeToMoveGrowEffect = 0.5f;
  float timeToHideGrowEffect = 0.2f;    // after their flight
  float timeToShowTileRenderer = 0.2f;  // for which the cell stays blocked after their flight, at least
  float delayToScaleTileAfterGrow = 0.4f;
  float timeToScaleTileAfterGrow = 0.5f;

  void WhenCreated() override;
  void WhenStarted() override;

 private:
  Routine DoGrowAnimation(Ref<Match3BoardPiece> piece);

  Ref<Match3BoardPiece> source;  // the cell that it came from
};

}  // namespace qv
