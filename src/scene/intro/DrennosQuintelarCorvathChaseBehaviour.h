#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Animator;

// The cargo ship that flies along with a level: it rolls for every tile of its colour, and rejoices at the
// win.
class DrennosQuintelarCorvathChaseBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  void HandleOnAnyTileDestroyed(AbstractTile& tile);
  void HandleOnWinGame();

  // Its entrance, fit to be an action of the level's flow before the goals are shown; its clip reports the
  // end.
  bool DoEnter();
  void EndDoEnter();

  Ref<Animator> myAnimator;
  int tileColor = 0;
};

}  // namespace qv
