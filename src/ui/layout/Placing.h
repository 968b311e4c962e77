#pragma once

#include <string>

#include "platform/interface/InterfacePart.h"

namespace qv {

class Camera;
class ScrollView;

// Keeps a rectangle on the screen. Moves it back whenever other components have positioned it beyond an edge.
class InScreenKeeper : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  void Arrange() override;

  // ---- Points in pixels, compared with the allowed area of the screen ----
  bool IsInScreen(vec3 point) const { return ClampScreenPosIntoScreen(point) == point; }
  vec3 ClampScreenPosIntoScreen(vec3 point) const;
  // Returns how far a point is outside the screen, regardless of the allowed area.
  static vec2 OutDiff(vec2 point);

  Ref<SceneObject> rect;  // defaults to this component's object
  Ref<Camera> uiCamera;   // defaults to the camera of its canvas
  // The top and bottom edges of the allowed area, as fractions of the screen's height.
  float clampUpperPercentage = 1;
  float clampBottomPercentage = 0;
};

// Clamps the position of the content in a scroll view.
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

// Scrolls back to the top whenever the height of the content changes.
class ScrollRectPositionFitter : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;
  // If disableScrollIfContentNotFullfill is set and the whole content is visible, permanently disables
  // scrolling.
  void ManageScrollActivation();
  void MoveScrollToInitItem();

  bool disableScrollIfContentNotFullfill = false;
  Ref<ScrollView> scrollRect;

 private:
  InterfaceRect* Content() const;

  float lastContentHeight = 0;
};

// Makes its object a child of the object named futureFatherName, which may be in another scene.
class SendHelperTransformToSpecificParent : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  std::string futureFatherName;
};

}  // namespace qv
