#pragma once

#include <vector>

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class SpriteRenderer;

// The animation for a match of pipes: copies of the pipes separate, snap together into one long pipe, and fly
// to the move counter. An L-shaped or T-shaped match becomes two pipes, each with its own effect. The board
// doesn't wait for the animation.
class PipeEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class PipeOrientation { Horizontal, Vertical };
  using Tiles = std::vector<Ref<AbstractTile>>;

  // OnPipesMatch is raised with the matched pipes when an effect starts, and OnPipeEffectFinished with their
  // number when it has ended.
  inline static Event<const Tiles&> OnPipesMatch;
  inline static Event<int> OnPipeEffectFinished;

  // ---- Templates ----

  // Template that is copied for each pipe. Its child "Joint" marks the connection to the next pipe.
  Ref<SpriteRenderer> fakePipe;
  Ref<SceneObject> sparksParticles;

  // Must be called once, directly after instantiation. The tiles must still be on the board.
  void InitializeEffect(Tiles match);
  void WhenDestroyed() override { OnPipeEffectFinished(static_cast<int>(fakePipes.size())); }

  // Returns the centre of the tiles' bounding box.
  static vec3 GetCentralPosition(const Tiles& tiles);

 private:
  PipeEffect* SplitEffectInTwoEffectsIfNeeded(Tiles& match) const;
  void MoveAwayFrom(PipeEffect& other);
  void InitializeSprites(const Tiles& match);

  Routine LogicChain();
  Routine MakeAllPipesHaveTheirNormalScale();
  Routine AnimateAssembly();
  Routine AnimateSquashPipe();
  Routine FullPipeRotateIfNeeded();
  Routine ScaleMoveToUi();
  void SpawnParticles();
  vec3 ToFirstEnd() const;
  Tween StepIn();
  // Moves each pipe outwards. `distance` is multiplied by the pipe's entry in `shares`.
  Tween Spread(const std::vector<float>& shares, float distance, float seconds, Easing easing);

  PipeOrientation effectOrientation = PipeOrientation::Horizontal;
  std::vector<Ref<SpriteRenderer>> fakePipes;  // from left to right, or from top to bottom
};

}  // namespace qv
