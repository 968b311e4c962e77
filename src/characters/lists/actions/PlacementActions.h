#pragma once

#include <vector>

#include "characters/lists/AbstractAction.h"

namespace qv {

// Actions that define where the character is on the board and which cells it occupies.

class Camera;

// Returns the camera that draws this part of a character, or the board's camera if none does.
const Camera& CameraOfCharacter(const SceneObject& part);
// Returns the world position for a character whose top-left cell is `cell`. If another camera than the
// board's draws the character, this is the position at which the player sees it over that cell.
vec3 CharacterAnchor(const CharacterAnimator& model, vec2 cell);
// Returns the rotation that points the character's top at this cell.
vec3 AnglesFacing(const SceneObject& character, vec2 cell);

// A number of columns and rows: the size of the board, of the character, or a specific one.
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

// Places the character on a cell once the cameras have been fitted to the board, and again after each later
// fit.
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
  // The format of a cell in levels: {"x": 2, "y": 5}.
  struct Cell {
    static void Describe(ClassDescription& is);
    float x = 1, y = 1;
  };

  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  bool loop = false;
  bool random = false;  // use a new random order in each pass
  std::vector<vec2> positionsOnBoard;

 private:
  std::vector<Cell> WrittenCells() const;
  void SetCells(const std::vector<Cell>& cells);
};

// Selects the next cell of a path, and stores it together with the cells before and after it. A path that
// doesn't loop ends with NO_CELL and then starts again.
class SelectBoardPieceAction : public ActionWith<SelectBoardPieceActionData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;

  // Returns false at the end of the path.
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

// Stores the size of the area that the other actions work on, once the board has been shown.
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
  bool setAllowFall = true;  // stop tiles from falling into the cells
  bool setEmpty = false;     // turn the cells into holes, so that tiles slide around them
  bool updateRender = true;  // redraw the board's outline, and wake sleeping cells that are unlocked
};

// Locks the cells below the character, or restores their initial state.
class LockUnlockBoardAction : public ActionWith<LockUnlockBoardActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;

 private:
  void LockBoard(vec2 cell, vec2 size) const;
  void UnlockBoard(vec2 cell, vec2 size) const;
};

}  // namespace qv
