/*
 * Turns a loaded layout into a playable board and creates tiles and pieces for it later on.
 * InitComponent picks the colours, enters the pieces in the grid by the cell in their names, links
 * them, positions them and gives them initial tiles. Those tiles are first attached by reference
 * and initialised in a second pass, when the whole board is in place. During play, tiles are
 * created from templates by tile type and pieces by their C++ class; a new piece then needs
 * SetupUpdateNewBoardPiece to be linked.
 */
#include "board/Match3BoardRenderer.h"

#include <numeric>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/IMatchEngine.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/collections/ListExtensions.h"
#include "data/catalogues/ColorsAsset.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void Match3BoardRenderer::Describe(ClassDescription& is) {
  is.Named("Match3BoardRenderer");
  is.Field("tileTemplates", &Match3BoardRenderer::tileTemplates);
  is.Field("pieceTemplates", &Match3BoardRenderer::pieceTemplates);
  is.Field("boardBackgroundOverrided", &Match3BoardRenderer::boardBackgroundOverrided);
  is.Field("isRandomColor", &Match3BoardRenderer::isRandomColor);
  is.Field("maximumNumBoardColors", &Match3BoardRenderer::maximumNumBoardColors);
  is.Field("maxNumFreeFallBoardColors", &Match3BoardRenderer::maxNumFreeFallBoardColors);
  is.Field("maxTimeDelayedForTilesToAppear", &Match3BoardRenderer::maxTimeDelayedForTilesToAppear);
  is.Field("horizontalTileDistance", &Match3BoardRenderer::horizontalTileDistance);
  is.Field("horizontalTileOffset", &Match3BoardRenderer::horizontalTileOffset);
  is.Field("verticalTileDistance", &Match3BoardRenderer::verticalTileDistance);
  is.Field("verticalTileOffset", &Match3BoardRenderer::verticalTileOffset);
  is.Field("winConditions", &Match3BoardRenderer::winConditions);
  is.Field("loseCondition", &Match3BoardRenderer::loseCondition);
  is.Field("hasToWaitToDoAppearEffect", &Match3BoardRenderer::hasToWaitToDoAppearEffect);
}

// Falls back to the renderer that was last set up if there is no engine or the engine has no
// active board. May still be null.
Match3BoardRenderer* Match3BoardRenderer::Active() {
  const IMatchEngine* engine = IMatchEngine::Current();
  Match3BoardRenderer* played = engine ? engine->ActiveBoardRenderer() : nullptr;
  return played ? played : lastBuilt.Get();
}

void Match3BoardRenderer::WhenCreated() {
  std::erase_if(tileTemplates, [](const Ref<SceneObject>& tile) { return !tile; });
}

void Match3BoardRenderer::InitializeBoardRenderer() {
  // Replaces the whole shared struct, so the derived values below have to be set afterwards. The
  // spacing belongs to the renderer that was initialised last.
  spacing = {horizontalTileDistance, horizontalTileOffset, verticalTileDistance, verticalTileOffset};
  spacing.maxBoardColSize = horizontalTileDistance * static_cast<float>(GetBoardData().numColumns);
  spacing.maxBoardRowSize = verticalTileDistance * static_cast<float>(GetBoardData().numRows);
  // -1 while the board's up axis points upwards or level, 1 once the board is upside down.
  spacing.boardYDirectionSign = Place().Up().y >= 0 ? -1 : 1;
}

BoardData& Match3BoardRenderer::GetBoardData() {
  // Found and initialised on first use, so this also works before InitComponent. The object must
  // have a BoardData component.
  if (!boardData) {
    boardData = Object().Find<BoardData>();
    boardData->InitComponent();
  }
  return *boardData;
}

// Rows count downwards while y grows upwards. With distances of 1 and no offsets, row 2, column 3
// is at (3, -2, 0).
vec3 Match3BoardRenderer::PlaceOf(BoardCoord position) const {
  return {static_cast<float>(position.col) * horizontalTileDistance + horizontalTileOffset,
          -static_cast<float>(position.row) * verticalTileDistance + verticalTileOffset, 0};
}

