#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "rendering/cameras/CustomAspectRatio.h"

namespace qv {

class Animator;

// Controls the walls of the press, which close in on four crew members step by step, together with the walls
// of the board.
class WallController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The start and end positions of the walls, and the size of their steps, for one aspect ratio.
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
  // Plays the actors' reactions and voices without moving the walls.
  void Block() { MoveTo(currentValue); }
  void ResetWall();
  void ForceSetPosition(float value);

  Ref<Animator> myAnimator;  // its parameter "Move" is the position of the walls
  Ref<Animator> leftGarbageAnimator, rightGarbageAnimator;
  Ref<Animator> aldritAnimator, grulkaAnimator, hennorakAnimator, mivayaAnimator;
  bool linearMovement = true;  // if false, the walls slow down at the end of each movement
  float speed = 5;
  std::vector<WallConfig> wallConfigs;       // the first one is used for aspect ratios that aren't listed
  std::vector<std::string> characterVoices;  // audio events, played in turn

 private:
  void LoadWallConfig();
  void MoveTo(float value);
  Routine AnimateWalls();
  void ShakeGarbage(bool on) const;
  Routine SpeakUpSoon();
  void PlayNextVoice();

  WallConfig myWallConfig;
  float wallCurrentPosition = 0;  // position after the last step
  float targetValue = 0;
  float currentValue = 0;
  bool firstStep = false;  // whether the first step has been taken
  RoutineRef animatingWalls;
  std::size_t voicesPlayed = 0;
};

}  // namespace qv
