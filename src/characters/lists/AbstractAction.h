#pragma once

#include <string>

#include "data/levels/characters/CharacterTemplate.h"
#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

class Character;
class CharacterActions;
class CharacterAnimator;

// The notes in which actions hand cells to each other. A cell is noted as column (x) and row (y).
enum class ActionKey { currentBoardPiece, prevBoardPiece, nextBoardPiece, boardSize };
const EnumNames& NamesOf(ActionKey);
inline constexpr vec2 NO_CELL{-1, -1};

// One step of a character's conduct. Its list enters it, updates it every frame and moves on when it says
// that it has finished; in the next pass it is entered again. Kinds derive from ActionWith.
class AbstractAction : public Component {
 public:
  static constexpr const char* boardPathKey = "boardPath";
  static constexpr const char* prevBoardPieceKey = "prevBoardPiece";
  static constexpr const char* boardPieceKey = "boardPiece";
  static constexpr const char* nextBoardPieceKey = "nextBoardPiece";
  static constexpr const char* sizeOnBoardKey = "sizeOnBoard";
  static constexpr const char* changeStateKey = "changedState";
  static std::string GetKeyString(ActionKey key);

  // An action of the kind that these settings are for, on an object of its own.
  static AbstractAction& Make(const AbstractActionData& settings, SceneObject& parent);

  Event<> OnFinishAction;
  Event<> OnDataInitialized;

  // ---- Its life, as its list leads it ----
  virtual void InitComponent();
  virtual void OnEnter() { executing = true; }
  virtual void OnUpdate() {}
  // It has finished, was skipped, or the character was switched to another state.
  virtual void OnExit() {}
  virtual void ForcedStateExit() { executing = false; }
  virtual void ForcedStateEnter() { executing = true; }
  // Finishes it; nothing happens unless it is executing.
  virtual void RaiseOnFinishAction();
  // Gives back what it has and takes it away; harmless a second time.
  virtual void DestroyComponent();
  void WhenDestroyed() override { DestroyComponent(); }

  virtual std::string GetName() const;
  virtual const AbstractActionData& Settings() const = 0;
  // {"ItsKind": {settings}}
  Json Serialize() const;

  // False while it waits for its event of the board.
  bool CanExecute() const { return canExecute; }
  bool IsExecuting() const { return executing; }
  bool IsInitiated() const { return initiated; }

  Character& MyCharacter();

 protected:
  virtual void Take(const AbstractActionData& settings) = 0;
  virtual void InitData() = 0;

  CharacterAnimator& Model();
  // Keeps the notes that all actions of the character share.
  CharacterActions& List();
  // The note with the cell that it works on, that cell or NO_CELL, and how many cells the character covers.
  std::string CellKey() const;
  vec2 NotedCell();
  vec2 NotedSize();

 private:
  Ref<Character> character;
  bool canExecute = true;
  bool executing = false;
  bool initiated = false;
};

// A kind of action with its settings: as they were read, and the copy that it works with.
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
