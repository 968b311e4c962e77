#pragma once

#include <string>

#include "engine/flow/Match3Manager.h"

namespace qv {

class AbstractTile;

// Counts the level's points. Each step of a cascade increases the multiplier, and each increase adds 50
// points to everything that scores. The multiplier is reset once nothing has been destroyed for a while.
class ScoreSystem : public Component, public IScoreSystem {
 public:
  static void Describe(ClassDescription& is);

  // Raised whenever the score is set.
  inline static Event<> OnScoreUpdated;

  void InitComponent() override;

  int Score() const override { return score; }
  void SetScore(int newScore);
  // Adds points and returns the new score.
  int AddScore(int points, bool multiplied);
  int CalculateNewPoints(int basePoints, bool applyMultiplier) const override;

  int Multiplier() const override { return multiplier; }
  void SetMultiplier(int newMultiplier) { multiplier = newMultiplier; }
  void ResetMultiplier();
  // Restarts the countdown to the end of the cascade.
  void ResetCountDown() { timeToWait = multiplierWait; }
  int maxMultiplier = 15;

  // Formats points for display, with the thousands separator of the current language.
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

// The score system of the game's own levels, in which points are multiplied by the multiplier. The score
// carries over from one board to the next, but restarts after a board whose goal is a score.
class QVScoreSystem : public ScoreSystem {
 public:
  static void Describe(ClassDescription& is);

  int CalculateNewPoints(int basePoints, bool applyMultiplier) const override;

 protected:
  void HandleOnCurrentBoardCleaned(int board) override;
};

}  // namespace qv
