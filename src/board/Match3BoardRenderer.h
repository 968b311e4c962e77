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

// The distances between the cells of the level's boards; the first board sets them for all.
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

// Builds a board: takes the pieces below the board's object into the grid, links them, lays them out and
// gives each its first tile. During play every new tile is made here. It draws nothing, in spite of its name.
class Match3BoardRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events, in the order in which they come for each board ----
  inline static Event<> OnRandomGenericColorInitialized;
  inline static Event<Match3BoardRenderer&> OnBoardStartedSetup;
  inline static Event<> OnDetermineBoardLinksAndNeighbors;
  inline static Event<Match3BoardRenderer&> OnBoardFinishedSetup;
  // The outline of the board has changed.
  inline static Event<> OnBordersNeedRecalculation;
  static void LaunchEventBordersNeedRecalculation() { OnBordersNeedRecalculation(); }
  // The tiles have appeared.
  inline static Event<> OnAppearEffectsFinished;

  static inline BoardSpacing spacing;

  // ---- Filled from the layout ----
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

  // The builder of the board that is played; where nobody plays, that of the board built last.
  static Match3BoardRenderer* Active();
  // The number under which the table of tweaks knows the level. It has nothing for 0.
  inline static int levelIdx = 0;

  void WhenCreated() override;

  // Makes this board's distances those of the level.
  void InitializeBoardRenderer();
  // Builds the board; called once.
  void InitComponent();

  BoardData& GetBoardData();
  vec3 PlaceOf(BoardCoord position) const;
  // What an object at this place is called, such as "[3,5] NormalBoardPiece".
  static std::string NameAt(BoardCoord position, const std::string& name);

  // ---- Making tiles ----
  // The template that new tiles of this type are made from, or null.
  AbstractTile* TemplateOf(int tileType) const;
  // A new tile that stands on no piece yet.
  AbstractTile* SpawnSpecificTile(int tileType, int defaultColor, bool isBoardSetup = false);
  AbstractTile* SpawnSpecificTileAt(BoardCoord position, int tileType, int defaultColor,
                                    bool offBoardTile = false, bool isBoardSetup = false);
  void AttachTileToBoardAt(AbstractBoardPiece& piece, AbstractTile& tile, bool offBoardTile,
                           bool isBoardSetup, bool resetTilePosition);

  // ---- Making pieces ----
  // Puts a new piece of the kind that this template has into a cell.
  Match3BoardPiece* SpawnBoardPiece(BoardCoord position, std::type_index pieceType, bool autoDestroyOldRef);
  void SetupUpdateNewBoardPiece(Match3BoardPiece& piece, bool doRecursivity);

  // ---- The tiles' appearance ----
  // While true, the drawings of new tiles wait before they appear.
  bool HasToWaitToDoAppearEffect() const { return hasToWaitToDoAppearEffect; }
  void SetHasToWaitToDoAppearEffect(bool on);
  // The longest time that any drawing of a tile takes to appear, of all that were ever made; they raise it.
  // Each board waits for so long.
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
  // The template of each tile type, and for how many templates that was worked out.
  mutable std::unordered_map<int, AbstractTile*> templateOfType;
  mutable std::size_t knownTemplates = 0;
  bool hasToWaitToDoAppearEffect = true;
  Ref<BoardData> boardData;
};

}  // namespace qv