// ---- Building the board ----

void Match3BoardRenderer::InitComponent() {
  // Set first, so that code called during the setup can already reach this board through Active()
  // when no engine supplies one.
  lastBuilt = this;
  if (!loseCondition) loseCondition = Object().FindInTree<AbstractLoseCondition>();
  if (!winConditions) winConditions = Object().FindInTree<AbstractWinCondition>();
  // A value below 1 means that falling tiles may use as many colours as the board.
  if (maxNumFreeFallBoardColors < 1) maxNumFreeFallBoardColors = maximumNumBoardColors;
  // The order from here on matters. Colours are chosen before tiles are spawned, linking needs the
  // complete grid, and tiles are initialised after they have been given to their pieces.
  InitializeRandomGenericColors();
  OnBoardStartedSetup(*this);
  ListPieceTemplates();
  LoadPieces();
  DetermineBoardLinksAndNeighbors();
  LayOutPieces();
  InitBoardTiles();
  OnBoardFinishedSetup(*this);
}

void Match3BoardRenderer::InitializeRandomGenericColors() {
  auto& generic = RuleEntry::genericColors;
  // Skip the first colour of the catalogue, which means "no colour".
  std::vector<int> colors(std::max(ColorsAsset::Get().colors.size(), generic.size() + 1) - 1);
  // With 4 generic slots, a catalogue of 7 entries gives the colours 1 to 6. One of 3 entries
  // still gives 1 to 4, so that the copy below has enough values.
  std::iota(colors.begin(), colors.end(), 1);
  if (isRandomColor) colors = ShuffleList(colors, GetWorld().random);
  // Without shuffling, slot 0 gets colour 1, slot 1 colour 2 and so on. The slots are shared, so
  // each board that is set up overwrites them.
  std::copy_n(colors.begin(), generic.size(), generic.begin());
  OnRandomGenericColorInitialized();
}

void Match3BoardRenderer::ListPieceTemplates() {
  for (const Ref<SceneObject>& model : pieceTemplates) {
    const auto* piece = model ? model->Find<Match3BoardPiece>() : nullptr;
    // The key is the actual class of the piece, not Match3BoardPiece. If two templates have the
    // same class, the first one stays and the second is reported.
    if (piece && !piecesDictionary.emplace(typeid(*piece), model).second)
      LogError(
          "[Match3BoardRenderer] - RaiseBoardStartedSetupEvent: Item {0} can´t be added to the Dict as type "
          "{1} is "
          "already there!",
          model->name, piece->Info().name);
  }
}

void Match3BoardRenderer::LoadPieces() {
  for (Match3BoardPiece* piece : Object().FindAllInTree<Match3BoardPiece>(Search::ALL)) {
    piece->Object().SetActive(true);
    piece->InitComponent(*this);
    if (piece->Tile()) piece->Tile()->Object().SetActive(true);
    // A piece whose name yields no cell has been initialised but does not enter the grid, so the
    // later steps of the setup pass it by.
    BoardCoord position = BoardCoord::ParseCoordFromString(piece->Object().name);
    if (position != NO_POSITION) GetBoardData().Set(position, piece);
  }
}

void Match3BoardRenderer::DetermineBoardLinksAndNeighbors() {
  GetBoardData().ApplyActionToAll([](AbstractBoardPiece* cell) {
    auto* piece = dynamic_cast<Match3BoardPiece*>(cell);
    if (!piece) return;
    // Neighbours come first, because UpdateLinks uses them to cut the links around a closed hole.
    piece->UpdateNeighbors();
    if (piece->autoDetermineLinks) piece->UpdateLinks();
  });
  // Raised after the whole grid has been linked, so listeners do not see a half-linked board.
  OnDetermineBoardLinksAndNeighbors();
}

