#pragma once

#include <string>

#include "rendering/tiles/QVNormalRenderer.h"

namespace qv {

class Match3BoardPiece;

// Draws moss. When moss spreads during play, spores fly from the old cell to the new one, and the moss
// cushion follows them.
class QVBlockerGrowerRenderer : public QVNormalRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> tileGO;        // the moss cushion
  Ref<SceneObject> growEffectGO;  // the spores
  std::string growAudioEvent;
  // All times are in seconds.
  float timeToMoveGrowEffect = 0.5f;
  float timeToHideGrowEffect = 0.2f;  // delay between the landing of the spores and hiding them
  // Minimum time that the cell stays blocked after the spores have landed.
  float timeToShowTileRenderer = 0.2f;
  float delayToScaleTileAfterGrow = 0.4f;
  float timeToScaleTileAfterGrow = 0.5f;

  void WhenCreated() override;
  void WhenStarted() override;

 private:
  Routine DoGrowAnimation(Ref<Match3BoardPiece> piece);

  Ref<Match3BoardPiece> source;  // the cell from which the moss spread
};

}  // namespace qv
