#pragma once

#include <string>

#include "data/levels/characters/CharacterTemplate.h"
#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

class Character;
class CharacterActions;
class CharacterAnimator;

// Keys of the data through which actions pass cells to each other. A cell is stored with its column as x and
// its row as y.
enum class ActionKey { currentBoardPiece, prevBoardPiece, nextBoardPiece, boardSize };
const EnumNames& NamesOf(ActionKey);
inline constexpr vec2 NO_CELL{-1, -1};

// One action in a character's list. The list enters the action, updates it every frame and moves on once it
// reports that it has finished. The list runs in a loop, so the action is entered again in the next pass. New
// kinds derive from ActionWith.
class AbstractAction : public Component {
 public:
  static constexpr const char* boardPathKey = "boardPath";
  static constexpr const char* prevBoardPieceKey = "prevBoardPiece";
  static constexpr const char* boardPieceKey = "boardPiece";
  static constexpr const char* nextBoardPieceKey = "nextBoardPiece";
  static constexpr const char* sizeOnBoardKey = "sizeOnBoard";
  static constexpr const char* changeStateKey = "changedState";
  static std::string GetKeyString(ActionKey key);

  // Creates the action for these settings on a new child object of `parent`.
  static AbstractAction& Make(const AbstractActionData& settings, SceneObject& parent);

  Event<> OnFinishAction;
  Event<> OnDataInitialized;

  // ---- Lifecycle, controlled by the list ----
  virtual void InitComponent();
  virtual void OnEnter() { executing = true; }
  virtual void OnUpdate() {}
  // Called when the action has finished or was skipped, or when the character was switched to another state.
  virtual void OnExit() {}
  virtual void ForcedStateExit() { executing = false; }
  virtual void ForcedStateEnter() { executing = true; }
  // Finishes the action. Does nothing unless it is executing.
  virtual void RaiseOnFinishAction();
  // Releases everything that the action holds and destroys it. Can be called more than once.
  virtual void DestroyComponent();
  void WhenDestroyed() override { DestroyComponent(); }

  virtual std::string GetName() const;
  virtual const AbstractActionData& Settings() const = 0;
  // Returns {"<kind of action>": {<settings>}}.
  Json Serialize() const;

  // False while the action is waiting for the board event in its settings (executeOnEvent).
  bool CanExecute() const { return canExecute; }
  bool IsExecuting() const { return executing; }
  bool IsInitiated() const { return initiated; }

  Character& MyCharacter();

 protected:
  virtual void Take(const AbstractActionData& settings) = 0;
  virtual void InitData() = 0;

  CharacterAnimator& Model();
  // Returns the character's list, which holds the data that its actions share.
  CharacterActions& List();
  // CellKey returns the key of the cell that the action works on, StoredCell returns that cell or NO_CELL,
  // and StoredSize returns the number of columns and rows that the character covers.
  std::string CellKey() const;
  vec2 StoredCell();
  vec2 StoredSize();

 private:
  Ref<Character> character;
  bool canExecute = true;
  bool executing = false;
  bool initiated = false;
};

// An action with settings. editorData holds the settings as they were read; `data` is the working copy.
template <class ItsData>
class ActionWith : public AbstractAction {
 public:
  using DataType = ItsData;

  ItsData& Data() { return data; }
  const ItsData& Data() const { return data; }
  const AbstractActionData& Settings() const final { return data; }

  ItsData editorData;

 protected:
  void Take(const AbstractActionData& settings) final {
    data = editorData = dynamic_cast<const ItsData&>(settings);
  }
  void InitData() override { data = editorData; }

  ItsData data;
};

}  // namespace qv
