#pragma once

#include <vector>

#include "platform/animate/Tween.h"

namespace qv {

class Bar;
class CounterTweener;

// The score, which counts up, over a bar that fills towards the score that the board aims at.
class GameUIScoreGamoObject : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void UpdateScore();
  void SetScoreGOVisible(bool visible);

  std::vector<Ref<SceneObject>> ScoreGO;  // all that shows the score
  Ref<CounterTweener> scoreLabel;
  Ref<Bar> progressBar;

 private:
  Tween filling;
};

}  // namespace qv
