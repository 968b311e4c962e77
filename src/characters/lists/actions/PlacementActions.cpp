/*
 * Chooses the cells and sizes that a character's list works with, places the character and locks
 * or restores the cells it covers. The actions pass their results on through the list's temporal
 * data: size, current, previous and next cell, and the whole path. The functions at the top turn
 * such cells into positions and angles for the camera that shows the character. Positions depend
 * on the cameras, so the first placement waits until these have been resized.
 */
#include "characters/lists/actions/PlacementActions.h"

#include "board/AbstractBoardController.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "characters/lists/BoardArea.h"
#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "core/collections/ListExtensions.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "levelflow/BoardCameras.h"
#include "levelflow/LevelCameras.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Cells hold the column in x and the row in y, but the board functions take the row first.
vec3 PlaceOfCell(vec2 cell) { return GetBoardPosition(static_cast<int>(cell.y), static_cast<int>(cell.x)); }

// Converts a position on the board to the one at this depth that `camera` shows at the same screen position.
vec3 MapToCamera(const Camera& camera, vec3 place, float depth) {
  // The vec2 drops the depth seen by the game camera, and `depth` replaces it for the other
  // camera.
  return camera.ScreenToWorld({vec2(Match3Manager::Instance()->gameCamera->WorldToScreen(place)), depth});
}

}  // namespace

// A layer without a level camera of its own uses the game camera. The result is a reference to the
// camera itself, so callers can compare addresses.
const Camera& CameraOfCharacter(const SceneObject& part) {
  const Camera* camera = GetLevelCamera(part.layer);
  return camera ? *camera : *Match3Manager::Instance()->gameCamera;
}

vec3 CharacterAnchor(const CharacterAnimator& model, vec2 cell) {
  // Moves the anchor from the cell towards the middle of the covered area: a size of (2, 2) shifts
  // it by (0.5, -0.5).
  const vec3 place = PlaceOfCell(cell) + vec3(model.sizeOnBoard.x, -model.sizeOnBoard.y, 0) * 0.25f;
  const Camera& camera = CameraOfCharacter(model.Object());
  // Board positions already fit the game camera, so only other cameras need the conversion.
  if (Match3Manager::Instance()->gameCamera == &camera) return place;
  return MapToCamera(camera, place, glm::distance(camera.Place().Position(), place));
}

vec3 AnglesFacing(const SceneObject& character, vec2 cell) {
  const Camera& camera = CameraOfCharacter(character);
  const vec3 place = PlaceOfCell(cell);
  const vec3 way = MapToCamera(camera, place, camera.Place().ToLocal(place).z) - character.Place().Position();
  // atan2 measures from the x axis, but the character's top points along y at angle 0. A cell
  // straight above gives 90 - 90 = 0, and one straight to the right gives 0 - 90 = -90.
  return {0, 0, glm::degrees(std::atan2(way.y, way.x)) - 90};
}

// ---- Sizes ----

const EnumNames& NamesOf(SizeOnBoard::SelectTypes) {
  static const EnumNames names{"BoardSize", "CharacterSize", "SpecificSize"};
  return names;
}

void SizeOnBoard::Describe(ClassDescription& is) {
  is.Field("type", &SizeOnBoard::type);
  is.Field("xSize", &SizeOnBoard::xSize);
  is.Field("ySize", &SizeOnBoard::ySize);
}

vec2 SizeOnBoard::GetSize(const CharacterAnimator& model) const {
  if (type == SelectTypes::SpecificSize) return {xSize, ySize};
  if (type == SelectTypes::CharacterSize) return model.sizeOnBoard;
  // Without an active board, the size falls back to one cell. A board of 9 columns and 8 rows
  // gives (9, 8).
  const BoardData* board = type == SelectTypes::BoardSize ? ActiveBoardData() : nullptr;
  return board ? vec2(board->numColumns, board->numRows) : vec2(1, 1);
}

void SelectSizeOnBoardActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("SelectSizeOnBoardAction");
  is.Field("type", &SelectSizeOnBoardActionData::type);
  is.Field("xSize", &SelectSizeOnBoardActionData::xSize);
  is.Field("ySize", &SelectSizeOnBoardActionData::ySize);
}

void SelectSizeOnBoardAction::Describe(ClassDescription& is) { is.Named("SelectSizeOnBoardAction"); }

void SelectSizeOnBoardAction::InitComponent() {
  AbstractAction::InitComponent();
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { boardInitied = true; });
}

void SelectSizeOnBoardAction::OnUpdate() {
  // The flag is never reset, so only a pass that starts before the board is shown has to wait.
  if (!boardInitied) return;
  List().SetTemporalData(sizeOnBoardKey, SizeOnBoard{data.type, data.xSize, data.ySize}.GetSize(Model()));
  RaiseOnFinishAction();
}

