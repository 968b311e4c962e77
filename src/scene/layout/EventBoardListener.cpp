/*
 * Turns events of the match-3 engine, the turns and the score into method calls that a layout
 * template lists. A routine started on creation waits for the engine and then runs Listen once.
 * There, ForwardEvent subscribes for the lists that have entries, with a handler that converts the
 * event's arguments into a Given. When the event is raised, Raise merges that Given with the
 * settings of each call. The subscriptions are kept in one vector, which DesubscribeAll ends and
 * empties.
 */
#include "scene/layout/EventBoardListener.h"

#include "core/log/Debug.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/BattleTurns.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"

namespace qv {

void EventBoardListener::Describe(ClassDescription& is) {
  using Self = EventBoardListener;
  is.Named("EventBoardListener");
  is.Field("OnLevelLoaded", &Self::OnLevelLoaded);
  is.Field("OnWinGame", &Self::OnWinGame);
  is.Field("OnStableBoard", &Self::OnStableBoard);
  is.Field("OnEndBoard", &Self::OnEndBoard);
  is.Field("OnHideBoard", &Self::OnHideBoard);
  is.Field("OnShowBoard", &Self::OnShowBoard);
  is.Field("OnScoreUpdated", &Self::OnScoreUpdated);
  is.Field("OnGoalCompleted", &Self::OnGoalCompleted);
  is.Field("OnSpecificTileReachedUI", &Self::OnSpecificTileReachedUI);
  is.Field("OnHasBlockerRegenerated", &Self::OnHasBlockerRegenerated);
  is.Field("OnAnyTileDestroyed", &Self::OnAnyTileDestroyed);
  is.Field("OnTurnChanged", &Self::OnTurnChanged);
  is.Field("OnBoardShuffleRequired", &Self::OnBoardShuffleRequired);
  is.Field("OnGotExtraMove", &Self::OnGotExtraMove);
  is.Field("desubscribeAllOnWin", &Self::desubscribeAllOnWin);
  is.Method("DesubscribeAll", &Self::DesubscribeAll);
  is.Method("AchoTioTest", &Self::AchoTioTest);
}

Routine EventBoardListener::ListenWhenBoardIsReady() {
  // Wait until the next frame, so that the objects to call have been created, and then until the match-3
  // engine is ready.
  do co_await NextFrame();
  while (!Match3Manager::IsInstanceValid() || !Match3Manager::Instance()->WinConditions());
  Listen();
}

// The subscription refers to the list instead of copying it, so `calls` must live as long as the
// subscription. Emptiness is checked just once: entries added later to a list that was empty here
// are not called.
template <class... Args, class Handler>
void EventBoardListener::ForwardEvent(Event<Args...>& event, const SceneEvent& calls, Handler handler) {
  if (calls.empty()) return;
  subscriptions.push_back(
      event.Subscribe(this, [this, &calls, handler](Args... args) { Raise(calls, handler(args...)); }));
}

void EventBoardListener::Listen() {
  using TurnStates = BattleTurns::TurnStates;
  const auto nothing = [](const auto&...) { return Given(); };
  // The event passes the delay first. With delay 0.5 and duration 2, a call receives the number 2
  // and, if it has no text of its own, 0.5 as text.
  const auto timed = [](float delay, float duration) { return Given{.number = duration, .delay = delay}; };
  const auto tile = [](AbstractTile& which) { return Given{which.Object()}; };
  const auto turn = [](TurnStates whose) { return Given{.number = static_cast<float>(whose)}; };

  // If the engine is already initialized, the event may have been raised before this point, so the
  // calls are made at once instead of waiting for it.
  if (Match3Manager::Instance()->logic->IsMatch3EngineInitialized())
    Raise(OnLevelLoaded, {});
  else
    ForwardEvent(Match3Logic::OnLevelLoaded, OnLevelLoaded, nothing);
  ForwardEvent(Match3Logic::OnWinGame, OnWinGame, nothing);
  if (desubscribeAllOnWin)
    subscriptions.push_back(Match3Logic::OnWinGame.Subscribe(this, &EventBoardListener::DesubscribeAll));
  ForwardEvent(Match3Logic::OnStableBoard, OnStableBoard, nothing);
  ForwardEvent(Match3Logic::OnHideBoard, OnHideBoard, timed);
  ForwardEvent(Match3Logic::OnShowBoard, OnShowBoard, timed);
  ForwardEvent(Match3Logic::OnEndBoard, OnEndBoard, nothing);
  ForwardEvent(ScoreSystem::OnScoreUpdated, OnScoreUpdated, nothing);
  ForwardEvent(SendSpecificTileToUI::OnSpecificTileReachedUI, OnSpecificTileReachedUI,
               [tile](SendSpecificTileToUI&, AbstractTile& which) { return tile(which); });
  ForwardEvent(BlockerTile::OnHasBlockerRegenerated, OnHasBlockerRegenerated, tile);
  ForwardEvent(ILevelInterface::OnGoalCompleted, OnGoalCompleted,
               [](SceneObject& frame) { return Given{frame}; });
  ForwardEvent(Match3TurnDirector::OnAnyTileDestroyed, OnAnyTileDestroyed, tile);
  ForwardEvent(BattleTurns::OnTurnChanged, OnTurnChanged, turn);
  ForwardEvent(BoardShuffleController::OnBoardShuffleRequired, OnBoardShuffleRequired, nothing);
  // These two events pass no arguments, so the handlers supply the turn. That lets one list serve
  // both sides.
  ForwardEvent(BattleTurns::OnPlayerGotExtraMove, OnGotExtraMove,
               [turn] { return turn(TurnStates::playerTurn); });
  ForwardEvent(BattleTurns::OnEnemyGotExtraMove, OnGotExtraMove,
               [turn] { return turn(TurnStates::enemyTurn); });
}

// A call without an object goes to this component's own object. A call whose object is set but
// resolves to null is skipped.
void EventBoardListener::Raise(const SceneEvent& calls, const Given& given) {
  for (const NamedCall& call : calls) {
    SceneObject* receiver = call.object.IsUnset() ? &Object() : call.object.Get();
    if (!receiver) continue;
    // The event's number wins over the one in the call, but the call's text wins over the delay. A
    // call with number 3 passes 3 for OnStableBoard, but the turn for OnTurnChanged.
    const CallArgument argument{given.number.value_or(call.number),
                                given.delay && call.text.empty() ? ToText(*given.delay) : call.text,
                                given.object};
    receiver->Call(call.method, argument);
  }
}

// Once Listen has run, this is final, because nothing subscribes again.
void EventBoardListener::DesubscribeAll() {
  for (Subscription& subscription : subscriptions) subscription.End();
  subscriptions.clear();
}

void EventBoardListener::AchoTioTest() { Debug::Log("ACHOOOO TIOOOOOOOO"); }

}  // namespace qv
