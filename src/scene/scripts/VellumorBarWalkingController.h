#pragma once

#include "platform/object/Component.h"

namespace qv {

class ActorLoader;

// A busy evening at the inn: three regulars cross the room one after the other until the level is won, and
// KR6 gets out of their way. It begins once all four are there.
class VellumorBarWalkingController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // For the layout's EventBoardListener.
  void HandleOnWin() { haveWon = true; }

  // ---- For the end of each one's walk ----
  void HennorakWalked() { Start(Walk(pelliskLoader, reactionToPellisk)); }
  void PelliskWalked() { Start(Walk(castervinLoader, reactionToCastervin)); }
  void CastervinWalked() { Start(Walk(hennorakLoader, reactionToHennorak)); }

  vec2 randomWaitTimeRange{2, 4};  // seconds before a walk
  Ref<ActorLoader> hennorakLoader, pelliskLoader, castervinLoader, kr6Loader;
  // Seconds into each walk at which KR6 dodges.
  float reactionToHennorak = 1, reactionToPellisk = 1, reactionToCastervin = 2;

 private:
  void CheckAllCharactersLoaded();
  Routine Walk(Ref<ActorLoader> walker, float reaction);

  bool allLoaded = false;
  bool haveWon = false;
};

}  // namespace qv
