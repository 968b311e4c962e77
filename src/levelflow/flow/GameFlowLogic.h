#pragma once

#include <map>
#include <string>

#include "core/FSM.h"
#include "levelflow/flow/ActionMoment.h"
#include "levelflow/flow/EndingGameState.h"
#include "levelflow/flow/InGameState.h"
#include "levelflow/flow/InitGameState.h"
#include "platform/base/Hold.h"

namespace qv {

class CharactersDirector;

// Controls a level from its first appearance to its reward, on top of the match engine. Three states show the
// board, let the player play it, and end the level. Other classes can register actions for certain moments,
// and the level waits for them. This class also selects the level's music.
class GameFlowLogic : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Creates the states. Call ChangeStateToInitGame to start the level.
  void InitComponent();
  void WhenCreated() override;
  void WhenDestroyed() override;

  // ---- Registering actions ----
  // Registers an action for a moment. The board number only matters for moments that occur on every board.
  void AddActionSpecified(ActionMoments moment, GameFlowAction action, int boardNumber = 0);
  // Returns whether the moment has already occurred. If it occurs on every board, only checks the first one.
  bool HasOccurred(ActionMoments moment) { return MomentOf(moment, 0).HasOccurred(); }
  // Reports that one action has finished. For LoseConditionReached, the response says whether the player can
  // continue.
  void FinishActionSpecified(ActionMoments moment, int boardNumber = 0, bool response = true);

  // ---- Called by the states ----
  void ChangeStateToInitGame() { fsm->ChangeState(&initGameState); }
  void ChangeStateToInGame() { fsm->ChangeState(&inGameState); }
  void ChangeStateEndingGame() { fsm->ChangeState(&endingGameState); }
  // Runs the actions of a moment at the end of the frame, and waits for them to finish.
  Routine RunActions(ActionMoments moment, int boardNumber = 0);
  bool HasPositiveResponseTo(ActionMoments moment) { return MomentOf(moment, 0).Answer(); }
  // Enables or disables tile swaps. They are disabled during transitions between the steps of the level.
  void LetPlayerSwap(bool on);
  // Centres the perspective camera on the board.
  void CenterPerspectiveCamera() const;

  EndingGameState& Ending() { return endingGameState; }

  // Attached to the same object. The director sets this reference itself.
  Ref<CharactersDirector> levelDirector;

  // True once the first move has taken a life, so that leaving the level costs this life.
  bool lifeConsumed = false;

  // ---- Music; the setters ignore empty keys ----
  const std::string& MusicKey() const { return musicKey; }
  const std::string& GameOverMusicKey() const { return gameOverMusicKey; }
  const std::string& WinMusicKey() const { return winMusicKey; }
  void SetMusicKey(const std::string& key);
  void SetGameOverMusicKey(const std::string& key);
  void SetWinMusicKey(const std::string& key);
  void ReproduceLevelMusicClip();
  void ReproduceWinMusicClip();
  void ReproduceGameOverMusicClip();
  // Does nothing once the music for a win or a loss has started.
  void StopLevelMusicClip() const;

  // ---- Levels that hide parts of the interface on their first boards ----
  void HideObjectivePanelUntilBoard(int board) { firstBoardWithObjectives = board; }
  bool ShouldShowObjectivePanel(int board) const { return board >= firstBoardWithObjectives; }
  void HideGameUiUntilBoard(int board) { firstBoardWithInterface = board; }
  bool ShouldShowGameUINow(int board) const { return board >= firstBoardWithInterface; }

 private:
  ActionMoment& MomentOf(ActionMoments moment, int boardNumber);
  void PlayEndMusic(const std::string& key);

  Ref<FSM> fsm;
  InitGameState initGameState;
  InGameState inGameState;
  EndingGameState endingGameState;
  std::map<std::pair<ActionMoments, int>, ActionMoment> moments;
  Hold noSwaps;

  std::string musicKey;
  std::string selectedMusicKey;
  std::string gameOverMusicKey = "UI_Gameover_Music";
  std::string winMusicKey = "UI_Win_Music";
  bool musicWinOrLosePlayed = false;

  int firstBoardWithObjectives = 0;
  int firstBoardWithInterface = 0;
};

}  // namespace qv
