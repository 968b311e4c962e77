#pragma once

#include <string>

#include "platform/interface/InterfacePart.h"

namespace qv {

class Image;
class Label;

// A number that counts to its new value instead of jumping.
class CounterTweener : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { Show(); }
  void EachFrame() override;

  void SetCounter(int newTargetCounter);
  // Shows this at once, to count on from it.
  void InitOnCounterChanged(int oldTargetCounter);

  Ref<Label> text;
  int currentCounter = 0;
  float speed = 1;                       // counts a second
  std::string (*format)(int) = nullptr;  // how it is written while it counts, unless as any other number

 private:
  void Show();

  int fromCounter = 0;
  int targetCounter = 0;
  float timeCount = 1;
};

// A number with a picture and a lock, all of which its owner sets and shows.
class GenericCounter : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  Ref<Label> uiText;
  Ref<SceneObject> lockedImage;
  Ref<Image> iconImage;
};

// The needle at the edge of a round fill.
class RotateFollowingFill : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  Ref<Image> fillImage;
};

// Hides a button while it can't be pressed: as a lesson is about to begin, and while a popup lies over its
// window. Blurred, it would still shine out beside that popup.
class HideWhileLocked : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  // After the lessons, which may take over the lock from each other within a frame.
  void EachLateFrame() override;
  void Affect(Surroundings& surroundings) override { surroundings.tint.a *= shareInSight; }

 private:
  float shareInSight = 0;
};

// For a button that opens a web page.
class GoToUrl : public Component {
 public:
  static void Describe(ClassDescription& is);

  void GoTo();

  std::string url;
};

}  // namespace qv
