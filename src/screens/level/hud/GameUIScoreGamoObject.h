#pragma once

#include <vector>

#include "platform/animate/Tween.h"

namespace qv {

class Bar;
class CounterTweener;

// The score bar, with the score counting up above it. The bar fills towards the board's target score. Once it
// is full, the cup at its end turns golden.
class GameUIScoreGamoObject : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void UpdateScore();
  void SetScoreGOVisible(bool visible);

  std::vector<Ref<SceneObject>> ScoreGO;  // all objects that show the score
  Ref<CounterTweener> scoreLabel;
  Ref<Bar> progressBar;
  Ref<SceneObject> star;
  Ref<SceneObject> starEffect;  // template of the effect that plays when the bar is full

 private:
  void SetReached(bool isReached);

  Tween filling;
  bool hasReachedScore = false;
};

}  // namespace qv
