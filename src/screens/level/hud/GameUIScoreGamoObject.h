#pragma once

#include <vector>

#include "platform/animate/Tween.h"

namespace qv {

class Bar;
class CounterTweener;

// The score bar, and the score that counts up over it. It fills towards the score that the board aims at.
// Once it is full, the cup at its end turns golden.
class GameUIScoreGamoObject : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void UpdateScore();
  void SetScoreGOVisible(bool visible);

  std::vector<Ref<SceneObject>> ScoreGO;  // all that shows the score
  Ref<CounterTweener> scoreLabel;
  Ref<Bar> progressBar;
  Ref<SceneObject> star;
  Ref<SceneObject> starEffect;  // a template

 private:
  void SetReached(bool isReached);

  Tween filling;
  bool hasReachedScore = false;
};

}  // namespace qv