void Match3BoardRenderer::LayOutPieces() {
  const BoardData& board = GetBoardData();
  // Pieces are visited row by row from the top left. This decides who gets a limited initial rule:
  // a piece that takes one out of the engine's list leaves it unavailable to later pieces.
  for (BoardCoord place; place.row < board.numRows; ++place.row)
    for (place.col = 0; place.col < board.numColumns; ++place.col) {
      auto* piece = dynamic_cast<Match3BoardPiece*>(board.At(place));
      if (!piece) {
        LogError("BoardPiece at board pos: {}, {} is NULL! ", place.row, place.col);
        continue;
      }
      piece->SetLocalPosition(PlaceOf(place));
      // Holes and border pieces are positioned like the others but get no initial tile.
      if (piece->IsEmpty() || piece->IsBorderPiece()) continue;
      TileSpawnRule& rule = piece->initialTileSpawnRule;
      // Only switches the flag on; a flag that was already set stays set.
      if (rule.ShouldSpawnedTileIgnoreAntiMatchSystems()) rule.isTileIgnoredByAntiMatchSystems = true;
      piece->ExecuteInitialSpawnRule();
    }
}

void Match3BoardRenderer::InitBoardTiles() {
  std::vector<Ref<AbstractTile>> initialized;
  GetBoardData().ApplyActionToAll([&](AbstractBoardPiece* piece) {
    AbstractTile* tile = piece ? piece->Tile() : nullptr;
    if (!tile || tile->WasInitialized()) return;
    // Remove the tile and set it again, which updates its reference to the piece and raises the events.
    piece->SetTileRef(nullptr);
    // Initialised before SetTile, which reads the tile's state to decide whether the piece is
    // blocked.
    tile->InitComponent();
    piece->SetTile(tile);
    initialized.push_back(tile);
  });
  // A second pass, so that tiles find the whole board initialised. A tile may be gone by the time
  // its turn comes, hence the references and the check.
  for (const Ref<AbstractTile>& tile : initialized)
    if (tile) tile->InitAfterAttachedToBoard();
  if (IMatchEngine* engine = IMatchEngine::Current()) engine->BoardNeedsCheck();
}

// ---- Creating tiles ----

AbstractTile* Match3BoardRenderer::TemplateOf(int tileType) const {
  // The lookup is rebuilt when the number of templates changes. Swapping one template for another
  // keeps the number and goes unnoticed. If two templates share a type, the later one is used.
  if (knownTemplates != tileTemplates.size()) {
    knownTemplates = tileTemplates.size();
    templateOfType.clear();
    for (const Ref<SceneObject>& model : tileTemplates)
      if (auto* tile = model ? model->Find<AbstractTile>() : nullptr) templateOfType[tile->tileType] = tile;
  }
  auto found = templateOfType.find(tileType);
  return found == templateOfType.end() ? nullptr : found->second;
}

AbstractTile* Match3BoardRenderer::SpawnSpecificTile(int tileType, int defaultColor, bool isBoardSetup) {
  const AbstractTile* model = TemplateOf(tileType);
  // The null entry added here marks the type as reported. It lasts until the lookup is rebuilt,
  // after which a missing type is logged again.
  if (!model) {
    // Log this only once, as spawners retry every frame.
    if (templateOfType.emplace(tileType, nullptr).second)
      LogError("[Match3BoardRenderer] the board has no template for tiles of type {}", tileType);
    return nullptr;
  }
  SceneObject& made = GetWorld().Instantiate(model->Object(), &Object());
  made.name = model->Object().name;
  made.Place().SetLocalRotation({1, 0, 0, 0});
  AbstractTile& tile = *made.Find<AbstractTile>();
  // A colour set in the template wins over defaultColor. This must precede the initialisation
  // below, which needs the final colour.
  if (tile.tileColor == 0 && tile.canHaveColor) tile.tileColor = defaultColor;
  // During setup only the visuals are created; InitBoardTiles initialises the tile later.
  if (!isBoardSetup)
    tile.InitComponent();
  else if (tile.Graphics())
    tile.Graphics()->UpdateGraphics(tile.tileColor);
  return &tile;
}

