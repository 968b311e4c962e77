#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// A robot of the hub. It presents a planet at the table, and comes along to project that planet's map.
class Brivo : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EnterScreen();
  void ExitScreen();

  // To its projector's place, and back.
  void GoForward() { SetForward(true); }
  void GoBack() { SetForward(false); }
  bool IsForward() const { return isForward; }

  // ---- For its clips ----

  void PlayRandomBeep();
  void PlayBackBeep();
  void OnOutAnimationEnded() {}

  Ref<Animator> animator;
  std::vector<std::string> brivoBeepAudioEvents;
  Ref<SceneObject> projectorPoint;  // where the map's beam begins

 private:
  void SetForward(bool forward);

  bool isForward = false;
};

}  // namespace qv
