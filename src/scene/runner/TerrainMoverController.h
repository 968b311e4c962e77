#pragma once

#include <string>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Renderer;
struct CallArgument;

// Moves the world past a runner who stays in place: scrolls the layers of the ground, and slides rocks,
// houses and the like across the view, all at one pace.
class TerrainMoverController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Something that passes by, towards the left or downwards, in its parent's units.
  struct MovingGroup {
    static void Describe(ClassDescription& is);

    bool InInitialPos() const { return inInitialPos; }

    Ref<SceneObject> group;
    bool enabled = true;
    std::string keyName;
    float initialPos = 0;  // where the first pass begins
    float amplitude = 0;   // passes end at minus this, and later ones begin at plus this
    float speed = 0;       // at the pace 1
    float waitTime = 0;    // before each pass
    bool autoStart = true;
    bool loop = true;
    bool vertical = false;
    bool inInitialPos = true;  // false during a pass
  };

  void WhenStarted() override;
  void EachFrame() override;

  // Sets it going, whether or not it is under way already.
  void TriggerMovingGroup(const std::string& key);
  MovingGroup* GetMovingGroup(const std::string& key);

  // The curve leads from 0 to 1 in a time of 1; an empty one does so evenly.
  void ChangeEnvironmentSpeed(float newSpeed, float changeTime, const Curve& acelerationCurve = {});
  bool IsInTransition() const { return transition.IsRunning(); }

  std::vector<Ref<Renderer>> layersRenderers;
  std::vector<float> offsetSpeeds;  // of each, in widths of its texture a second at the pace 1
  std::string textureProperty = "_MainTex";
  float environmentSpeed = 1;  // the pace
  std::vector<MovingGroup> movingGroups;

 private:
  // For a layout's calls: the number is the pace, the text the seconds that the change takes.
  void ChangeSpeedAsCalled(CallArgument call);
  Routine Movement(MovingGroup* moving);
  Routine DoChangeEnvironmentSpeed(float newSpeed, float changeTime, Curve curve);

  RoutineRef transition;
};

}  // namespace qv