// ---- Placing the character ----

void SetCharacterOnBoardActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("SetCharacterOnBoardAction");
  // The data calls the column x and the row y. These strings must stay as they are, or existing
  // levels would lose their values.
  is.Field("x", &SetCharacterOnBoardActionData::col);
  is.Field("y", &SetCharacterOnBoardActionData::row);
  is.Field("lookAtCol", &SetCharacterOnBoardActionData::lookAtCol);
  is.Field("lookAtRow", &SetCharacterOnBoardActionData::lookAtRow);
}

void SetCharacterOnBoardAction::Describe(ClassDescription& is) { is.Named("SetCharacterOnBoardAction"); }

void SetCharacterOnBoardAction::InitComponent() {
  AbstractAction::InitComponent();
  BoardCameras::OnAllCamerasResized.Subscribe(this, [this] {
    if (!IsInitiated()) return;
    // The first resize after initialization places the character and raises the finish, which
    // OnEnter had to leave out until then. A later resize does the same only while the action
    // runs; otherwise, it just moves the character to fit the new cameras.
    if (!std::exchange(boardInit, true) || IsExecuting()) return SetPositionAndRotation();
    // The character may have moved since it was placed, so use its current cell.
    const vec2 cell = List().GetTemporalData(boardPieceKey, NO_CELL);
    // Leaves the position alone if the character is off the board or this action was never given a
    // cell to place it on.
    if (cell != NO_CELL && vec2(data.col, data.row) != NO_CELL)
      MyCharacter().Place().SetPosition(CharacterAnchor(Model(), cell));
  });
}

void SetCharacterOnBoardAction::OnEnter() {
  AbstractAction::OnEnter();
  if (boardInit) SetPositionAndRotation();
}

void SetCharacterOnBoardAction::SetPositionAndRotation() {
  SceneObject& character = MyCharacter().Object();
  if (const vec2 cell(data.col, data.row); cell != NO_CELL) {
    List().SetTemporalData(boardPieceKey, cell);
    // MoveCharacterAction starts its first move from the previous cell. With both keys equal, it
    // has no way to go until another cell is selected.
    List().SetTemporalData(prevBoardPieceKey, cell);
    character.Place().SetPosition(CharacterAnchor(Model(), cell));
  }
  // Must come after the placement, because the angle is measured from the character's current
  // position.
  if (data.lookAtCol != -1 && data.lookAtRow != -1)
    character.Place().SetAngles(AnglesFacing(character, {data.lookAtCol, data.lookAtRow}));
  RaiseOnFinishAction();
}

// ---- Paths ----

void SelectBoardPieceActionData::Cell::Describe(ClassDescription& is) {
  is.Field("x", &Cell::x);
  is.Field("y", &Cell::y);
}

void SelectBoardPieceActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("SelectBoardPieceAction");
  is.Field("loop", &SelectBoardPieceActionData::loop);
  is.Field("random", &SelectBoardPieceActionData::random);
  is.Property("positionsOnBoard", &SelectBoardPieceActionData::WrittenCells,
              &SelectBoardPieceActionData::SetCells);
}

std::vector<SelectBoardPieceActionData::Cell> SelectBoardPieceActionData::WrittenCells() const {
  std::vector<Cell> cells;
  for (vec2 position : positionsOnBoard) cells.push_back({position.x, position.y});
  // An empty list is written as the single cell (0, 0), so reading it back gives one cell.
  if (cells.empty()) cells.push_back({0, 0});
  return cells;
}

void SelectBoardPieceActionData::SetCells(const std::vector<Cell>& cells) {
  positionsOnBoard.clear();
  // Drops fractions, so 2.7 becomes 2.
  for (Cell cell : cells) positionsOnBoard.emplace_back(std::trunc(cell.x), std::trunc(cell.y));
}

void SelectBoardPieceAction::Describe(ClassDescription& is) { is.Named("SelectBoardPieceAction"); }

void SelectBoardPieceAction::InitComponent() {
  AbstractAction::InitComponent();
  // Stores the path before the action is first entered, so that other actions can already read it.
  GeneratePositionList();
}

void SelectBoardPieceAction::OnEnter() {
  AbstractAction::OnEnter();
  SelectNext();
  RaiseOnFinishAction();
}

