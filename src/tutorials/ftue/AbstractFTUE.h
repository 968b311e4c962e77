#pragma once

#include <string>
#include <vector>

#include "data/config/FTUE.h"
#include "platform/object/Component.h"

namespace qv {

// Base class for groups of tweaks, which change the game for new players and are listed in the configuration.
// When a scene is loaded, the tweaks that apply to it run as coroutines of the FTUEController.
class AbstractFTUE {
 public:
  explicit AbstractFTUE(Component& owner) : owner(owner) {}
  virtual ~AbstractFTUE() = default;

  virtual void SceneLoaded(const std::string& scene) = 0;
  virtual void SceneUnloaded(const std::string& scene) = 0;
  virtual void Destroy() {}
  virtual bool CheckTweak(const ValidationData& data) const = 0;

 protected:
  static bool AppliesToLevel(const ValidationData& data, int level);

  Component& owner;
};

// The parameters of a tweak, accessed by index. Throws if a parameter is missing or isn't a number. The
// exception only ends this tweak.
struct TweakParameters {
  const std::string& Text(std::size_t place) const;
  int Integer(std::size_t place) const;
  float Number(std::size_t place) const;
  // Returns whether the parameter is "yes". Returns false if it is missing.
  bool IsYes(std::size_t place) const;

  std::vector<std::string> texts;
};

}  // namespace qv
