#pragma once

#include <string>

#include "engine/flow/Match3Manager.h"

namespace qv {

class AbstractTile;

// Counts the level's points. Cascades multiply them: each step of one adds to the multiplier, which falls
// back once nothing has been destroyed for a while.
class ScoreSystem : public Component, public IScoreSystem {
 public:
  static void Describe(ClassDescription& is);

  // The score has been set.
  inline static Event<> OnScoreUpdated;

  void InitComponent() override;

  int Score() const override { return score; }
  void SetScore(int newScore);
  // Returns the new score.
  int AddScore(int points, bool multiplied);
  int CalculateNewPoints(int basePoints, bool applyMultiplier) const override;

  int Multiplier() const override { return multiplier; }
  void SetMultiplier(int newMultiplier) { multiplier = newMultiplier; }
  void ResetMultiplier();
  // The cascade goes on: the wait for its end begins anew.
  void ResetCountDown() { timeToWait = multiplierWait; }
  int maxMultiplier = 15;

  // Points as the player reads them, wherever they stand: the thousands are parted as the language has it.
  static std::string FormatScore(int score);
  std::string GetScoreString() const { return FormatScore(score); }

 protected:
  virtual void HandleOnCurrentBoardCleaned(int) {}

 private:
  void HandleOnDestroyLastFoundMatches();
  void HandleOnAnyTileDestroyed(AbstractTile&) { ResetCountDown(); }
  void AddPoints(int points) { AddScore(points, true); }
  Routine EndCascade();

  int score = 0;
  int multiplier = 1;
  float multiplierWait = 0.5f;
  float timeToWait = 0;
  RoutineRef cascadeEnd;
};

// The one that the game plays with: the points themselves are multiplied. The score goes on from board to
// board, but begins anew after one that asked for a score.
class QVScoreSystem : public ScoreSystem {
 public:
  static void Describe(ClassDescription& is);

  int CalculateNewPoints(int basePoints, bool applyMultiplier) const override;

 protected:
  void HandleOnCurrentBoardCleaned(int board) override;
};

}  // namespace qv
