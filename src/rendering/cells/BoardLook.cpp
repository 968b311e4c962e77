/*
 * Loading a board replaces the background of its cells with the template named in its level
 * record. Activating a board looks up the template by the same path and gives it the colour from
 * the record. The colour has to wait for activation because it affects all boards at once.
 */
#include "rendering/cells/BoardLook.h"

#include "board/Board.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "levelflow/loading/QVLevelLoader.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

namespace {

std::string PathOf(const levels::BoardData& record) {
  return "templates/Game/Puzzles/Backgrounds/" + record.boardBackground;
}

}  // namespace

void BoardLook::Describe(ClassDescription& is) { is.Named("BoardLook"); }

void BoardLook::WhenCreated() {
  QVLevelLoader::OnBoardLoaded.Subscribe(this, [](Board& board, const levels::BoardData& record) {
    SceneObject* ground = FindTemplate(PathOf(record));
    if (ground)
      board.OverrideBoardPieceBackgrounds(ground);
    else
      LogWarning("Unable to find BoardBackground resource [{0}]", PathOf(record));
  });
  // All boards share the material, so use the colour of the active board.
  AbstractMatch3Loader::OnActiveBoardChange.Subscribe(this, &BoardLook::ColorBoard);
}

void BoardLook::ColorBoard(Board& board) {
  const Level* level = BlackBoard::ChosenLevel();
  const auto place = static_cast<std::size_t>(board.levelPosition);
  // A negative position becomes a huge unsigned number, so this check rejects it too.
  if (!level || place >= level->puzzle.size()) return;
  const levels::BoardData& record = level->puzzle[place];
  // A BackgroundBoardPieceRenderer passes the colour on to its shared material, so colouring the
  // template also reaches existing cells that use it.
  if (auto* ground = FindTemplate<BoardPieceRenderer>(PathOf(record)))
    ground->SetColor(DataConf::active.progression.GetColorBackground(record.boardColor));
}

}  // namespace qv
