#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Animator;

// The cargo ship that flies along with a level. It does a barrel roll for each destroyed tile of its colour,
// and celebrates after the win.
class DrennosQuintelarCorvathChaseBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  void HandleOnAnyTileDestroyed(AbstractTile& tile);
  void HandleOnWinGame();

  // Plays the ship's entrance. Can be used as a GameFlowAction that delays the window with the goals: it
  // returns false, and the animation calls EndDoEnter when it is finished.
  bool DoEnter();
  void EndDoEnter();

  Ref<Animator> myAnimator;
  int tileColor = 0;
};

}  // namespace qv
