#pragma once

#include <vector>

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class SpriteRenderer;

// Shows a match of pipes: copies of them pop apart, snap together into one long pipe, and fly to the counter
// of the moves. An L or a T becomes two pipes, each with an effect of its own. The board does not wait for
// it.
class PipeEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class PipeOrientation { Horizontal, Vertical };
  using Tiles = std::vector<Ref<AbstractTile>>;

  // An effect begins with these pipes, and has ended with so many.
  inline static Event<const Tiles&> OnPipesMatch;
  inline static Event<int> OnPipeEffectFinished;

  // ---- Templates ----
  Ref<SpriteRenderer> fakePipe;  // shown for each pipe; its child "Joint" is where it meets the next
  Ref<SceneObject> sparksParticles;

  // Once, right after it has been made. The tiles must still stand on the board.
  void InitializeEffect(Tiles match);
  void WhenDestroyed() override { OnPipeEffectFinished(static_cast<int>(fakePipes.size())); }

  // The middle of the box around them.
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
  // Moves each pipe outwards by its own share of this distance.
  Tween Spread(const std::vector<float>& shares, float distance, float seconds, Easing easing);

  PipeOrientation effectOrientation = PipeOrientation::Horizontal;
  std::vector<Ref<SpriteRenderer>> fakePipes;  // from the left, or from the top
};

}  // namespace qv
