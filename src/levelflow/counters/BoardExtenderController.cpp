/*
 * Turns the collection of one kind of tile into new board space. A layout supplies the tile pair,
 * InitComponent marks the expandable cells empty and starts the counter, and arriving tiles raise
 * tilePair.current until nothing is pending. AwakeIfComplete then starts AwakeAll, which closes
 * the counter, activates the cells and asks the match logic for a stable board. Arrivals and
 * SetCurrentDestroyTiles share this last step, and isComplete lets it run only once.
 */
#include "levelflow/counters/BoardExtenderController.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "board/layout/LayoutControllers.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/counters/UICounterPanelConfigurator.h"
#include "platform/describe/Describe.h"

namespace qv {

void BoardExtenderController::Describe(ClassDescription& is) {
  is.Named("BoardExtenderController");
  is.Field("tilePair", &BoardExtenderController::tilePair);
  is.Field("delayToExpand", &BoardExtenderController::delayToExpand);
  is.Field("expandAudioEvent", &BoardExtenderController::expandAudioEvent);
  is.Field("uICounterPanelConfigurator", &BoardExtenderController::uICounterPanelConfigurator,
           ClassDescription::FROM_OBJECT);
}

void BoardExtenderController::AddToLayouts() {
  layout::LayoutControllers::All().Add<BoardExtenderController>(
      layout::ControllerInfo::BOARD_EXTENDER_TOKEN,
      [](BoardExtenderController& extender, const layout::ControllerInfo& info,
         const layout::LayoutBoard& board) {
        const DestroyTilesPair& wanted = info.TilesToExpand;
        // Colours count from 1 up to MaxBoardColors. With a maximum of 4, colour 5 is refused,
        // while a pair that isn't chosen by colour skips this test.
        const bool appears =
            !wanted.isByColor || (wanted.tileColor >= 1 && wanted.tileColor <= board.info.MaxBoardColors);
        if (wanted.number < 1 || !appears) board.Refuse("the tiles that extend the board never appear");
        extender.tilePair = wanted;
      });
}

void BoardExtenderController::InitComponent() {
  // Needs a BoardData above this object, because the result of the search is used without a check.
  for (AbstractBoardPiece* piece : Object().FindInParents<BoardData>()->GetAllPiecesInBoard())
    if (auto* asleep = dynamic_cast<ExpandableBoardPiece*>(piece)) {
      asleep->SetIsEmpty(true);
      expandablePieces.push_back(asleep);
    }
  // Reset before the pair is handed to the configurator, so that counting starts from zero
  // whatever the layout supplied.
  tilePair.current = 0;
  uICounterPanelConfigurator->CountTiles(tilePair);

  // Show the counter while the board is visible.
  Match3Logic::OnShowBoard.Subscribe(&WhileActive(),
                                     [this](float, float) { uICounterPanelConfigurator->InitComponent(); });
  Match3Logic::OnHideBoard.Subscribe(&WhileActive(), [this](float, float) { FinishCounter(); });
  SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(
      &WhileActive(), [this](SendSpecificTileToUI& sender, AbstractTile& tile) {
        // The event is shared by all senders, so only arrivals from this counter's own panel may
        // count.
        const UICounterPanel* panel = uICounterPanelConfigurator->Panel();
        if (!panel || panel->GetSendSpecificTileToUI() != &sender) return;
        // Adds the tile's value, not 1, so the count can jump past the target. That is why
        // completion is tested with <= 0.
        tilePair.current += tile.tileValue;
        AwakeIfComplete();
      });
}

void BoardExtenderController::SetCurrentDestroyTiles(int tileNumber) {
  // A number equal to the target is accepted and completes the counter at once.
  if (!uICounterPanelConfigurator->Panel() || tileNumber > tilePair.number) return;
  tilePair.current = tileNumber;
  uICounterPanelConfigurator->SetCurrentDestroyTiles(tileNumber);
  AwakeIfComplete();
}

void BoardExtenderController::AwakeIfComplete() {
  // The flag is set only when nothing is pending, because && skips the exchange otherwise. Later
  // arrivals find it true and don't start a second routine.
  if (tilePair.Pending() <= 0 && !std::exchange(isComplete, true)) Start(AwakeAll());
}

void BoardExtenderController::FinishCounter() const {
  if (UICounterPanel* panel = uICounterPanelConfigurator->Panel()) panel->FinishPanelUI();
}

Routine BoardExtenderController::AwakeAll() {
  // Lives as long as the routine, so reshuffling is held back during both waits as well.
  Hold noReshuffle(LevelHolds::reshuffle, this);
  OnPreAwakeAllExpandableBoardPieces(expandablePieces);
  AudioEventsBroadcaster::SendAudioEvent(expandAudioEvent);
  co_await EndOfFrame();  // wait until the counter has counted the last tile
  FinishCounter();
  co_await Seconds(delayToExpand);

  // Pieces may have been destroyed during the waits, and the loops below use each reference
  // without a check.
  std::erase_if(expandablePieces, [](const Ref<ExpandableBoardPiece>& piece) { return !piece; });
  for (const Ref<ExpandableBoardPiece>& piece : expandablePieces) {
    piece->AwakeBoardPiece();
    piece->SetIsEmpty(false);
  }
  // A separate loop, so that every piece is awake and no longer empty before the first one is set
  // up for drawing.
  for (const Ref<ExpandableBoardPiece>& piece : expandablePieces)
    piece->BoardRenderer()->SetupUpdateNewBoardPiece(*piece, true);
  OnAwakeAllExpandableBoardPieces(expandablePieces);
  Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
  Match3Manager::Instance()->logic->AskForStableBoard();
}

}  // namespace qv
