#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// A robot in the hub. It presents a planet at the table, and later projects that planet's map.
class Brivo : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EnterScreen();
  void ExitScreen();

  // Move the robot to the place from which it projects the map, and back.
  void GoForward() { SetForward(true); }
  void GoBack() { SetForward(false); }
  bool IsForward() const { return isForward; }

  // ---- Called by the robot's animation clips ----

  void PlayRandomBeep();
  void PlayBackBeep();
  void OnOutAnimationEnded() {}

  Ref<Animator> animator;
  std::vector<std::string> brivoBeepAudioEvents;
  Ref<SceneObject> projectorPoint;  // where the beam to the map starts

 private:
  void SetForward(bool forward);

  bool isForward = false;
};

}  // namespace qv