AbstractTile* Match3BoardRenderer::SpawnSpecificTileAt(BoardCoord position, int tileType, int defaultColor,
                                                       bool offBoardTile, bool isBoardSetup) {
  AbstractBoardPiece* piece = GetBoardData().At(position);
  // No tile is created for a cell without a piece, so nothing is left over to clean up.
  AbstractTile* tile = piece ? SpawnSpecificTile(tileType, defaultColor, isBoardSetup) : nullptr;
  if (!tile) return nullptr;
  tile->Object().name = NameAt(position, tile->Object().name);
  AttachTileToBoardAt(*piece, *tile, offBoardTile, isBoardSetup, true);
  return tile;
}

void Match3BoardRenderer::AttachTileToBoardAt(AbstractBoardPiece& piece, AbstractTile& tile,
                                              bool offBoardTile, bool isBoardSetup, bool resetTilePosition) {
  // During setup only the reference is stored. InitBoardTiles later sets the tile properly, with
  // its events.
  if (isBoardSetup)
    piece.SetTileRef(&tile);
  else
    piece.SetTile(&tile);
  if (resetTilePosition) piece.ResetTilePosition();
  // Setup tiles get this call from InitBoardTiles instead. An offBoardTile does not get it here.
  if (!offBoardTile && !isBoardSetup) tile.InitAfterAttachedToBoard();
}

// ---- Creating pieces ----

std::string Match3BoardRenderer::NameAt(BoardCoord position, const std::string& name) {
  // Row first: row 3, column 5 and "Tile" give "[3,5] Tile".
  return Format("[{0},{1}] {2}", position.row, position.col, name);
}

Match3BoardPiece* Match3BoardRenderer::SpawnBoardPiece(BoardCoord position, std::type_index pieceType,
                                                       bool autoDestroyOldRef) {
  auto model = piecesDictionary.find(pieceType);
  if (model == piecesDictionary.end() || !model->second) {
    LogError("[Match3BoardRenderer] the board has no template for this kind of piece: Row {} col {}",
             position.row, position.col);
    return nullptr;
  }
  SceneObject& made = GetWorld().Instantiate(*model->second, &Object());
  made.name = NameAt(position, model->second->name);
  Match3BoardPiece& piece = *made.Find<Match3BoardPiece>();
  piece.InitComponent(*this);
  // Read before Set overwrites the cell. If autoDestroyOldRef is false, the old piece leaves the
  // grid but its object remains, and the caller has to deal with it.
  AbstractBoardPiece* old = GetBoardData().At(position);
  if (autoDestroyOldRef && old) old->Object().Destroy();
  GetBoardData().Set(position, &piece);
  return &piece;
}

// The neighbours are updated too, since they must refer to the new piece. They are called without
// recursion, so the update stops one cell away. autoDetermineLinks is not consulted here.
void Match3BoardRenderer::SetupUpdateNewBoardPiece(Match3BoardPiece& piece, bool doRecursivity) {
  piece.UpdateNeighbors();
  piece.UpdateLinks();
  if (!doRecursivity) return;
  for (const Ref<Match3BoardPiece>& neighbor : piece.Neighbors())
    if (neighbor) SetupUpdateNewBoardPiece(*neighbor, false);
}

// ---- Appear effects ----

void Match3BoardRenderer::SetHasToWaitToDoAppearEffect(bool on) {
  // Compares with the old value, so it must come before the assignment. Only a change from on to
  // off starts the wait.
  if (hasToWaitToDoAppearEffect && !on) Start(FinishAppearEffects());
  hasToWaitToDoAppearEffect = on;
}

Routine Match3BoardRenderer::FinishAppearEffects() {
  // Waits for the longest delay plus the longest effect: 0.5 and 0.3 make 0.8 seconds. Switching
  // the flag on again in the meantime does not cancel the event.
  co_await Seconds(maxTimeDelayedForTilesToAppear + maxAppearTime);
  OnAppearEffectsFinished();
}

}  // namespace qv
