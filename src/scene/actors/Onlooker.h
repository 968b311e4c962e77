#pragma once

#include "scene/celebrations/WinPercentageReactor.h"

namespace qv {

// An actor that watches the game. It hops at long matches, looks worried during the last moves, and hangs its
// head after a defeat. Use the animator animators/actors/onlooker, or one with the same triggers and
// parameters.
class Onlooker : public WinPercentageActorController {
 public:
  static void Describe(ClassDescription& is);

  int longMatch = 4;  // minimum number of tiles that counts as a long match
  int lastMoves = 3;  // number of remaining moves at which the actor starts to look worried
  // Reaction time in seconds. Use different values for neighbouring actors, so that they don't move in sync.
  float slowness = 0;

 protected:
  void InitComponent() override;
  void Handle_OnWinGame() override;

 private:
  Routine React(std::string trigger);
  void CountMoves();

  bool isOver = false;
};

}  // namespace qv
