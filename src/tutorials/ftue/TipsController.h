#pragma once

#include <vector>

#include "app/scenes/LoadingScreen.h"

namespace qv {

// Gives the loading screen a small picture of a shape worth matching. Tips that a new player is not ready for
// can be withdrawn until the scene ends.
class TipsController : public Component, public ILoadingTips {
 public:
  static void Describe(ClassDescription& is);

  enum class TipsEnum { Match4Horizontal, Match4Vertical, Match6, MatchL, MatchSquare, MatchT };

  void InitComponent();
  void ResetTips();
  void DisableTip(TipsEnum tip) { std::erase(validTips, tip); }
  // Its template, or null.
  static const SceneObject* GetTip(TipsEnum tip);
  // Any of those that are not withdrawn, with equal chances each time; null if all are.
  const SceneObject* GetValidTip() override;

 private:
  std::vector<TipsEnum> validTips;
};

}  // namespace qv
