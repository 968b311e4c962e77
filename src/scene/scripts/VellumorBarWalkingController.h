#pragma once

#include "platform/object/Component.h"

namespace qv {

class ActorLoader;

// A busy evening at the inn. Three guests cross the room one after another until the level is won, and KR6
// dodges them. This starts once all four actors have loaded.
class VellumorBarWalkingController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Called by the layout's EventBoardListener.
  void HandleOnWin() { haveWon = true; }

  // ---- Called when a guest has crossed the room ----
  void HennorakWalked() { Start(Walk(pelliskLoader, reactionToPellisk)); }
  void PelliskWalked() { Start(Walk(castervinLoader, reactionToCastervin)); }
  void CastervinWalked() { Start(Walk(hennorakLoader, reactionToHennorak)); }

  vec2 randomWaitTimeRange{2, 4};  // minimum and maximum delay before a guest starts to walk, in seconds
  Ref<ActorLoader> hennorakLoader, pelliskLoader, castervinLoader, kr6Loader;
  // Seconds between the start of each guest's walk and the moment when KR6 dodges.
  float reactionToHennorak = 1, reactionToPellisk = 1, reactionToCastervin = 2;

 private:
  void CheckAllCharactersLoaded();
  Routine Walk(Ref<ActorLoader> walker, float reaction);

  bool allLoaded = false;
  bool haveWon = false;
};

}  // namespace qv
