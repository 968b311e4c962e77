/*
 * Keeps the requested turns in a queue ordered by priority and starts them as soon as the rules
 * allow. A new request and a stable board both lead to CheckForActions, which runs a single
 * coroutine that goes through the queue once per frame until it is empty. Running turns share
 * currentActionPriority, and a turn that acts alone closes the queue through actionBlocksFlow.
 * Reports from characters that have started a turn lower the count and open the queue again.
 */
#include "characters/director/CharactersDirector.h"

#include <algorithm>

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "core/log/Debug.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// More than a test: if the turn needs a stable board and there is none yet, it also has swaps
// blocked until the board settles, so new moves can't put the turn off further.
bool MayStart(const ActionReservation& reservation) {
  if (reservation.behaviour->IsActing()) return false;
  Match3Logic& engine = *Match3Manager::Instance()->logic;
  if (!reservation.GetIfWaitForStableBoard() || engine.IsBoardStable()) return true;
  engine.BlockSwapsUntilStable();
  return false;
}

}  // namespace

bool ActionReservation::GetIfWaitForStableBoard() const { return behaviour->WaitForStableBoardToDoAction(); }

void CharactersDirector::Describe(ClassDescription& is) { is.Named("CharactersDirector"); }

CharactersDirector& CharactersDirector::Current() {
  CharactersDirector* director = QVGame::IsInstanceValid() ? QVGame::Instance()->Characters() : nullptr;
  // Without a level's director, one that already exists in the world is used, so repeated calls
  // don't create more.
  if (!director) director = World::Current().Find<CharactersDirector>();
  return director ? *director : World::Current().NewObject("Director").Add<CharactersDirector>();
}

void CharactersDirector::WhenCreated() {
  if (auto* flow = Object().Find<GameFlowLogic>()) flow->levelDirector = this;
  CharacterBehaviour::OnCharacterDone.Subscribe(this, &CharactersDirector::HandleOnCharacterDone);
  Match3Logic::OnStableBoard.Subscribe(this, &CharactersDirector::CheckForActions);
}

// ---- Scheduling turns ----

void CharactersDirector::AskForTurn(ActionReservation reservation) {
  // A request without a behaviour is dropped, and its action isn't called.
  if (!reservation.behaviour) return;
  Debug::Log(Format("<color=yellow>AskForTurn DoAction for behaviour {}</color>",
                    reservation.behaviour->Object().name));
  ActionAdderToPool(std::move(reservation));
  CheckForActions();
}

void CharactersDirector::ActionAdderToPool(ActionReservation reservation) {
  // Looks for the first turn with a strictly greater value, so equal priorities keep their order
  // of arrival. In a queue of 0, 1, 3, a new 1 goes between 1 and 3.
  const auto place =
      std::find_if(actionsReservedPool.begin(), actionsReservedPool.end(),
                   [&](const ActionReservation& other) { return other.priority > reservation.priority; });
  actionsReservedPool.insert(place, std::move(reservation));
}

bool CharactersDirector::CancelTurn(const AbstractBaseBehaviour& behaviour) {
  const auto place = std::find_if(actionsReservedPool.begin(), actionsReservedPool.end(),
                                  [&](const ActionReservation& one) { return one.behaviour == &behaviour; });
  if (place == actionsReservedPool.end()) return false;
  actionsReservedPool.erase(place);
  return true;
}

// ---- Starting ----

void CharactersDirector::CheckForActions() {
  // A request made while the coroutine runs, even from inside an action, needs no second one,
  // because the loop looks at the queue again.
  if (!isCheckingForActions && !actionsReservedPool.empty()) Start(ActionsExcuter());
}

Routine CharactersDirector::ActionsExcuter() {
  isCheckingForActions = true;
  while (!actionsReservedPool.empty()) {
    StartActions();
    co_await NextFrame();
  }
  isCheckingForActions = false;
}

// Starts all queued turns of the same priority in one pass. A turn that has to wait for a stable board
// doesn't delay the turns after it. Actions may add turns to the queue and remove them. If this pass misses a
// turn as a result, that turn starts one frame later.
void CharactersDirector::StartActions() {
  // A behaviour may have been destroyed while its turn was waiting.
  std::erase_if(actionsReservedPool, [](const ActionReservation& one) { return !one.behaviour; });
  for (std::size_t place = 0; place < actionsReservedPool.size() && !actionBlocksFlow;) {
    // A copy, because the action may change the queue and so invalidate a reference into it.
    const ActionReservation next = actionsReservedPool[place];
    // While turns of priority 1 are running, a turn of priority 2 ends the pass here and waits
    // until the count is back to zero.
    if (actionsExecuting > 0 && next.priority != currentActionPriority) return;
    if (!next.behaviour || !MayStart(next)) {
      ++place;
      continue;
    }
    // Removed before the call, so that the action finds itself no longer among the waiting turns.
    // The next turn moves into this place, so the index stays as it is.
    actionsReservedPool.erase(actionsReservedPool.begin() + static_cast<std::ptrdiff_t>(place));
    InvokeAction(next);
  }
}

// Updates the director's state before it calls the action, because the action may be over before the call
// returns.
void CharactersDirector::InvokeAction(const ActionReservation& reservation) {
  const Ref<CharacterBehaviour> character = reservation.behaviour->MyCharacterBehaviour();
  if (std::count(startedCharacters.begin(), startedCharacters.end(), character) == 0)
    startedCharacters.push_back(character);
  currentActionPriority = reservation.priority;
  actionBlocksFlow = reservation.actsAlone;
  ++actionsExecuting;
  try {
    reservation.action();
  } catch (...) {
    LogCaught("a character's turn");
    // An action that throws may not lead to a report, so its turn is ended here. Otherwise the
    // queue could stay closed.
    FinishAction();
  }
}

// ---- Ending ----

void CharactersDirector::HandleOnCharacterDone(CharacterBehaviour& character) {
  // Reports from characters that haven't started a turn yet leave the count alone.
  if (std::count(startedCharacters.begin(), startedCharacters.end(), Ref<CharacterBehaviour>(character)) > 0)
    FinishAction();
}

void CharactersDirector::FinishAction() {
  --actionsExecuting;
  actionBlocksFlow = false;
}

}  // namespace qv
