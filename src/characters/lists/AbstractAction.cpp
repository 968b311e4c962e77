/*
 * Implements what all actions in a character's list share: creation from settings, preparation,
 * finishing and access to the character. Make creates the component that is registered under the
 * settings' kind and hands it the settings. InitComponent must run before the action is used,
 * because it resets the working copy and decides whether the action may start. Actions exchange
 * cells through the temporal data of the list, under the keys defined in the class.
 */
#include "characters/lists/AbstractAction.h"

#include <nlohmann/json.hpp>

#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/World.h"

namespace qv {

// The names must stay in the order of the enum. They differ from the stored keys:
// currentBoardPiece is stored under "boardPiece".
const EnumNames& NamesOf(ActionKey) {
  static const EnumNames names{"currentBoardPiece", "prevBoardPiece", "nextBoardPiece", "boardSize"};
  return names;
}

std::string AbstractAction::GetKeyString(ActionKey key) {
  static constexpr const char* KEYS[] = {boardPieceKey, prevBoardPieceKey, nextBoardPieceKey, sizeOnBoardKey};
  const auto index = static_cast<std::size_t>(key);
  // A value outside the enum gives an empty string instead of reading past the table.
  return index < std::size(KEYS) ? KEYS[index] : "";
}

AbstractAction& AbstractAction::Make(const AbstractActionData& settings, SceneObject& parent) {
  const ClassInfo* kind = ClassRegistry<Component>::All().Find(settings.Kind());
  if (!kind) throw std::logic_error("missing component for the action " + settings.Kind());
  // The cast to a reference throws if the registered component isn't an action.
  auto& action = dynamic_cast<AbstractAction&>(parent.GetWorld().NewObject(kind->name, &parent).Add(*kind));
  action.Take(settings);
  return action;
}

void AbstractAction::InitComponent() {
  using BoardEvents = AbstractActionData::BoardEvents;
  // Must come first, because Settings() returns the working copy that this resets. Listeners of
  // OnDataInitialized run before executeOnEvent is read.
  InitData();
  OnDataInitialized();
  canExecute = Settings().executeOnEvent == BoardEvents::None;
  if (Settings().executeOnEvent == BoardEvents::OnGameStarted)
    Match3Logic::OnStartGame.Subscribe(this, [this](int) { canExecute = true; });
  initiated = true;
}

void AbstractAction::RaiseOnFinishAction() {
  // Clearing the flag first makes a second call do nothing, even one made by a handler of
  // OnFinishAction.
  if (!std::exchange(executing, false)) return;
  // Stored before the event, so that whatever reacts to the finish already finds the key.
  if (!Settings().keySettedOnFinish.empty()) List().SetTemporalData(Settings().keySettedOnFinish, true);
  OnFinishAction();
}

void AbstractAction::DestroyComponent() {
  initiated = executing = false;
  StopRoutines();
  // WhenDestroyed also leads here, and then the object is already being destroyed.
  if (!IsMarkedForDestruction()) Object().Destroy();
}

std::string AbstractAction::GetName() const {
  return Settings().actionName.empty() ? Settings().Kind() : Settings().actionName;
}

Json AbstractAction::Serialize() const {
  Json entry;
  entry[Settings().Kind()] = Settings().Serialize();
  return entry;
}

Character& AbstractAction::MyCharacter() {
  // The search through the parents is done once and its result is kept.
  if (!character) character = Object().FindInParents<Character>();
  return *character;
}

// Dereferencing a Ref throws if the object no longer exists, so only this action fails, not the game.
CharacterAnimator& AbstractAction::Model() { return *Ref<CharacterAnimator>(MyCharacter().Animator()); }

CharacterActions& AbstractAction::List() { return *Ref<CharacterActions>(MyCharacter().Actions()); }

std::string AbstractAction::CellKey() const {
  return Settings().keyForManageData.empty() ? boardPieceKey : Settings().keyForManageData;
}

vec2 AbstractAction::StoredCell() { return List().GetTemporalData(CellKey(), NO_CELL); }

// Falls back to the model's own size if no action has stored one.
vec2 AbstractAction::StoredSize() { return List().GetTemporalData(sizeOnBoardKey, Model().sizeOnBoard); }

}  // namespace qv
