/*
 * Copies the layout's entry cells, exit cells and direction into the controller, adding to what
 * the lists already hold, so that InitComponent can pass them on in its event.
 */
#include "characters/creatures/worm/TunnelThroughConfiguratorController.h"

#include "platform/describe/Describe.h"

namespace qv {

void TunnelThroughConfiguratorController::Describe(ClassDescription& is) {
  is.Named("TunnelThroughConfiguratorController");
}

void TunnelThroughConfiguratorController::TakeFromLayout(const layout::ControllerInfo& info) {
  for (const layout::CellPos& cell : info.Entries) entryBoardPieces.push_back({cell.Row, cell.Col});
  for (const layout::CellPos& cell : info.Exits) exitBoardPieces.push_back({cell.Row, cell.Col});
  direction = info.Direction;
}

}  // namespace qv
