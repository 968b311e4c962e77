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

// A reward as the popup shows it. When it is collected it flies to what stands for it in the hub's window.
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

  // Over when it has arrived, and is seen no more. With nowhere to fly to it only vanishes.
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

// How one kind of item flies.
struct DooberingConfiguration {
  static void Describe(ClassDescription& is);

  BaseReward::Cases exitUI = BaseReward::Cases::None;
  float traslationTime = 0.7f;
  float deviation = 0.2f;  // how far it swings to its left, as a part of its way; to its right below 0
  Easing traslationEaseCurve = IN_QUAD;
  float scaleTime = 0.7f;
  float finalScale = 0.4f;
};

class DooberingEditConfig : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Null, with an error, for a case that it lacks.
  const DooberingConfiguration* GetConfig(BaseReward::Cases exitCase) const;

  std::vector<DooberingConfiguration> config;
};

}  // namespace qv
