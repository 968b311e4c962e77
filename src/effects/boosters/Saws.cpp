/*
 * Cuts lines through the board with an animated saw whose trigger volume reports the tiles it
 * enters. SawEffect filters these tiles, passes them to OnTileEnteredDirectionalSaw and supplies
 * the shared steps: find the aim, close the line, then place and activate the saw in BeginAt.
 * DirectionalSawDestroy makes one sweep and ends after a fixed time. CrossDirectionalSawDestroy
 * makes two sweeps in a coroutine, collects the cages entered during each one and hits them at its
 * end.
 */
#include "effects/boosters/Saws.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "effects/base/TilesTriggerListener.h"
#include "engine/cages/CagePanel.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/DirectionalDestroyTile.h"
#include "tiles/TileKind.h"

namespace qv {

void SawEffect::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect>();
  is.Field("sawObject", &SawEffect::sawObject);
  is.Field("triggerListener", &SawEffect::triggerListener);
  is.Field("animDuration", &SawEffect::animDuration);
}

void SawEffect::WhenCreated() {
  QVDestroyEffect::WhenCreated();
  triggerListener->OnTileEntered = [this](AbstractTile& tile) {
    if (IsInReach(tile) && tile.Can(TileAbility::BE_DESTROYED) && tile.CanBeTarget())
      OnTileEnteredDirectionalSaw(tile);
  };
}

vec3 SawEffect::AimOf(const AbstractTile& tile) {
  return dynamic_cast<const AuxiliarTile*>(&tile) ? tile.Place().Position() : CellOf(tile);
}

std::vector<Ref<Match3BoardPiece>> SawEffect::PiecesOn(Line line, vec3 through) {
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  std::vector<Ref<Match3BoardPiece>> pieces;
  for (AbstractBoardPiece* piece : ActiveBoardData()->GetAllPiecesInBoard()) {
    // A cell is on the line if it is less than half a tile distance away from it. With rows 1 unit
    // apart, a cell 0.4 off counts and one 0.6 off does not.
    const vec3 off = glm::abs(piece->Place().Position() - through);
    const bool isOnLine =
        line == ROW ? off.y < spacing.HalfVertTileDistance() : off.x < spacing.HalfHorizTileDistance();
    if (auto* cell = dynamic_cast<Match3BoardPiece*>(piece); cell && isOnLine) pieces.push_back(cell);
  }
  return pieces;
}

void SawEffect::CloseLine(Line line, vec3 through) {
  for (const Ref<Match3BoardPiece>& piece : PiecesOn(line, through)) freeze.Close(*piece);
}

void SawEffect::BeginAt(vec3 place, float angle) {
  // EachLateFrame clamps the blade to these bounds, so they must be set before the saw is
  // activated below.
  visibleCells = FindVisibleCells();
  StandAt(place);
  Place().SetLocalAngles({angle, 0, 0});
  if (auto* lineTile = dynamic_cast<DirectionalDestroyTile*>(ownerTile.Get()))
    lineTile->dontLaunchEffect = true;
  sawObject->SetActive(true);
}

// Keeps the blade within the visible cells. Its animation is made for the longest line; on a shorter one, the
// blade could hit a character beside the board.
void SawEffect::EachLateFrame() {
  constexpr float PAST_THE_LAST_CELL = 0.7f;
  if (!sawObject->IsActive()) return;
  Transform& blade = triggerListener->Place();
  // With visible cells from -4 to 4 on an axis, the blade stays between -4.7 and 4.7. Its depth is
  // kept.
  const vec2 place = glm::clamp(vec2(blade.Position()), visibleCells.least - PAST_THE_LAST_CELL,
                                visibleCells.most + PAST_THE_LAST_CELL);
  blade.SetPosition({place, blade.Position().z});
}

// ---- Along a row ----

void DirectionalSawDestroy::Describe(ClassDescription& is) {
  is.Extends<SawEffect>();
  is.Named("DirectionalSawDestroy");
}

void DirectionalSawDestroy::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) {
  if (!owner) {
    LogError("[DirectionalSawDestroy] missing target tile");
    CancelDestroyEffect();
    return Finish();
  }
  const vec3 aim = AimOf(*owner);
  SetOwner(*owner, aim);
  row = owner->Position().row;
  column = owner->Position().col;
  freeze.Lock(*owner, {TileAbility::FALL});
  CloseLine(ROW, aim);
  BeginAt({FindVisibleCells().least.x, aim.y, aim.z}, parameters.angle);
  Start(StopEffect(animDuration));
}

void DirectionalSawDestroy::OnTileEnteredDirectionalSaw(AbstractTile& tile) {
  // Must come before DestroyTile, so that a power tile set off by the saw already has this
  // effect's colour.
  if (auto* powerTile = dynamic_cast<TriggerTile*>(&tile)) powerTile->destroyColor = destroyColor;
  auto* lineTile = dynamic_cast<DirectionalDestroyTile*>(&tile);
  if (!lineTile || lineTile->IsDestroying()) return DestroyTile(tile);
  // A vertical tile is compared by column, other line tiles by row. If the owner is at row 3,
  // column 5, a horizontal tile in row 3 is silenced, while a vertical one in column 2 can still
  // fire.
  if (tile.tileType == TileKind::VERTICAL ? tile.Position().col == column : tile.Position().row == row)
    lineTile->dontLaunchEffect = true;
  // A tapped tile that clears a column still launches its effect.
  const bool shoots =
      !lineTile->dontLaunchEffect || (ownerTile == &tile && tile.tileType == TileKind::VERTICAL);
  DestroyTile(tile, shoots);
}

