#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// J6W3 at the terminal outside the press. The level shows its goals after J6W3's entrance. Then J6W3 works at
// the terminal, and is happy about each destroyed tile of its colour.
class WallPressJ6W3Behaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Called at the end of the entrance animation.
  void EndDoEnterJ6();

  Ref<Animator> myAnimator;
  int myTileColor = 0;
  float secondsBetweenIdleSounds = 3;
  // Audio events. Those in j6Operating are played if a tile of J6W3's colour has been destroyed since the
  // last sound.
  std::vector<std::string> j6Idle, j6Operating;

 private:
  bool DoEnterJ6();
  Routine PlayIdleSounds();

  bool isEntering = false;
  bool hasOperated = false;  // whether a tile of J6W3's colour has been destroyed since the last sound
};

}  // namespace qv
