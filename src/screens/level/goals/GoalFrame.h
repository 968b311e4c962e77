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

// One goal above the board, or one kind of tile of it: its picture, how much is left, and at last a tick.
// Where tiles fly to it, it counts them as they arrive, so it runs a little behind the goal itself.
class GoalFrame : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all frames ----
  inline static Event<GoalFrame&> OnGoalFrameReady;
  inline static Event<GoalFrame&> OnGoalUpdated;
  inline static Event<GoalFrame&> OnGoalCompleted;

  // The pair is the goal's own, and null for a goal that counts no tiles.
  void InitComponent(AbstractWinCondition& winCond, const Sprite* picture, const std::string& text,
                     bool usesSendSpecific, const DestroyTilesPair* pair, int place);
  // It is a later step of a sequence: it counts from the moment that this one is done.
  void WaitFor(GoalFrame& stepBefore);

  AbstractWinCondition* WinCondition() const { return winCondition.Get(); }
  int Order() const { return order; }
  // How much the board asked for at its beginning, and how much of that is left as far as the player sees.
  int Target() const { return target; }
  int Remaining() const { return remaining; }
  bool IsDone() const { return hasReachedCero; }

  void SetImage(const Sprite* picture);
  void SetLabelText(const std::string& text, bool showEffect = false, const std::string& decrementText = "");
  void ScaleFrame();
  void SpawnParticlesUiEffect() const;
  void SpawnDecrement(const std::string& text) const;

  // Tiles of this pair fly to it from now on; or no more.
  void InitializeSendSpecificTile(const DestroyTilesPair& pair);
  void DesubscribeAndShutDownSpecificTileSender();

  // ---- Set by its template ----
  Ref<Label> label;
  Ref<Image> image;
  Ref<SceneObject> tickComplete;
  Ref<SendSpecificTileToUI> sendSpecificTileToUI;
  Ref<SceneObject> goalUpdatedParticlesPrefab;
  vec3 punch{0, 0, 0};
  float tweenTime = 1;
  int vibrato = 10;
  float elasticity = 1;  // how much of the punch it swings back below its size; 0 for none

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
  Owner receiving;  // listens while tiles fly to it
  Owner following;  // listens to the goal until the level is won
  Tween jolt;
  int order = 0;
  int target = 0;
  int remaining = 0;
  bool usesSendSpecificTileToUi = false;
  bool hasReachedCero = false;
};

}  // namespace qv
