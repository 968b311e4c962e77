#pragma once

#include <vector>

#include "platform/interface/NamedCall.h"
#include "platform/object/Component.h"
#include "platform/touch/Finger.h"

namespace qv {

// Blocks the map's input while the player drags the scroll view on the same object.
class ScrollRectMapInput : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void WhenDestroyed() override { UnlockMapInput(); }

  // Holds at most one lock, however often it is called.
  void LockMapInput();
  void UnlockMapInput();

 private:
  bool ready = false;
  bool mapInputLocked = false;
};

// Marks the list of missions over a map. The list has its own scrolling, so dragging it or using the mouse
// wheel there doesn't move the map.
class MissionContainer : public Component {
 public:
  static void Describe(ClassDescription& is);
};

// Makes an object on a map react to taps. The object needs a box on itself or below it.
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
