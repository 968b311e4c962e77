#pragma once

#include <string>

#include "platform/interface/InterfacePart.h"

namespace qv {

class Camera;
class ScrollView;

// Pushes a rectangle back whenever it would stick out of the screen, after all else has moved it.
class InScreenKeeper : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  void Arrange() override;

  // ---- In pixels, of the part of the screen that is allowed ----
  bool IsInScreen(vec3 point) const { return ClampScreenPosIntoScreen(point) == point; }
  vec3 ClampScreenPosIntoScreen(vec3 point) const;
  // How far a point lies outside of the whole screen.
  static vec2 OutDiff(vec2 point);

  Ref<SceneObject> rect;  // its own if none is named
  Ref<Camera> uiCamera;   // that of its canvas if none is named
  // The allowed part, in parts of the screen's height from below.
  float clampUpperPercentage = 1;
  float clampBottomPercentage = 0;
};

// Keeps the content of its scroll view between two places.
class ScrollRectClamp : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void CheckClamp();

  bool clampX = false;
  bool clampY = false;
  vec2 minValues{0, 0};
  vec2 maxValues{0, 0};
  Ref<ScrollView> scrollRect;
};

// Shows the beginning of its scroll view whenever the content has got another height.
class ScrollRectPositionFitter : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;
  // Switches scrolling off for good if all of the content can be seen.
  void ManageScrollActivation();
  void MoveScrollToInitItem();

  bool disableScrollIfContentNotFullfill = false;
  Ref<ScrollView> scrollRect;

 private:
  InterfaceRect* Content() const;

  float lastContentHeight = 0;
};

// Moves its object below the object of this name, which may stand in another scene.
class SendHelperTransformToSpecificParent : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  std::string futureFatherName;
};

}  // namespace qv
