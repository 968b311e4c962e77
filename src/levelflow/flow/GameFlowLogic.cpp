/*
 * Runs the level's state machine and keeps the moments at which other classes can make it wait. A
 * class adds an action to a moment, a state awaits RunActions for it, and FinishActionSpecified
 * reports an action as done, with a response that can be read afterwards. Events of the engine and
 * the interface drive the music separately from the states. InitComponent must run before the
 * first ChangeStateTo call, because it creates the machine which those calls use.
 */
#include "levelflow/flow/GameFlowLogic.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardData.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "data/BlackBoard.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "ui/widgets/UICounter.h"

namespace qv {

void GameFlowLogic::Describe(ClassDescription& is) {
  is.Named("GameFlowLogic");
  is.Field("musicKey", &GameFlowLogic::musicKey);
  is.Field("gameOverMusicKey", &GameFlowLogic::gameOverMusicKey);
  is.Field("winMusicKey", &GameFlowLogic::winMusicKey);
}

void GameFlowLogic::InitComponent() {
  fsm = FSM::CreateFSM(*this);
  fsm->fsmName = "GameFlow FSM";
  fsm->AddFSMState({&initGameState, &inGameState, &endingGameState});

  Match3Logic::OnLoseConditionReached.Subscribe(this, &GameFlowLogic::ReproduceGameOverMusicClip);
  Match3Logic::OnLoseConditionReachedSolved.Subscribe(this, [this] {
    // This event is also raised when the player gives up, so check whether the level continues.
    if (HasPositiveResponseTo(ActionMoments::LoseConditionReached)) ReproduceLevelMusicClip();
  });
  Match3Logic::OnWinGame.Subscribe(this, &GameFlowLogic::ReproduceWinMusicClip);
  ILevelInterface::OnMoreMoves.Subscribe(this, &GameFlowLogic::ReproduceLevelMusicClip);
}

void GameFlowLogic::WhenCreated() {
  UICounter::OnInit.Subscribe(this, [this](UICounter& made) {
    // The action may run long after it was registered, so it checks that the counter still exists.
    // It answers true either way, so a counter that is gone gives the same response as one that
    // fades.
    const auto fade = [counter = Ref<UICounter>(made)](void (UICounter::*how)()) {
      return [counter, how] {
        if (counter) (*counter.*how)();
        return true;
      };
    };
    AddActionSpecified(ActionMoments::AfterTheTilesAreOnTheBoard, fade(&UICounter::FadeIn));
    AddActionSpecified(ActionMoments::BeforeFreeFall, fade(&UICounter::FadeOut));
  });
}

// Stops the music, unless the level is being restarted.
void GameFlowLogic::WhenDestroyed() {
  // The BlackBoard may already be gone at this point, so check that before reading isRestart.
  if (BlackBoard::IsInstanceValid() && !BlackBoard::Instance()->isRestart) StopLevelMusicClip();
}

// ---- Registering actions ----

ActionMoment& GameFlowLogic::MomentOf(ActionMoments moment, int boardNumber) {
  // For the other moments the board number is dropped, so that registering and running always meet
  // at the same entry. BeforeFreeFall with board 2 is stored under 0, while AfterEndBoard with
  // board 2 keeps its own entry.
  const bool isOfEachBoard =
      moment == ActionMoments::AfterStartGame || moment == ActionMoments::AfterEndBoard;
  // Creates an empty moment on first use, so asking about a moment that nobody registered for is
  // fine. References into a std::map stay valid when entries are added, which RunActions needs
  // while it is suspended.
  return moments[{moment, isOfEachBoard ? boardNumber : 0}];
}

void GameFlowLogic::AddActionSpecified(ActionMoments moment, GameFlowAction action, int boardNumber) {
  if (moment != ActionMoments::None) MomentOf(moment, boardNumber).Add(std::move(action));
}

void GameFlowLogic::FinishActionSpecified(ActionMoments moment, int boardNumber, bool response) {
  MomentOf(moment, boardNumber).FinishOne(response);
}

Routine GameFlowLogic::RunActions(ActionMoments which, int boardNumber) {
  // Actions that are registered later in the same frame are still included.
  co_await EndOfFrame();
  ActionMoment& moment = MomentOf(which, boardNumber);
  // Actions that offer the player a way to continue are registered again each time, so remove the duplicates.
  if (which == ActionMoments::LoseConditionReached) moment.DropRepetitions();
  moment.Launch();
  // The actions may all have finished during Launch. Waiting for onFinished after that could
  // suspend the level for good.
  if (moment.IsWaiting()) co_await moment.onFinished;
}

// ---- Called by the states ----

void GameFlowLogic::LetPlayerSwap(bool on) { noSwaps = on ? Hold() : Hold(LevelHolds::tileInput, this); }

// Takes the midpoint of two opposite corner pieces, so corners at (0, 0) and (8, -6) give (4, -3).
// The camera's z is kept, and with it the distance to the board. Without a camera, a board or one
// of the corner pieces, the camera stays where it is.
void GameFlowLogic::CenterPerspectiveCamera() const {
  const QVGame* game = Object().Find<QVGame>();
  const BoardData* board = Match3Manager::Instance()->GetBoardData();
  if (!game || !game->perspectiveCamera || !board) return;
  const AbstractBoardPiece* first = board->At(0, 0);
  const AbstractBoardPiece* last = board->At(board->numRows - 1, board->numColumns - 1);
  if (!first || !last) return;
  const vec3 middle = (first->Place().Position() + last->Place().Position()) / 2.0f;
  Transform& camera = game->perspectiveCamera->Place();
  camera.SetPosition({middle.x, middle.y, camera.Position().z});
}

// ---- Music ----

namespace {

void SetKey(std::string& key, const std::string& newKey) {
  if (!newKey.empty()) key = newKey;
}

// Leaves a track that is already playing alone, so that it doesn't start over.
void SwitchMusicTo(const std::string& key) {
  if (!AudioEventsBroadcaster::IsPlaying(key))
    AudioEventsBroadcaster::SendMusicEvent(key, EventOption::SWITCH);
}

}  // namespace

void GameFlowLogic::SetMusicKey(const std::string& key) { SetKey(musicKey, key); }
void GameFlowLogic::SetGameOverMusicKey(const std::string& key) { SetKey(gameOverMusicKey, key); }
void GameFlowLogic::SetWinMusicKey(const std::string& key) { SetKey(winMusicKey, key); }

void GameFlowLogic::ReproduceLevelMusicClip() {
  // Remember the key that was really requested. SetMusicKey may change musicKey later, but
  // StopLevelMusicClip must stop this track.
  selectedMusicKey = musicKey;
  SwitchMusicTo(selectedMusicKey);
}

void GameFlowLogic::ReproduceWinMusicClip() { PlayEndMusic(winMusicKey); }
void GameFlowLogic::ReproduceGameOverMusicClip() { PlayEndMusic(gameOverMusicKey); }

// Sets the flag that turns StopLevelMusicClip into a no-op, so the end music plays on when the
// level is destroyed.
void GameFlowLogic::PlayEndMusic(const std::string& key) {
  if (AudioEventsBroadcaster::IsPlaying(key)) return;
  musicWinOrLosePlayed = true;
  AudioEventsBroadcaster::SendMusicEvent(key, EventOption::SWITCH);
}

void GameFlowLogic::StopLevelMusicClip() const {
  if (!musicWinOrLosePlayed) AudioEventsBroadcaster::SendMusicEvent(selectedMusicKey, EventOption::STOP);
}

}  // namespace qv
