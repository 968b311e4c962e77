#pragma once

#include <string>
#include <vector>

#include "data/config/FTUE.h"
#include "platform/object/Component.h"

namespace qv {

// A list of the configuration's tweaks: what is different for a player who is new. Each that holds when its
// scene begins runs as a routine of the controller.
class AbstractFTUE {
 public:
  explicit AbstractFTUE(Component& owner) : owner(owner) {}
  virtual ~AbstractFTUE() = default;

  virtual void SceneLoaded(const std::string& scene) = 0;
  virtual void SceneUnloaded(const std::string& scene) = 0;
  virtual void Destroy() {}
  virtual bool CheckTweak(const ValidationData& data) const = 0;

 protected:
  static bool HoldsForLevel(const ValidationData& data, int level);

  Component& owner;
};

// What a tweak is told, by place. One that is missing or no number throws, which ends that tweak alone.
struct TweakParameters {
  const std::string& Text(std::size_t place) const;
  int Integer(std::size_t place) const;
  float Number(std::size_t place) const;
  // False if it is missing.
  bool IsYes(std::size_t place) const;

  std::vector<std::string> texts;
};

}  // namespace qv
