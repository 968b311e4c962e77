#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// J6W3 at the terminal outside of the press. The level's goals wait for its entrance; then it works away, all
// the more happily for each tile of its colour.
class WallPressJ6W3Behaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // For the end of its entrance's clip.
  void EndDoEnterJ6();

  Ref<Animator> myAnimator;
  int myTileColor = 0;
  float secondsBetweenIdleSounds = 3;
  // Sound events: after a quiet while, and after tiles of its colour.
  std::vector<std::string> j6Idle, j6Operating;

 private:
  bool DoEnterJ6();
  Routine Mutter();

  bool isEntering = false;
  bool hasOperated = false;  // since its last sound
};

}  // namespace qv
