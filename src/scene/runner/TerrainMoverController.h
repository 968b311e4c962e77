#pragma once

#include <string>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Renderer;
struct CallArgument;

// Moves the scenery past a runner that stays in place. Scrolls the layers of the ground, and moves rocks,
// houses and other objects across the view. environmentSpeed controls the speed of all of them.
class TerrainMoverController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // An object that moves past, to the left or downwards. Positions are in the parent's local space.
  struct MovingGroup {
    static void Describe(ClassDescription& is);

    bool InInitialPos() const { return inInitialPos; }

    Ref<SceneObject> group;
    bool enabled = true;
    std::string keyName;
    float initialPos = 0;  // start position of the first pass
    float amplitude = 0;   // passes end at -amplitude, and all but the first start at +amplitude
    float speed = 0;       // units per second if environmentSpeed is 1
    float waitTime = 0;    // seconds before each pass
    bool autoStart = true;
    bool loop = true;
    bool vertical = false;
    bool inInitialPos = true;  // false during a pass
  };

  void WhenStarted() override;
  void EachFrame() override;

  // Starts a pass, even if the group is already moving.
  void TriggerMovingGroup(const std::string& key);
  MovingGroup* GetMovingGroup(const std::string& key);

  // Changes environmentSpeed over changeTime seconds. The curve must go from 0 to 1 within a time of 1. If it
  // is empty, the speed changes linearly.
  void ChangeEnvironmentSpeed(float newSpeed, float changeTime, const Curve& acelerationCurve = {});
  bool IsInTransition() const { return transition.IsRunning(); }

  std::vector<Ref<Renderer>> layersRenderers;
  std::vector<float> offsetSpeeds;  // for each layer, in texture widths per second if environmentSpeed is 1
  std::string textureProperty = "_MainTex";
  float environmentSpeed = 1;  // speed multiplier for all layers and groups
  std::vector<MovingGroup> movingGroups;

 private:
  // For method calls in a layout's template: the number is the new speed, the text the duration of the change
  // in seconds.
  void ChangeSpeedAsCalled(CallArgument call);
  Routine Movement(MovingGroup* moving);
  Routine DoChangeEnvironmentSpeed(float newSpeed, float changeTime, Curve curve);

  RoutineRef transition;
};

}  // namespace qv
