#pragma once

#include "platform/animate/Easing.h"
#include "platform/object/Component.h"

namespace qv {

class RenderTextureBuilder;

// Fades the board in when it is shown and out when it is hidden. It stands beside the RenderTextureBuilder
// that collects the board's picture.
class RenderCameraFade : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void EachFrame() override;

  void DoFadeIn(float durationTime) { Begin(1, durationTime); }
  void DoFadeOut(float durationTime) { Begin(0, durationTime); }

 private:
  void Begin(float alpha, float durationTime);
  void Show(float alpha);
  Routine BeginLater(float delay, float alpha, float durationTime);

  Ref<RenderTextureBuilder> picture;
  bool isFading = false;
  float goal = 0;
  float timeToFade = 0;
  float timeCounter = 0;  // the part of it that has passed
};

// Lets the board come in from the right and leave to the left instead.
class InOutHorizontalBoardGame : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Whether this level's boards slide.
  static bool IsHorizontalInOut();

  void WhenCreated() override;

  Easing ease = OUT_CUBIC;  // of coming in
};

}  // namespace qv
