/*
 * Collects the boards among the direct children of a MultiBoardLevel, taken from the scene or else
 * instantiated from the example template.
 */
#include "engine/flow/BasicLevelLoader.h"

#include "board/Board.h"
#include "board/layout/MultiBoardLevel.h"
#include "engine/flow/Match3Manager.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void BasicLevelLoader::Describe(ClassDescription& is) { is.Named("BasicLevelLoader"); }

Routine BasicLevelLoader::LoadLevel() {
  co_await NextFrame();
  const auto* level = GetWorld().Find<MultiBoardLevel>();
  const auto* example = level ? nullptr : FindTemplate<MultiBoardLevel>("templates/Level/Level_example");
  if (example)
    level = &GetWorld().Instantiate(*example, Match3Manager::Instance()->boardVisualContainer.Get());
  // No board is added here, so LoadLevelFromBlackboard records an error.
  if (!level) co_return;
  for (SceneObject* child : level->Object().Children())
    if (auto* board = child->Find<Board>()) {
      // The size before adding is the board's index in Boards(), counted from 0.
      // Match3Logic::BoardWon relies on this to recognise the last board.
      board->levelPosition = static_cast<int>(Boards().size());
      AddBoard(*board);
    }
  if (!Boards().empty()) Boards().front()->Place().SetLocalPosition({0, 0, 0});
}

}  // namespace qv
