#pragma once

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
enum class ScreenOrientation;

// Places an object within what a camera sees, and makes it as wide or as high as that: a backdrop behind the
// board, for instance.
class ScaleToCamera : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Camera> myCamera;
  float distanceFromCamera = 10;  // at which the view is measured
  bool scaleOnStart = false;
  bool scaleOnOrientation = true;

  bool moveToCenter = false;
  float positionX = 0.5f;  // parts of the view's width and height
  float positionY = 0.5f;

  bool scaleObject = false;
  bool scaleByHeight = false;
  // The object becomes this much larger, or smaller, than the view; in parts of it.
  float percentScaleAdded = 0;
  float normalPadding = 0;
  bool differentPaddingOrientation = false;
  float portraitPadding = 0;
  float landScapePadding = 0;

  float originalScale = 0;  // what it was last scaled to

  void WhenCreated() override;
  void WhenStarted() override;

  void DoScale();

 private:
  void HandleOnOrientationChanged(ScreenOrientation orientation);
  Routine ScaleAgain(ScreenOrientation orientation);
  // Places the object and returns the size that it should have.
  float Measure(ScreenOrientation orientation);
};

}  // namespace qv
