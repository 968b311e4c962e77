#include "RegisterGame.h"

#include "board/RegisterBoard.h"
#include "data/RegisterData.h"
#include "engine/RegisterEngine.h"
#include "platform/describe/RegisterPlatform.h"
#include "tiles/RegisterTiles.h"

namespace qv {

void RegisterGame() {
  RegisterPlatform();
  RegisterData();
  RegisterBoard();
  RegisterTiles();
  RegisterEngine();
}

}  // namespace qv
