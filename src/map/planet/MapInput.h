#pragma once

#include <vector>

#include "platform/interface/NamedCall.h"
#include "platform/object/Component.h"
#include "platform/touch/Finger.h"

namespace qv {

// Keeps the map still while the player drags the scroll view that it sits on.
class ScrollRectMapInput : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void WhenDestroyed() override { UnlockMapInput(); }

  // It never holds more than one lock.
  void LockMapInput();
  void UnlockMapInput();

 private:
  bool ready = false;
  bool mapInputLocked = false;
};

// The list of missions over a map, which is scrolled by itself: a finger or the wheel on it leaves the map
// where it is.
class MissionContainer : public Component {
 public:
  static void Describe(ClassDescription& is);
};

// Something on a map that can be tapped: a box on its object, or below it.
class MapTapReceiver : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::vector<NamedCall> calls;

 protected:
  virtual void WhenTapped() { Make(calls, Object()); }

 private:
  void HandleOnTap(const FingerRecord& finger);
};

}  // namespace qv