// Moves one step along the path. With cells A, B and C and no loop, the calls select A, B and C,
// and the fourth stores NO_CELL as the current cell and C as the previous one. MoveCharacterAction
// then takes the character off the board. The call after that starts again at A.
bool SelectBoardPieceAction::SelectNext() {
  CharacterActions& notes = List();
  currentPositionIndex = GetNextIndex(currentPositionIndex);
  if (currentPositionIndex == -1) {
    notes.SetTemporalData(prevBoardPieceKey,
                          data.positionsOnBoard.empty() ? NO_CELL : data.positionsOnBoard.back());
    notes.SetTemporalData(boardPieceKey, NO_CELL);
    return false;
  }
  // A new round may shuffle the cells, so this must happen before any of them is read below.
  if (currentPositionIndex == 0) GeneratePositionList();
  // Must run before the current cell is overwritten. If none was stored yet, the previous cell
  // stays as it is.
  if (std::any left = notes.GetTemporalData(boardPieceKey); left.has_value())
    notes.SetTemporalData(prevBoardPieceKey, left);
  notes.SetTemporalData(boardPieceKey, GetBoardPieceInList(currentPositionIndex));
  notes.SetTemporalData(nextBoardPieceKey, GetBoardPieceInList(GetNextIndex(currentPositionIndex)));
  return true;
}

vec2 SelectBoardPieceAction::GetBoardPieceInList(int index) const {
  // An index of -1 becomes a huge unsigned number, so the size check also turns it into NO_CELL.
  const auto place = static_cast<std::size_t>(index);
  return place < data.positionsOnBoard.size() ? data.positionsOnBoard[place] : NO_CELL;
}

// After the last of 3 cells, index 2 leads to 0 with loop and to -1 without. An empty list with
// loop also gives 0, which GetBoardPieceInList answers with NO_CELL.
int SelectBoardPieceAction::GetNextIndex(int currentIndex) const {
  if (currentIndex + 1 < std::ssize(data.positionsOnBoard)) return currentIndex + 1;
  return data.loop ? 0 : -1;
}

void SelectBoardPieceAction::GeneratePositionList() {
  // Shuffles the action's own list in place, so that the indexes and the stored path follow the
  // same order.
  if (data.random) Shuffle(data.positionsOnBoard, GetWorld().random);
  List().SetTemporalData(boardPathKey, data.positionsOnBoard);
}

// ---- Locking cells ----

void LockUnlockBoardActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("LockUnlockBoardAction");
  is.Field("size", &LockUnlockBoardActionData::size);
  is.Field("boardPieceKey", &LockUnlockBoardActionData::boardPieceKey);
  is.Field("unlock", &LockUnlockBoardActionData::unlock);
  is.Field("setAllowFall", &LockUnlockBoardActionData::setAllowFall);
  is.Field("setEmpty", &LockUnlockBoardActionData::setEmpty);
  is.Field("updateRender", &LockUnlockBoardActionData::updateRender);
}

void LockUnlockBoardAction::Describe(ClassDescription& is) { is.Named("LockUnlockBoardAction"); }

void LockUnlockBoardAction::OnEnter() {
  AbstractAction::OnEnter();
  // keyForManageData only replaces the key when locking. Unlocking looks up the cell under
  // boardPieceKey.
  const bool hasOwnKey = !data.unlock && !data.keyForManageData.empty();
  const vec2 cell =
      List().GetTemporalData(hasOwnKey ? data.keyForManageData : GetKeyString(data.boardPieceKey), NO_CELL);
  const vec2 size = data.size.GetSize(Model());
  if (data.unlock)
    UnlockBoard(cell, size);
  else
    LockBoard(cell, size);
  // Comes after the changes to the cells, so that the borders are worked out from their new state.
  if (data.updateRender) Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
  RaiseOnFinishAction();
}

// The two flags work independently. With neither set, the cells stay as they are.
void LockUnlockBoardAction::LockBoard(vec2 cell, vec2 size) const {
  for (Match3BoardPiece* piece : BoardArea(cell, size).Pieces()) {
    if (data.setEmpty) piece->SetIsEmpty(true);
    if (data.setAllowFall) piece->SetAllowTileFalling(false);
  }
}

void LockUnlockBoardAction::UnlockBoard(vec2 cell, vec2 size) const {
  for (Match3BoardPiece* piece : BoardArea(cell, size).Pieces()) {
    piece->ResetToInitialCachedData(data.setEmpty, false, data.setAllowFall);
    // A cell that becomes a hole stops being a spawner. Restore the spawner, or the column would stay empty.
    if (!piece->IsEmpty() && !piece->IsTileSpawner() && piece->Object().Find<AbstractTileSpawner>())
      piece->SetIsTileSpawner(true);
    // The cast gives null for other kinds of pieces, which need no waking.
    if (auto* sleeper = dynamic_cast<ExpandableBoardPiece*>(piece); sleeper && data.updateRender)
      sleeper->AwakeBoardPiece();
  }
}

}  // namespace qv
