#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
enum class ScreenOrientation;

// Moves an object into a camera's view and scales it to the width or height of the view, for example a
// backdrop behind the board.
class ScaleToCamera : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Camera> myCamera;
  float distanceFromCamera = 10;  // the distance at which the size of the view is measured
  bool scaleOnStart = false;
  bool scaleOnOrientation = true;

  bool moveToCenter = false;
  float positionX = 0.5f;  // target position, as fractions of the view's width and height
  float positionY = 0.5f;

  bool scaleObject = false;
  bool scaleByHeight = false;
  // How much to enlarge (percentScaleAdded) or shrink (the paddings) the object relative to the view, as
  // fractions of the view's size.
  float percentScaleAdded = 0;
  float normalPadding = 0;
  bool differentPaddingOrientation = false;
  float portraitPadding = 0;
  float landScapePadding = 0;

  float originalScale = 0;  // the last scale that was applied

  void WhenCreated() override;
  void WhenStarted() override;

  void DoScale();

 private:
  void HandleOnOrientationChanged(ScreenOrientation orientation);
  Routine ScaleAgain(ScreenOrientation orientation);
  // Moves the object if moveToCenter is set, and returns the scale that the object should have.
  float Measure(ScreenOrientation orientation);
};

}  // namespace qv
