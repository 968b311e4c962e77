#pragma once

#include <vector>

#include "platform/animate/Curve.h"
#include "platform/interface/InterfacePart.h"

namespace qv {

class Animator;
class Canvas;

// Base class for layout rules, which are applied at the start and whenever the window is resized.
class ScreenShapeRule : public Component {
 public:
  void WhenStarted() override;

 protected:
  virtual void Apply() = 0;
};

// Scales its canvas to match the width, the height or a mix of both, depending on the aspect ratio.
class CanvasScalerController : public ScreenShapeRule {
 public:
  static void Describe(ClassDescription& is);

  void SetMatchheight();
  float getMatchWidthOrHeight(float aspectRatio) const;

  Ref<Canvas> canvasScaler;
  Curve matchHeightCurve;  // maps height / width to the height's influence on the scale, from 0 to 1

 protected:
  void Apply() override { SetMatchheight(); }
};

// Makes its object the smallest square that covers the parent, for a picture that has to fill any window.
class CoverParent : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override { Arrange(); }
  void Arrange() override;

  // The largest fraction of the picture that may be cut off at the bottom in a wide window.
  float lowestInSight = 0.5f;
};

// Enlarges a panel that was designed for portrait windows if the window is in landscape format, until it
// fills most of the height.
class GrowWhenWide : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override { Arrange(); }
  void Arrange() override;

  float largest = 1.4f;
  vec2 outside{24, 70};  // horizontal and vertical space for parts that extend beyond the panel's edges

 private:
  float Growth() const;
};

// Shows objects only in portrait windows, or only in landscape and square ones.
class EnableOnAspectRatio : public ScreenShapeRule {
 public:
  static void Describe(ClassDescription& is);

  void EnableObjectOnAspectRatio();

  bool enableOnLandscape = false;
  float landscapeFrom = 1;  // minimum width / height that counts as landscape
  std::vector<Ref<SceneObject>> objects;

 protected:
  void Apply() override { EnableObjectOnAspectRatio(); }
};

// Sets two parameters of its animator: "iPadPortraitLayout" in wide portrait windows, and "Landscape" in
// landscape and square ones.
class iPadPortraitLayout : public ScreenShapeRule {
 public:
  static void Describe(ClassDescription& is);

  // `aspectRatio` is width / height.
  void SetLayoutLogic(float aspectRatio);

  Ref<Animator> myAnimator;

 protected:
  void Apply() override;
};

}  // namespace qv
