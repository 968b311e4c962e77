/*
 * Enters the component classes of the level flow in ClassRegistry<Component> and connects the
 * parts that need more than an entry there. A single function does this in one pass: a long chain
 * of Add calls, then the crystal actions, the goal summary for BlackBoard and the layout
 * additions, and last a short chain for components that content doesn't use yet. Classes are named
 * as template arguments, so their headers have to be included here.
 */
#include "levelflow/RegisterLevelFlow.h"

#include "levelflow/LevelRecords.h"
#include "levelflow/PlayerLevelServices.h"
#include "levelflow/QVGame.h"
#include "levelflow/boosters/ButtonGraphicSwaper.h"
#include "levelflow/boosters/PowerUpEffect.h"
#include "levelflow/boosters/PowerUpPopUpController.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "levelflow/counters/CageCounter.h"
#include "levelflow/counters/CounterPanelHost.h"
#include "levelflow/counters/FakeTile.h"
#include "levelflow/counters/OverInterface.h"
#include "levelflow/counters/SendObjectToUI.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/DropGoals.h"
#include "levelflow/goals/LevelCompletedTextController.h"
#include "levelflow/goals/LoseMoves.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/SequenceWinCondition.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinDestroyTiles.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/input/QVFastForward.h"
#include "levelflow/input/QVTileSwitchInput.h"
#include "levelflow/loading/LevelGoals.h"
#include "levelflow/loading/QVLevelLoader.h"
#include "levelflow/megaboard/StepsMegaBoardLevel.h"
#include "levelflow/missions/MissionSpawnerController.h"
#include "levelflow/missions/MissionTile.h"
#include "levelflow/missions/MissionTileIndicator.h"
#include "levelflow/pipes/PipeCounterController.h"
#include "levelflow/pipes/PipeEffect.h"
#include "levelflow/pipes/PipeTile.h"
#include "levelflow/score/ScoreSystem.h"
#include "levelflow/shrinking/WallPressBoardController.h"
#include "levelflow/targets/AISearchController.h"
#include "levelflow/targets/strategies/CrystalActions.h"
#include "levelflow/versus/BattleBoardPiece.h"
#include "levelflow/versus/BattleMatcherController.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

// Has to run before content that uses these components is loaded.
void RegisterLevelFlow() {
  // Only concrete classes can be created from content, so PowerUpEffect and PowerUpMoreMoves are
  // listed but their abstract base AbstractPowerUpAction isn't. PowerUpMoreMoves has no include of
  // its own: its definition arrives through PowerUpEffect.h, so removing that include would break
  // both entries.
  ClassRegistry<Component>::All()
      .Add<QVGame>()
      .Add<PlayerLevelServices>()
      .Add<GameFlowLogic>()
      .Add<QVLevelLoader>()
      .Add<QVFastForward>()
      .Add<QVTileSwitchInput>()
      .Add<PowerUpEffect>()
      .Add<PowerUpMoreMoves>()
      .Add<ButtonGraphicSwaper>()
      .Add<PowerUpPopUpController>()
      .Add<ScoreSystem>()
      .Add<QVScoreSystem>()
      .Add<LevelCompletedTextController>()
      .Add<AISearchController>()
      .Add<LoseMoves>()
      .Add<MultipleWinConditions>()
      .Add<QVMultipleWinCondition>()
      .Add<WinScore>()
      .Add<QVWinScore>()
      .Add<WinIlluminablesOn>()
      .Add<WinFindSymbols>()
      .Add<QVBattleModeWinCondition>()
      .Add<BattleBoardPiece>()
      .Add<BattleMatcherController>()
      .Add<WallPressBoardController>()
      .Add<StepsMegaBoardLevel>()
      .Add<FakeTile>()
      .Add<OverInterface>()
      .Add<SendObjectToUI>()
      .Add<SendParticleToUI>()
      .Add<SendSpecificTileToUI>()
      .Add<SendSpecificTileToUISound>()
      .Add<UICounterPanel>()
      .Add<UICounterPanelConfigurator>()
      .Add<CounterPanelHost>()
      .Add<CageCounter>()
      .Add<BoardExtenderController>()
      .Add<PipeTile>()
      .Add<PipeEffect>()
      .Add<PipeCounterController>()
      .Add<WinCollectTiles>()
      .Add<WinCollectTilesSequential>()
      .Add<QVDropWinCondition>()
      .Add<MissionTile>()
      .Add<MissionSpawnerController>()
      .Add<MissionTileIndicator>()
      .Add<MissionTileIndicatorAnimator>()
      .Add<WinDestroyTiles>();
  // Crystal actions are registered by a function of their own, so a new one doesn't belong in the
  // chain above.
  RegisterCrystalActions();
  // Stores GetLevelGoals without calling it. This is an assignment and not a subscription, so it
  // replaces a function that was set before.
  BlackBoard::SummarizeLevel = GetLevelGoals;
  // This class and the next three are also in the chain above. They need both steps: the Add entry
  // and the call to AddToLayouts.
  BoardExtenderController::AddToLayouts();
  BattleMatcherController::AddToLayouts();
  WallPressBoardController::AddToLayouts();
  StepsMegaBoardLevel::AddToLayouts();

  // No content uses these components yet. Creatures and screens already support the goals.
  ClassRegistry<Component>::All()
      .Add<LevelProperties>()
      .Add<DropWinCondition>()
      .Add<SequenceWinCondition>()
      .Add<WinDestroyThisOrThat>();
}

}  // namespace qv
