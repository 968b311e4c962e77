#pragma once

#include <vector>

#include "app/scenes/LoadingScreen.h"

namespace qv {

// Shows tips on the loading screen: small pictures of shapes worth matching. Tips that are too early for a
// new player can be disabled until the scene ends.
class TipsController : public Component, public ILoadingTips {
 public:
  static void Describe(ClassDescription& is);

  enum class TipsEnum { Match4Horizontal, Match4Vertical, Match6, MatchL, MatchSquare, MatchT };

  void InitComponent();
  void ResetTips();
  void DisableTip(TipsEnum tip) { std::erase(validTips, tip); }
  // Returns the tip's template, or null.
  static const SceneObject* GetTip(TipsEnum tip);
  // Returns a random tip that is not disabled, or null if all are.
  const SceneObject* GetValidTip() override;

 private:
  std::vector<TipsEnum> validTips;
};

}  // namespace qv
