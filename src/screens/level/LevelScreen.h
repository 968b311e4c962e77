#pragma once

#include <vector>

#include "levelflow/ILevelInterface.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class AbstractWinCondition;
class Bar;
class Image;
class Label;
struct DestroyTilesPair;

// What the player sees around the board: moves, goals and score above it, the pause button below, and the
// panels that say how the level went. It also leads from one level to the next.
class LevelScreen : public Component, public ILevelInterface {
 public:
  static void Describe(ClassDescription& is);

  // ---- Set by content ----
  Ref<Label> moves;
  Ref<Label> score;
  Ref<Bar> scoreBar;
  Ref<SceneObject> goals;         // holds one counter for each goal
  Ref<SceneObject> goalTemplate;  // with "Icon" and "Label"
  Ref<SceneObject> head;          // all of these counters
  Ref<SceneObject> banner;        // passes by before play begins
  Ref<Label> bannerTitle;
  Ref<SceneObject> pauseButton;
  Ref<SceneObject> pausePanel;
  Ref<SceneObject> wonPanel;
  Ref<SceneObject> lostPanel;
  Ref<SceneObject> failedPanel;  // there is no level to play
  Ref<Label> wonScore;
  std::vector<Ref<Image>> stars;

  void WhenCreated() override;
  void WhenStarted() override { OnGameUiLoaded(); }
  void WhenPaused(bool paused) override;

  void InitComponent() override {}
  void DoShowGameUI(bool quickEntry) override;
  void HandleOnWinGame() override {}
  void HandleOnFreeFallFinished() override { ShowWon(); }
  void HandleOnLevelLoadFailed() override { ShowPanel(failedPanel); }

  // ---- What the buttons do ----
  void Pause();
  void Continue();
  void PlayAgain();
  void PlayNext();

 private:
  struct GoalCounter {
    Ref<AbstractWinCondition> goal;
    const DestroyTilesPair* pair;  // part of the goal; null if it counts something else
    Ref<Label> label;
    Ref<SceneObject> icon;
  };

  void FitCanvas(vec2 pixels) const;
  Routine ShowObjective();
  Routine ShowBanner(std::string text);
  void ShowBoard();
  void AddGoal(AbstractWinCondition& goal, const std::string& text, const DestroyTilesPair* pair);
  void AddScoreGoals();
  static void Show(const GoalCounter& counter, const std::string& left);
  void UpdateGoal(AbstractWinCondition& goal, const std::string& text, AbstractTile* tile);
  Routine ShowNextEntry(std::size_t place);
  void UpdateMoves();
  void UpdateScore();
  void ShowWon();
  static void ShowPanel(const Ref<SceneObject>& panel);
  static void ClosePanel(const Ref<SceneObject>& panel);

  std::vector<GoalCounter> counters;
  int shownMoves = -1;
};

}  // namespace qv
