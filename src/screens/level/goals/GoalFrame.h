#pragma once

#include <optional>
#include <string>

#include "data/levels/DestroyTilesPair.h"
#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class AbstractWinCondition;
class Image;
class Label;
class SendSpecificTileToUI;
class Sprite;

// One of the goals above the board, or one of the kinds of tile that a goal counts. Shows a picture and the
// number left, and finally a tick. If tiles fly to the frame, it counts them when they arrive, so it lags
// slightly behind the goal itself.
class GoalFrame : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all frames ----
  inline static Event<GoalFrame&> OnGoalFrameReady;
  inline static Event<GoalFrame&> OnGoalUpdated;
  inline static Event<GoalFrame&> OnGoalCompleted;

  // `pair` belongs to the goal, and is null if the goal doesn't count tiles.
  void InitComponent(AbstractWinCondition& winCond, const Sprite* picture, const std::string& text,
                     bool usesSendSpecific, const DestroyTilesPair* pair, int place);
  // Makes this frame a later step of a sequence: it only starts to count once `stepBefore` is complete.
  void WaitFor(GoalFrame& stepBefore);

  AbstractWinCondition* WinCondition() const { return winCondition.Get(); }
  int Order() const { return order; }
  // Target is the number required at the start of the board. Remaining is the number that the player sees.
  int Target() const { return target; }
  int Remaining() const { return remaining; }
  bool IsDone() const { return hasReachedCero; }

  void SetImage(const Sprite* picture);
  void SetLabelText(const std::string& text, bool showEffect = false, const std::string& decrementText = "");
  void ScaleFrame();
  void SpawnParticlesUiEffect() const;
  void SpawnDecrement(const std::string& text) const;

  // Starts or stops sending tiles of this pair to the frame.
  void InitializeSendSpecificTile(const DestroyTilesPair& pair);
  void DesubscribeAndShutDownSpecificTileSender();

  // ---- Set by the template ----
  Ref<Label> label;
  Ref<Image> image;
  Ref<SceneObject> tickComplete;
  Ref<SendSpecificTileToUI> sendSpecificTileToUI;
  Ref<SceneObject> goalUpdatedParticlesPrefab;
  vec3 punch{0, 0, 0};
  float tweenTime = 1;
  int vibrato = 10;
  float elasticity = 1;  // how far the frame swings below its normal size, as a fraction of the punch

 private:
  void HandleOnUpdateGoalInfo(AbstractWinCondition& goal, const std::string& text,
                              const std::string& decrementText, AbstractTile* tile);
  void HandleOnScoreUpdated();
  void HandleOnSpecificTileLaunchedToUI(SendSpecificTileToUI& sender, AbstractTile& tile);
  void HandleOnSpecificTileReachedUI(SendSpecificTileToUI& sender, AbstractTile& tile);
  bool Counts(const AbstractTile& tile) const;
  void CatchUpWithGoal();
  void CountDownTo(int left, const std::string& decrementText);
  void Complete();
  void BeginStep();

  Ref<AbstractWinCondition> winCondition;
  const DestroyTilesPair* tilePair = nullptr;
  Ref<GoalFrame> nextStep;
  Owner receiving;  // owns the subscriptions to arriving tiles
  Owner following;  // owns the subscriptions to the goal, until the level is won
  Tween jolt;
  int order = 0;
  int target = 0;
  int remaining = 0;
  bool usesSendSpecificTileToUi = false;
  bool hasReachedCero = false;
};

}  // namespace qv
