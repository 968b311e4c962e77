#pragma once

#include <vector>

#include "platform/animate/Curve.h"
#include "platform/interface/InterfacePart.h"

namespace qv {

class Animator;
class Canvas;

// Applies its rule when it starts, and whenever the game's window gets another size.
class ScreenShapeRule : public Component {
 public:
  void WhenStarted() override;

 protected:
  virtual void Apply() = 0;
};

// Lets its canvas be scaled by the width, the height or something between, as the screen's shape asks.
class CanvasScalerController : public ScreenShapeRule {
 public:
  static void Describe(ClassDescription& is);

  void SetMatchheight();
  float getMatchWidthOrHeight(float aspectRatio) const;

  Ref<Canvas> canvasScaler;
  Curve matchHeightCurve;  // over height by width

 protected:
  void Apply() override { SetMatchheight(); }
};

// Makes its object the smallest square that covers the parent, for a picture that fits every window.
class CoverParent : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override { Arrange(); }
  void Arrange() override;

  // From this height on, as a part of its own, the picture is seen in the widest window, too.
  float lowestInSight = 0.5f;
};

// Lets a panel that was drawn for an upright window grow in one that is wider than high, until it fills most
// of the height.
class GrowWhenWide : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override { Arrange(); }
  void Arrange() override;

  float largest = 1.4f;
  vec2 outside{24, 70};  // what may stand out beyond its left and right edge, and its upper and lower one

 private:
  float Growth() const;
};

// Shows objects only in an upright window, or only in a wide or square one.
class EnableOnAspectRatio : public ScreenShapeRule {
 public:
  static void Describe(ClassDescription& is);

  void EnableObjectOnAspectRatio();

  bool enableOnLandscape = false;
  float landscapeFrom = 1;  // the least width, for a height of 1, that counts as landscape
  std::vector<Ref<SceneObject>> objects;

 protected:
  void Apply() override { EnableObjectOnAspectRatio(); }
};

// Tells its animator whether the window is upright but broad ("iPadPortraitLayout"), or wide ("Landscape").
class iPadPortraitLayout : public ScreenShapeRule {
 public:
  static void Describe(ClassDescription& is);

  // With width by height.
  void SetLayoutLogic(float aspectRatio);

  Ref<Animator> myAnimator;

 protected:
  void Apply() override;
};

}  // namespace qv
