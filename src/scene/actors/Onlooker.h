#pragma once

#include "scene/celebrations/WinPercentageReactor.h"

namespace qv {

// An actor who watches the game: hops at a long match, frets over the last moves and hangs its head at a
// defeat. Its animator is animators/actors/onlooker, or knows the same names.
class Onlooker : public WinPercentageActorController {
 public:
  static void Describe(ClassDescription& is);

  int longMatch = 4;   // tiles
  int lastMoves = 3;   // with no more than these it worries
  float slowness = 0;  // seconds until it has understood, so that neighbours don't move as one

 protected:
  void InitComponent() override;
  void Handle_OnWinGame() override;

 private:
  Routine React(std::string trigger);
  void CountMoves();

  bool isOver = false;
};

}  // namespace qv
