/*
 * Fills two class registries, one for components and one for finders of possible matches.
 * RegisterEngine is the single entry point: it first calls the registration functions for blockers
 * and collecting, then adds the classes listed here, and also lets cages and buried symbols add
 * themselves to layouts. The registries are reached through All(), so the function passes nothing
 * back to its caller. Classes are named as template arguments, so the headers that define them
 * have to be included here.
 */
#include "engine/RegisterEngine.h"

#include "engine/blockers/RegisterBlockers.h"
#include "engine/cages/PanelCreators.h"
#include "engine/collecting/RegisterCollecting.h"
#include "engine/floors/BurriedGlaivron.h"
#include "engine/floors/BurriedSymbolCreatorController.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/flow/BasicLevelLoader.h"
#include "engine/flow/LastMatchEffectController.h"
#include "engine/flow/Match3BoardAudioLibrary.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/gravity/GravityStepsController.h"
#include "engine/gravity/TileGravityController.h"
#include "engine/matching/NeighbourMatchesListener.h"
#include "engine/moves/HintsController.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/moves/PossibleShapeFinders.h"
#include "engine/moves/PossibleTriggerFinders.h"
#include "engine/pieces/EmptyTunnelBoardPiece.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/spawning/BasicSpawnerController.h"
#include "engine/spawning/ProbabilisticSpawnController.h"
#include "engine/spawning/SpawnerQueue.h"
#include "engine/spawning/SpecificTileInstantiatorController.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "engine/spawning/TileSpawnerController.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/targets/ManualTargetForMagnet.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterEngine() {
  // Blockers and collecting have registration functions of their own, so the list below does not
  // name classes such as MetalGemBlockerTile.
  RegisterBlockers();
  RegisterCollecting();
  ClassRegistry<Component>::All()
      .Add<Match3Manager>()
      .Add<Match3Logic>()
      .Add<BasicLevelLoader>()
      .Add<Match3Configuration>()
      .Add<Match3BoardAudioLibrary>()
      .Add<BoardAnimations>()
      .Add<NeighbourMatchesListener>()
      .Add<Match3TurnDirector>()
      .Add<GravityStepsController>()
      .Add<TileGravityController>()
      .Add<LayeredBoardPiece>()
      .Add<IlluminableBrivoBoardPiece>()
      .Add<BurriedSymbol>()
      .Add<BurriedGlaivron>()
      .Add<BurriedSymbolCreatorController>()
      .Add<EmptyTunnelBoardPiece>()
      .Add<ExpandableBoardPiece>()
      .Add<CagePanel>()
      .Add<IrregularCagePanel>()
      .Add<PanelCreatorController>()
      .Add<IrregularPanelCreatorController>()
      .Add<ManualTargetForMagnet>()
      .Add<TileSpawnerBehavior>()
      .Add<TileSpawnerController>()
      .Add<PossibleMatchesController>()
      .Add<HintsController>()
      .Add<BoardShuffleController>()
      .Add<ProbabilisticSpawnController>();
  // The template argument selects the registry. A finder has to be added under
  // AbstractPossibleMatchFinder, because the component registry is a separate one with a different
  // base class.
  ClassRegistry<AbstractPossibleMatchFinder>::All()
      .Add<PossibleLinearMatchesFinder>()
      .Add<PossibleSquareMatchesFinder>()
      .Add<PossibleHalfCrossMatchesFinder>()
      .Add<PossibleColorBombWithNormalMatchesFinder>()
      .Add<PossibleTriggerWithTriggerMatchesFinder>();
  // These two calls deal with layouts instead of naming classes. At this point the panel creators
  // and BurriedSymbolCreatorController are already in the component registry, so keep the calls
  // below the list that adds them.
  AddCagesToLayouts();
  BurriedSymbolCreatorController::AddToLayouts();

  // Not used by the game's content yet.
  ClassRegistry<Component>::All()
      .Add<LastMatchEffectController>()
      .Add<QVMatch3BoardAudioLibrary>()
      .Add<SpawnerQueue>()
      .Add<BasicSpawnerController>()
      .Add<SpecificTileInstantiatorController>();
}

}  // namespace qv
