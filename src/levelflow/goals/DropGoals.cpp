/*
 * Implements goals in which drop tiles have to be collected; the counting itself is inherited.
 * QVDropWinCondition marks the exits where drop tiles leave the board, and draws all marks again
 * whenever a recalculation is requested. DropWinCondition instead listens to the spawner and
 * reports the remaining number just before a tile is counted. Both share the check that the goal
 * lists nothing but drop tiles and that the board has a template for them.
 */
#include "levelflow/goals/DropGoals.h"

#include <algorithm>
#include <cmath>

#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/collecting/DropTile.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/spawning/BasicSpawnerController.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

constexpr const char* EXIT_GRAPHIC = "templates/Game/BoardElements/DropExitGraphic";
// A cell's edge is 0.5 from its centre, so 0.75 puts the mark a quarter of a cell beyond it.
constexpr float EXIT_DISTANCE = 0.75f;  // in cells from the centre of the piece

int DropType() { return TileTypeAsset::Get().GetTileByName("Drop"); }
int ScrapType() { return TileTypeAsset::Get().GetTileByName("Portion"); }

// Returns the template of the board's drop tiles, or null.
const AbstractTile* DropTemplateOf(const Match3BoardRenderer& board) {
  const AbstractTile* capsule = board.TemplateOf(DropType());
  return capsule ? capsule : board.TemplateOf(ScrapType());
}

// The row number grows downwards, so a piece is in the last row if there is none at row + 1.
bool IsInLastRow(const Match3BoardPiece& piece) {
  return !piece.GetBoardData()->Find(piece.BoardPosition() + BoardCoord{1, 0});
}

}  // namespace

std::string DropGoal::CheckErrors() const {
  const auto isDrop = [](const DestroyTilesPair& entry) {
    return entry.tileType == DropType() || entry.tileType == ScrapType();
  };
  // The test for an empty list is needed because all_of is true for an empty range.
  if (destroyTiles.empty() || !std::ranges::all_of(destroyTiles, isDrop))
    return "ERROR: Every tile must be a DropTile";
  const auto* board = Object().FindInParents<Match3BoardRenderer>();
  if (board && !DropTemplateOf(*board)) return "no drop tile ever appears on the board";
  return WinCollectTiles::CheckErrors();
}

// ---- QVDropWinCondition ----

void QVDropWinCondition::Describe(ClassDescription& is) {
  is.Extends<WinCollectTiles>();
  is.Named("QVDropWinCondition");
}

void QVDropWinCondition::InitComponent() {
  DropGoal::InitComponent();
  Match3Logic::OnShowBoard.Subscribe(&listening, [this](float, float) { Start(MarkExitsOnceStable()); });
  // Raises the drop tiles' own event instead of calling MarkExits, so that its other subscribers
  // are notified too. The subscription below then redraws the marks.
  Match3BoardRenderer::OnBordersNeedRecalculation.Subscribe(
      &listening, [] { DropTile::RaiseOnDropExitGraphicsNeedRecalculation(); });
  DropTile::OnDropExitGraphicsNeedRecalculation.Subscribe(&listening, [this] { MarkExits(); });
}

// Waits until at least one drop tile exists and the board has come to rest, and only then looks
// for exits.
Routine QVDropWinCondition::MarkExitsOnceStable() {
  const Ref<Match3Logic> engine = Match3Manager::Instance()->logic;
  while (DropTile::aliveDropTiles == 0 || !engine->IsBoardStable()) co_await NextFrame();
  MarkExits();
}

void QVDropWinCondition::MarkExits() {
  // Marks are created as children of their pieces and may have gone with them, so each reference
  // is checked. The exchange leaves the list empty for the new marks, even if the template is
  // missing.
  for (const Ref<SceneObject>& old : std::exchange(exitGraphics, {}))
    if (old) old->Destroy();
  const SceneObject* graphic = FindTemplate(EXIT_GRAPHIC);
  if (!graphic) return LogError("Template {} not found", EXIT_GRAPHIC);

  Match3BoardRenderer& board = *Object().FindInParents<Match3BoardRenderer>();
  const auto* drop = dynamic_cast<const DropTile*>(DropTemplateOf(board));
  for (AbstractBoardPiece* any : board.GetBoardData().GetAllPiecesInBoard()) {
    const auto* piece = dynamic_cast<Match3BoardPiece*>(any);
    // The drop tile itself decides where it is collected. If the template isn't a DropTile, the
    // last row counts as the exit.
    if (!piece || piece->IsEmpty() || !(drop ? drop->IsCollectedOn(*piece) : IsInLastRow(*piece))) continue;
    // Point the mark out of the board: in the direction of gravity if this leads out of the board, otherwise
    // down.
    const bool isDown = IsInLastRow(*piece) && piece->BottomLink();
    const vec3 way = isDown ? vec3(0, -Match3BoardRenderer::spacing.vertTileDistance, 0) : -piece->Upstream();
    SceneObject& mark = GetWorld().Instantiate(*graphic, &piece->Object());
    // If the exit is inside the board, put the mark on the edge between two cells.
    mark.Place().SetLocalPosition(way * (!isDown && piece->BottomLink() ? 0.5f : EXIT_DISTANCE));
    // The unrotated graphic points down: way (0, -1) gives atan2(0, 1) = 0 degrees, and way (1, 0)
    // gives atan2(1, 0) = 90 degrees, which is to the right.
    mark.Place().SetLocalAngles({0, 0, glm::degrees(std::atan2(way.x, -way.y))});
    exitGraphics.push_back(mark);
  }
}

// ---- DropWinCondition ----

void DropWinCondition::Describe(ClassDescription& is) {
  is.Extends<WinCollectTiles>();
  is.Named("DropWinCondition");
}

void DropWinCondition::InitComponent() {
  DropGoal::InitComponent();
  if (auto* spawner = GetWorld().Find<BasicSpawnerController>())
    spawner->OnTargetTileDestroyed.Subscribe(&listening,
                                             [this](int type) { HandleOnTargetTileDestroyed(type); });
}

// Called shortly before the tile is counted, so Pending() still includes it. OnUpdateGoalInfo receives this
// number, and OnGoalValueChanged the number without the tile.
void DropWinCondition::HandleOnTargetTileDestroyed(int tileType) {
  // Searches from the back, so if a type is listed twice, its last entry is used.
  const auto entry =
      std::ranges::find(destroyTiles.rbegin(), destroyTiles.rend(), tileType, &DestroyTilesPair::tileType);
  // Other tile types aren't part of this goal.
  if (entry == destroyTiles.rend()) return;
  // With 3 tiles pending, the text is "3" and OnGoalValueChanged receives 2.
  OnUpdateGoalInfo(*this, ToText(entry->Pending()), "-1", nullptr);
  OnGoalValueChanged(tileType, entry->Pending() - 1);
}

}  // namespace qv
