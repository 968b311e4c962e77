#pragma once

#include <vector>

#include "characters/lists/AbstractAction.h"

namespace qv {

// The actions that say where on the board the character stands, and which cells it takes up.

class Camera;

// The camera that draws this part of a character; the board's while none does.
const Camera& CameraOfCharacter(const SceneObject& part);
// Where a character with this model stands when its upper left cell is this one, in the space of the camera
// that draws it.
vec3 CharacterAnchor(const CharacterAnimator& model, vec2 cell);
// The angles at which the top of the character points at this cell.
vec3 AnglesFacing(const SceneObject& character, vec2 cell);

// How many columns and rows are meant.
struct SizeOnBoard {
  enum class SelectTypes { BoardSize, CharacterSize, SpecificSize };
  static void Describe(ClassDescription& is);

  vec2 GetSize(const CharacterAnimator& model) const;

  SelectTypes type = SelectTypes::BoardSize;
  int xSize = 0;
  int ySize = 0;
};
const EnumNames& NamesOf(SizeOnBoard::SelectTypes);

struct SetCharacterOnBoardActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  int col = -1, row = -1;
  int lookAtCol = -1, lookAtRow = -1;
};

// Stands the character on a cell once the cameras are fitted to the board, and again whenever they are.
class SetCharacterOnBoardAction : public ActionWith<SetCharacterOnBoardActionData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;
  void SetPositionAndRotation();

 private:
  bool boardInit = false;
};

struct SelectBoardPieceActionData : AbstractActionData {
  // A cell as levels write it: {"x": 2, "y": 5}.
  struct Cell {
    static void Describe(ClassDescription& is);
    float x = 1, y = 1;
  };

  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  bool loop = false;
  bool random = false;  // in a new order each time round
  std::vector<vec2> positionsOnBoard;

 private:
  std::vector<Cell> WrittenCells() const;
  void SetCells(const std::vector<Cell>& cells);
};

// Takes the next cell of a path, and notes it with those before and after. A path that does not loop ends in
// NO_CELL, and then begins again.
class SelectBoardPieceAction : public ActionWith<SelectBoardPieceActionData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;

  // False at the end of the path.
  bool SelectNext();
  vec2 GetBoardPieceInList(int index) const;
  int GetNextIndex(int currentIndex) const;

 private:
  void GeneratePositionList();

  int currentPositionIndex = -1;
};

struct SelectSizeOnBoardActionData : AbstractActionData {
  static void Describe(ClassDescription& is);

  SizeOnBoard::SelectTypes type = SizeOnBoard::SelectTypes::BoardSize;
  int xSize = 0, ySize = 0;
};

// Notes how large an area the other actions work on, once the board is shown.
class SelectSizeOnBoardAction : public ActionWith<SelectSizeOnBoardActionData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnUpdate() override;

 private:
  bool boardInitied = false;
};

struct LockUnlockBoardActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void SetReadingDefaults() override { setAllowFall = false; }

  SizeOnBoard size;
  ActionKey boardPieceKey = ActionKey::currentBoardPiece;
  bool unlock = false;
  bool setAllowFall = true;  // nothing falls in
  bool setEmpty = false;     // the cells are holes, so tiles slide round them
  bool updateRender = true;  // the outline is drawn anew, and unlocked cells that sleep wake up
};

// Takes the cells under the character out of play, or makes them what they were at first.
class LockUnlockBoardAction : public ActionWith<LockUnlockBoardActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;

 private:
  void LockBoard(vec2 cell, vec2 size) const;
  void UnlockBoard(vec2 cell, vec2 size) const;
};

}  // namespace qv
