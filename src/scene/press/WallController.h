#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "rendering/cameras/CustomAspectRatio.h"

namespace qv {

class Animator;

// The walls of the press, which close in on four of the crew step by step as the board's own walls do.
class WallController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Where the walls begin and end on a screen of one shape, and how far each step takes them.
  struct WallConfig {
    static void Describe(ClassDescription& is);

    CustomAspectRatio::Type aspectRatio = CustomAspectRatio::AspectRatio_9_16;
    float wallIncrement = 0;
    float firstWallIncrement = 0;
    float firstStep = 0;
    float lastStep = 0;
  };

  void WhenStarted() override;

  void MoveWall();
  // Everybody takes fright, but the walls stay.
  void Block() { MoveTo(currentValue); }
  void ResetWall();
  void ForceSetPosition(float value);

  Ref<Animator> myAnimator;  // its number "Move" is the walls' position
  Ref<Animator> leftGarbageAnimator, rightGarbageAnimator;
  Ref<Animator> aldritAnimator, grulkaAnimator, hennorakAnimator, mivayaAnimator;
  bool linearMovement = true;  // otherwise they slow down as they arrive
  float speed = 5;
  std::vector<WallConfig> wallConfigs;       // the first serves every shape that has none
  std::vector<std::string> characterVoices;  // sound events, heard in turn

 private:
  void LoadWallConfig();
  void MoveTo(float value);
  Routine Grind();
  void ShakeGarbage(bool on) const;
  Routine SpeakUpSoon();
  void PlayNextVoice();

  WallConfig myWallConfig;
  float wallCurrentPosition = 0;  // of the last step
  float targetValue = 0;
  float currentValue = 0;
  bool firstStep = false;  // has been taken
  RoutineRef grinding;
  std::size_t voicesPlayed = 0;
};

}  // namespace qv
