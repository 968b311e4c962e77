#pragma once

#include <map>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "board/BoardCoord.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractLoseCondition;
class AbstractTile;
class AbstractWinCondition;
class BoardData;
class Match3BoardPiece;

// The spacing of cells. All boards of a level use the values of its first board.
struct BoardSpacing {
  float horizTileDistance = 1.008f;
  float horizTileOffset = 0;
  float vertTileDistance = 1.008f;
  float vertTileOffset = 0;
  float maxBoardColSize = 0;
  float maxBoardRowSize = 0;
  int boardYDirectionSign = -1;

  float HalfHorizTileDistance() const { return horizTileDistance / 2; }
  float HalfVertTileDistance() const { return vertTileDistance / 2; }
};

// Builds a board: adds the pieces below the board's object to the grid, links and positions them, and gives
// each its initial tile. During play, all new tiles are created here. Despite its name, this class renders
// nothing.
class Match3BoardRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events, in the order in which they are raised for each board ----
  inline static Event<> OnRandomGenericColorInitialized;
  inline static Event<Match3BoardRenderer&> OnBoardStartedSetup;
  inline static Event<> OnDetermineBoardLinksAndNeighbors;
  inline static Event<Match3BoardRenderer&> OnBoardFinishedSetup;
  // Raised when the outline of the board changes.
  inline static Event<> OnBordersNeedRecalculation;
  static void LaunchEventBordersNeedRecalculation() { OnBordersNeedRecalculation(); }
  // Raised when the tiles have appeared.
  inline static Event<> OnAppearEffectsFinished;

  static inline BoardSpacing spacing;

  // ---- Set from the layout ----
  std::vector<Ref<SceneObject>> tileTemplates;
  std::vector<Ref<SceneObject>> pieceTemplates;
  Ref<SceneObject> boardBackgroundOverrided;
  bool isRandomColor = false;
  int maximumNumBoardColors = 7;
  int maxNumFreeFallBoardColors = 0;
  float maxTimeDelayedForTilesToAppear = 1;
  float horizontalTileDistance = 1.008f;
  float horizontalTileOffset = 0;
  float verticalTileDistance = 1.008f;
  float verticalTileOffset = 0;
  Ref<AbstractWinCondition> winConditions;
  Ref<AbstractLoseCondition> loseCondition;

  // Returns the builder of the board being played. If no level is being played, returns the one that last
  // built a board.
  static Match3BoardRenderer* Active();
  // The level number for looking up values in TweaksSystem, such as "Level12Moves". The game leaves it at 0,
  // for which there are no values.
  inline static int levelIdx = 0;

  void WhenCreated() override;

  // Makes this board's spacing the level's spacing.
  void InitializeBoardRenderer();
  // Builds the board. Called once.
  void InitComponent();

  BoardData& GetBoardData();
  vec3 PlaceOf(BoardCoord position) const;
  // Returns the name for an object at this position, such as "[3,5] NormalBoardPiece".
  static std::string NameAt(BoardCoord position, const std::string& name);

  // ---- Creating tiles ----
  // Returns the template for tiles of this type, or null.
  AbstractTile* TemplateOf(int tileType) const;
  // Creates a tile that is not on any piece yet.
  AbstractTile* SpawnSpecificTile(int tileType, int defaultColor, bool isBoardSetup = false);
  AbstractTile* SpawnSpecificTileAt(BoardCoord position, int tileType, int defaultColor,
                                    bool offBoardTile = false, bool isBoardSetup = false);
  void AttachTileToBoardAt(AbstractBoardPiece& piece, AbstractTile& tile, bool offBoardTile,
                           bool isBoardSetup, bool resetTilePosition);

  // ---- Creating pieces ----
  // Creates a piece from the template for this class and puts it into a cell.
  Match3BoardPiece* SpawnBoardPiece(BoardCoord position, std::type_index pieceType, bool autoDestroyOldRef);
  void SetupUpdateNewBoardPiece(Match3BoardPiece& piece, bool doRecursivity);

  // ---- Appear effects ----
  // While true, new tiles wait before they play their appear effect.
  bool HasToWaitToDoAppearEffect() const { return hasToWaitToDoAppearEffect; }
  void SetHasToWaitToDoAppearEffect(bool on);
  // The longest appear effect of any tile created so far, in seconds. Tile visuals increase this value, and
  // each board waits at least this long before OnAppearEffectsFinished.
  inline static float maxAppearTime = 0;

 private:
  void InitializeRandomGenericColors();
  void ListPieceTemplates();
  void LoadPieces();
  void DetermineBoardLinksAndNeighbors();
  void LayOutPieces();
  void InitBoardTiles();
  Routine FinishAppearEffects();

  static inline Ref<Match3BoardRenderer> lastBuilt;

  std::map<std::type_index, Ref<SceneObject>> piecesDictionary;
  // Maps each tile type to its template. The cache is rebuilt whenever the number of templates has changed.
  mutable std::unordered_map<int, AbstractTile*> templateOfType;
  mutable std::size_t knownTemplates = 0;
  bool hasToWaitToDoAppearEffect = true;
  Ref<BoardData> boardData;
};

}  // namespace qv