Routine DirectionalSawDestroy::StopEffect(float stopTime) {
  co_await Seconds(stopTime);
  // The volume does not detect a cage's auxiliary tile, so hit a tapped cage here.
  if (auto* handle = dynamic_cast<AuxiliarTile*>(ownerTile.Get())) DestroyTile(*handle);
  FinishBooster();
}

// ---- Along a row and a column ----

void CrossDirectionalSawDestroy::Describe(ClassDescription& is) {
  is.Extends<SawEffect>();
  is.Named("CrossDirectionalSawDestroy");
}

void CrossDirectionalSawDestroy::WhenCreated() {
  SawEffect::WhenCreated();
  triggerListener->OnCagePanelEntered = [this](CagePanel& panel) { OnCagePanelEnteredDirectionalSaw(panel); };
  NotifyDetectors(*triggerListener);
  triggerListener->OnDetectorEnter.Subscribe(this, [this](DestroyEffectDetector&) { hasHit = true; });
}

void CrossDirectionalSawDestroy::InitAndLaunchEffect(AbstractTile* owner,
                                                     const EffectParameters& parameters) {
  if (!owner && !parameters.tappedPiece) {
    LogError("[CrossDirectionalSawDestroy] missing target cell");
    CancelDestroyEffect();
    return Finish();
  }
  aim = owner ? AimOf(*owner) : parameters.tappedPiece->Place().Position();
  if (owner) SetOwner(*owner, aim);
  const auto [least, most] = FindVisibleCells();
  // Each sweep is centred on the visible board along its own axis. For cells from (-3, -4) to (3,
  // 2) and an aim of (1, 1), the middle is (0, -1): the saw stands at (0, 1) for the row and at
  // (1, -1) for the column.
  const vec2 middle = (least + most) / 2.0f;
  changeToVerticalPos = {aim.x, middle.y, aim.z};
  CloseLine(ROW, aim);
  CloseLine(COLUMN, aim);
  BeginAt({middle.x, aim.y, aim.z}, parameters.angle);
  Start(LogicChain());
}

Routine CrossDirectionalSawDestroy::LogicChain() {
  co_await Sweep(ROW);
  PrepareSecondSaw();
  co_await Sweep(COLUMN);
  FinishBooster();
}

// The blade's volume destroys the tiles that it touches. This coroutine hits the cells without a tile as the
// blade passes them.
Routine CrossDirectionalSawDestroy::Sweep(Line line) {
  std::vector<Ref<Match3BoardPiece>> ahead = PiecesOn(line, aim);
  std::erase_if(ahead,
                [](const Ref<Match3BoardPiece>& piece) { return piece->Tile() || piece->IsBlocked(); });
  const int axis = line == ROW ? 0 : 1;
  for (float passed = 0; passed < animDuration; passed += Object().FrameTime()) {
    co_await NextFrame();
    std::erase_if(ahead, [&](const Ref<Match3BoardPiece>& piece) {
      // The predicate also does the hitting. A cell stays listed while it is ahead of the blade;
      // once passed, it is hit if it still has no tile, and dropped either way, so it is hit at
      // most once per sweep. This relies on the blade moving towards higher coordinates: at 1.2 it
      // has passed a cell at 1.0 but not one at 2.0.
      if (piece && piece->Place().Position()[axis] > triggerListener->Place().Position()[axis]) return false;
      if (piece && !piece->Tile()) HitPiece(*piece);
      return true;
    });
  }
  ++sawsLaunchedCounter;
  HitPanelIfThereIsPanel();
}

void CrossDirectionalSawDestroy::PrepareSecondSaw() {
  // Switching the saw off and on again restarts its animation; the quarter turn in between makes
  // the same movement run along the column.
  sawObject->SetActive(false);
  Place().SetPosition(changeToVerticalPos);
  sawObject->Place().SetLocalAngles({0, 0, 90});
  sawObject->SetActive(true);
}

void CrossDirectionalSawDestroy::OnCagePanelEnteredDirectionalSaw(CagePanel& panel) {
  if (std::ranges::count(panelsHit, Ref<CagePanel>(panel)) == 0) panelsHit.push_back(panel);
}

void CrossDirectionalSawDestroy::HitPanelIfThereIsPanel() {
  // Takes the list and leaves it empty, so that the second sweep can hit the same cages again.
  std::vector<Ref<CagePanel>> reached = std::exchange(panelsHit, {});
  std::erase_if(reached, [](const Ref<CagePanel>& cage) { return !cage || cage->IsDead(); });
  for (const Ref<CagePanel>& cage : reached) {
    // A cage is spared if a cage on a higher layer covers it and was reached in the same sweep. Of
    // two stacked cages on layers 1 and 2, only the one on layer 2 is hit.
    const bool isShielded = std::ranges::any_of(reached, [&](const Ref<CagePanel>& top) {
      return top->Layer() > cage->Layer() && CagePanel::IsPanelCoveredByPanel(*cage, *top);
    });
    if (!isShielded) HitCage(*cage);
  }
  if (auto* handle = dynamic_cast<AuxiliarTile*>(ownerTile.Get()); handle && handle->irregularPanel)
    HitCage(*handle->irregularPanel);
}

void CrossDirectionalSawDestroy::HitCage(IHitThroughTile& cage) {
  // Read the lives before the hit, which may take the last one.
  hasHit |= cage.GetLivesLeft() > 0;
  cage.HitCagePanel();
}

}  // namespace qv
