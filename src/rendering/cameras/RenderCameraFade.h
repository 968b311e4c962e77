#pragma once

#include "platform/animate/Easing.h"
#include "platform/object/Component.h"

namespace qv {

class RenderTextureBuilder;

// Fades the board in when it is shown and out when it is hidden. Add it to the same object as the
// RenderTextureBuilder that renders the board.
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
  float timeCounter = 0;  // elapsed fraction of timeToFade
};

// Slides the board in from the right and out to the left instead of fading it.
class InOutHorizontalBoardGame : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Whether the current level's boards slide in and out.
  static bool IsHorizontalInOut();

  void WhenCreated() override;

  Easing ease = OUT_CUBIC;  // for sliding in
};

}  // namespace qv
