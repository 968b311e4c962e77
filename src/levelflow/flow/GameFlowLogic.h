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

// Leads a level from its first sight to its reward, above the match engine: three states show the board, let
// it be played, and end the level. Others take part at certain moments: they register an action, and the
// level waits for it. It also chooses the level's music.
class GameFlowLogic : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Makes the states ready; the level begins with ChangeStateToInitGame.
  void InitComponent();
  void WhenCreated() override;
  void WhenDestroyed() override;

  // ---- Taking part ----
  // The board counts only where a moment comes on each board.
  void AddActionSpecified(ActionMoments moment, GameFlowAction action, int boardNumber = 0);
  // Whether it has come already, on the first board at least.
  bool HasCome(ActionMoments moment) { return MomentOf(moment, 0).HasCome(); }
  // One action is finished. At the lose condition the response says whether the player may go on.
  void FinishActionSpecified(ActionMoments moment, int boardNumber = 0, bool response = true);

  // ---- For the states ----
  void ChangeStateToInitGame() { fsm->ChangeState(&initGameState); }
  void ChangeStateToInGame() { fsm->ChangeState(&inGameState); }
  void ChangeStateEndingGame() { fsm->ChangeState(&endingGameState); }
  // Runs a moment's actions at the end of the frame and waits for them.
  Routine RunActions(ActionMoments moment, int boardNumber = 0);
  bool AnswerTo(ActionMoments moment) { return MomentOf(moment, 0).Answer(); }
  // Keeps the player from swapping tiles while the level is between two steps.
  void LetPlayerSwap(bool on);
  // Puts the perspective camera in front of the middle of the board.
  void CenterPerspectiveCamera() const;

  EndingGameState& Ending() { return endingGameState; }

  // It stands on the same object, and makes itself known.
  Ref<CharactersDirector> levelDirector;

  // The first move has taken a life: leaving the level now costs it.
  bool lifeConsumed = false;

  // ---- Music; an empty key changes nothing ----
  const std::string& MusicKey() const { return musicKey; }
  const std::string& GameOverMusicKey() const { return gameOverMusicKey; }
  const std::string& WinMusicKey() const { return winMusicKey; }
  void SetMusicKey(const std::string& key);
  void SetGameOverMusicKey(const std::string& key);
  void SetWinMusicKey(const std::string& key);
  void ReproduceLevelMusicClip();
  void ReproduceWinMusicClip();
  void ReproduceGameOverMusicClip();
  // Once the level has ended, the music of its end goes on.
  void StopLevelMusicClip() const;

  // ---- Levels whose first boards show less ----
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
