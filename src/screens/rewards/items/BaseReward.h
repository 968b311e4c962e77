#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class DooberingEditConfig;
class EnumNames;
struct DooberingConfiguration;

// A reward shown in the rewards popup. When it is collected, it flies to the matching icon in the hub's
// window.
class BaseReward : public Component {
 public:
  enum class Cases {
    None,
    GemsFromUi,
    LivesFromUi,
    CharactersFromUi,
    PowerUpFromUi,
    GemsFromChest,
    LivesFromChest,
    CharactersFromChest,
    PowerUpFromChest
  };

  const std::string& Family() const { return family; }
  const std::string& RewardName() const { return rewardName; }

  // Moves the reward to its destination. Ends when the reward has arrived and is hidden. If there is no
  // destination, the reward just shrinks away.
  Routine MoveTo(const DooberingEditConfig* configuration, Cases exitCase);

 protected:
  std::string family;
  std::string rewardName;
  int quantity = 1;

 private:
  SceneObject* GetDestination(Cases exitCase) const;
  void DoScaleDown(const DooberingConfiguration& data);
  Routine DoPath(vec3 target, float seconds, const DooberingConfiguration* data);
  void Arrive() const;
};

const EnumNames& NamesOf(BaseReward::Cases);

// Defines how one kind of reward flies to its destination.
struct DooberingConfiguration {
  static void Describe(ClassDescription& is);

  BaseReward::Cases exitUI = BaseReward::Cases::None;
  float traslationTime = 0.7f;
  float deviation = 0.2f;  // sideways bend of the path, as a fraction of its length; to the left if positive
  Easing traslationEaseCurve = IN_QUAD;
  float scaleTime = 0.7f;
  float finalScale = 0.4f;
};

class DooberingEditConfig : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Returns null and logs an error if there is no entry for this case.
  const DooberingConfiguration* GetConfig(BaseReward::Cases exitCase) const;

  std::vector<DooberingConfiguration> config;
};

}  // namespace qv
