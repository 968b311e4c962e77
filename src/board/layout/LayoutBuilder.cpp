/*
 * Turns a level layout into a tree of scene objects: a root with a MultiBoardLevel, one object per
 * board below it, and the pieces and tiles below each board. ToGameObject calls BuildBoard for
 * each board of the layout, which configures the board's data and renderer, then runs BuildCell
 * for each cell, and adds the controllers last. The LayoutBoard made in BuildBoard carries the
 * templates, the colour mapping and the pieces created so far between these steps. A BuildFailure
 * thrown at any depth ends in ToGameObject, which destroys the root and with it the boards built
 * up to then.
 */
#include "board/layout/LayoutBuilder.h"

#include "board/AbstractBoardController.h"
#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/layout/LayoutBoard.h"
#include "board/layout/LayoutControllers.h"
#include "board/layout/MultiBoardLevel.h"
#include "data/BlackBoard.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/object/World.h"

namespace qv::layout {

namespace {

SceneObject& MakeFrom(const SceneObject& model, const std::string& name, SceneObject& parent) {
  SceneObject& made = parent.GetWorld().Instantiate(model, &parent);
  made.name = name;
  return made;
}

// Fetches a component that the build cannot do without. The message becomes the text of the
// BuildFailure that ToGameObject logs.
template <class T>
T& Require(const SceneObject& object, const char* message) {
  if (T* found = object.Find<T>()) return *found;
  throw BuildFailure(message);
}

// Returns the templates in the layout's order. If several have the same tile type, the last one wins.
std::vector<Ref<SceneObject>> InOrder(const std::vector<std::string>& names, const Templates& templates) {
  std::vector<Ref<SceneObject>> ordered;
  // Names without a template are skipped, so the result can be shorter than `names`.
  for (const std::string& name : names)
    if (auto found = templates.find(name); found != templates.end()) ordered.push_back(found->second);
  return ordered;
}

// Stands in for a null entry in the layout's Confs. Boards with 12 rows get a bottomDistance of -5
// and those with 8 rows get -1; other sizes keep the default of AspectRatiosConf.
AspectRatiosConf DefaultAspectRatiosConf(int rows) {
  AspectRatiosConf conf;
  if (rows == 12) conf.bottomDistance = -5;
  if (rows == 8) conf.bottomDistance = -1;
  return conf;
}

void PlaceTile(BoardCoord place, const TileInfo& tile, Match3BoardPiece& piece, const LayoutBoard& board) {
  auto model = board.tileTemplates.find(tile.Id);
  if (model == board.tileTemplates.end())
    throw BuildFailure(
        Format("[CellInfo] - ToGameObject: Can´t find the Tile {0} on the list of prefabs", tile.Id));
  // The tile becomes a child of the board's object, not of its piece. Only SetTile below links the
  // two.
  SceneObject& made = MakeFrom(*model->second, Match3BoardRenderer::NameAt(place, tile.Id), board.object);
  auto* placed = made.Find<AbstractTile>();
  board.ApplyProperties(*placed, tile.Properties);
  piece.SetTile(placed);
}

void AddSpawner(const SpawnerInfo& info, Match3BoardPiece& piece, const LayoutBoard& board) {
  // The class is looked up by name, so it must be registered before a level with spawners is
  // built, and it must derive from AbstractTileSpawner for the cast below.
  const ClassInfo* kind = ClassRegistry<Component>::All().Find("TileSpawnerBehavior");
  if (!kind) throw BuildFailure("[SpawnerInfo] - ToGameObject: unknown component for tile spawners");
  auto& spawner = dynamic_cast<AbstractTileSpawner&>(piece.Object().Add(*kind));
  spawner.canSpawnMissionTiles = info.CanSpawnMissionTiles;
  board.FillRules(spawner.firstTimeSpawnRules, info.FirstTimeSpawnRules);
  board.FillRules(spawner.tileSpawnRules, info.TileSpawnRules);
}

void BuildCell(BoardCoord place, const CellInfo& cell, LayoutBoard& board,
               const Match3BoardRenderer& renderer) {
  const std::string& id = cell.BoardPiece.Id;
  auto model = board.pieceTemplates.find(id);
  if (model == board.pieceTemplates.end())
    throw BuildFailure(
        Format("[CellInfo] - ToGameObject: Can´t find the BoardPiece {0} on the list of prefabs", id));
  SceneObject& made = MakeFrom(*model->second, Match3BoardRenderer::NameAt(place, id), board.object);
  made.Place().SetLocalPosition(renderer.PlaceOf(place));
  auto& piece = *made.Find<Match3BoardPiece>();
  board.AddPiece(piece);
  board.ApplyProperties(piece, cell.BoardPiece.Properties);
  // A fixed tile is created now. Otherwise the cell only gets a rule for its first tile: the empty
  // token clears the entries, which makes SpawnNewTile return null, and a rule in the layout
  // replaces the one from the template. If none of the cases applies, the piece keeps its
  // template's rule.
  if (cell.Tile.IsFixed())
    PlaceTile(place, cell.Tile, piece, board);
  else if (cell.Tile.Id == TileInfo::EMPTY_ID_TOKEN)
    piece.initialTileSpawnRule.ruleEntries.clear();
  else if (cell.Tile.InitialTileSpawnRule)
    piece.initialTileSpawnRule = board.ToSpawnRule(*cell.Tile.InitialTileSpawnRule);
  if (!cell.Spawner.Id.empty()) AddSpawner(cell.Spawner, piece, board);
}

Board& BuildBoard(const BoardInfo& info, std::size_t index, SceneObject& level, const Templates& templates,
                  Random& colorRandom) {
  const SceneObject* model = GetPrefabByName(BoardInfo::BOARD_PREFAB_TOKEN);
  if (!model) throw BuildFailure("[BoardInfo] - ToGameObject: Unable to instanciate the Board Template");
  // The size checks come first, so the division never sees zero and the casts never see a negative
  // number. Dividing also avoids the overflow that rows times columns could cause. With 9 rows and
  // 9 columns, 80 cells give 80 / 9 = 8, which is less than 9 and fails; 81 cells pass, and so do
  // more.
  if (info.NumRows < 1 || info.NumCols < 1 ||
      info.Cells.size() / static_cast<std::size_t>(info.NumCols) < static_cast<std::size_t>(info.NumRows))
    throw BuildFailure("[BoardInfo] - ToGameObject: the board has fewer cells than its size requires");

  SceneObject& object = MakeFrom(*model, Format("Board_{0}", index + 1), level);
  LayoutBoard board(info, templates, object, colorRandom);
  auto& data =
      Require<BoardData>(object, "[BoardInfo] - ToGameObject: Unable to get the BoardData Component");
  data.numRows = info.NumRows;
  data.numColumns = info.NumCols;

  auto& renderer = Require<Match3BoardRenderer>(
      object, "[BoardInfo] - ToGameObject: Unable to get the Match3BoardRenderer Component");
  // Templates is a map sorted by name, so the layout's own order has to be restored from its lists
  // of names.
  renderer.pieceTemplates = InOrder(info.BoardPiecePrefabNames, board.pieceTemplates);
  renderer.tileTemplates = InOrder(info.TilePrefabNames, board.tileTemplates);
  renderer.maximumNumBoardColors = info.MaxBoardColors;
  renderer.maxNumFreeFallBoardColors = info.MaxFreeFallBoardColors;

  for (BoardCoord place; place.row < info.NumRows; ++place.row)
    for (place.col = 0; place.col < info.NumCols; ++place.col)
      BuildCell(place, info.CellAt(place.row, place.col), board, renderer);

  auto& root = Require<Board>(object, "[BoardInfo] - ToGameObject: Unable to get the Board Component");
  for (const auto& conf : info.Confs)
    root.aspectRatiosConfs.push_back(conf.value_or(DefaultAspectRatiosConf(info.NumRows)));
  // Controllers are built after all cells, so that their fill functions can find any piece through
  // board.PieceAt.
  if (SceneObject* controllers = object.Child("Controllers"))
    for (const ControllerInfo& controller : info.Controllers)
      LayoutControllers::All().Build(controller, board, *controllers);
  return root;
}

}  // namespace

SceneObject* ToGameObject(const LevelInfo& level, const std::string& levelName, const Templates& templates,
                          bool isActive) {
  SceneObject& root = World::Current().NewObject(levelName);
  // Set before anything is added below the root, so that no lifecycle hook runs during the build
  // of an inactive level.
  root.SetActive(isActive);
  auto& boards = root.Add<MultiBoardLevel>().boards;
  // One local generator is passed by reference to all boards, so each board continues where the
  // previous one stopped.
  Random colorRandom = BlackBoard::IsReady() ? BlackBoard::Instance()->ColorRandom() : root.GetWorld().random;
  try {
    for (const BoardInfo& info : level.boards)
      boards.push_back(BuildBoard(info, boards.size(), root, templates, colorRandom));
  } catch (const BuildFailure& failure) {
    LogError("{}", failure.what());
    // `boards` refers to a member of a component on the root, so it must not be used after this.
    root.DestroyNow();
    return nullptr;
  }
  // With several boards, the root takes over the layer of the first. With one board or none it
  // keeps its own.
  if (boards.size() > 1) root.layer = boards.front()->Object().layer;
  return &root;
}

}  // namespace qv::layout
