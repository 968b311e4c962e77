#pragma once

#include <string>

#include "platform/interface/InterfacePart.h"

namespace qv {

class Image;
class Label;

// A number that counts up or down to its new value.
class CounterTweener : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { Show(); }
  void EachFrame() override;

  void SetCounter(int newTargetCounter);
  // Shows this value at once, and starts the next count from it.
  void InitOnCounterChanged(int oldTargetCounter);

  Ref<Label> text;
  int currentCounter = 0;
  float speed = 1;                       // 1 / duration of a count in seconds
  std::string (*format)(int) = nullptr;  // formats the number while it counts; defaults to GetNumberFormatted

 private:
  void Show();

  int fromCounter = 0;
  int targetCounter = 0;
  float timeCount = 1;
};

// A number with an icon and a lock. Hides itself when it is created, so the code that sets it up has to show
// it.
class GenericCounter : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  Ref<Label> uiText;
  Ref<SceneObject> lockedImage;
  Ref<Image> iconImage;
};

// Rotates its object to follow the end of a radial fill.
class RotateFollowingFill : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  Ref<Image> fillImage;
};

// Hides a button while it can't be pressed: while the interface is locked, for example by a tutorial, and
// while a popup covers its window. In the popup's blurred background, the button would still attract
// attention.
class HideWhileLocked : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  // Runs after all tutorials have been updated, because one of them may take over the lock from another
  // within a frame.
  void EachLateFrame() override;
  void Affect(InheritedSettings& inherited) override { inherited.tint.a *= visibleFraction; }

 private:
  float visibleFraction = 0;
};

// Opens a web page when a button calls GoTo.
class GoToUrl : public Component {
 public:
  static void Describe(ClassDescription& is);

  void GoTo();

  std::string url;
};

}  // namespace qv
