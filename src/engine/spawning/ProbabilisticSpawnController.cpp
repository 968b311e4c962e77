/*
 * Draws a colour index by weighted chance, where the weight of a colour falls with its share of
 * the ordinary tiles on the active board. The setup events switch between equal and adjusted
 * weights, and a routine that runs during the free fall raises the number of colours step by step.
 * The weights are worked out from the board again for each draw, so nothing needs updating when
 * tiles come and go.
 */
#include "engine/spawning/ProbabilisticSpawnController.h"

#include <algorithm>
#include <numeric>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "board/spawning/TileSpawnRule.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

constexpr int ALL_COLORS = static_cast<int>(GenericColorType::Count);

int OwnColorsOf(const Match3BoardRenderer& board) {
  return std::clamp(board.maximumNumBoardColors, 0, ALL_COLORS);
}

}  // namespace

void ProbabilisticSpawnController::Describe(ClassDescription& is) {
  is.Named("ProbabilisticSpawnController");
  is.Field("timeToAddNewColorOnFreeFall", &ProbabilisticSpawnController::timeToAddNewColorOnFreeFall);
}

void ProbabilisticSpawnController::InitComponent() {
  Match3BoardRenderer::OnBoardStartedSetup.Subscribe(this, [this](auto&) { isBoardSetUp = false; });
  Match3BoardRenderer::OnBoardFinishedSetup.Subscribe(this, [this](auto&) { isBoardSetUp = true; });
  Match3Logic::OnFreeFall.Subscribe(this, &ProbabilisticSpawnController::HandleOnFreeFall);
  Match3Logic::OnFreeFallFinished.Subscribe(this, &ProbabilisticSpawnController::HandleOnFreeFallFinished);
}

// ---- Choosing a colour ----

int ProbabilisticSpawnController::GetRandomTileColor() {
  // Lays the weights end to end and finds the one in which the drawn number falls. With weights
  // 0.5, 0.75 and 0.75, the sum is 2. A draw of 0.9 is beyond slot 0, leaves 0.4 and so returns 1.
  const std::vector<float> weights = Weights();
  float drawn = GetWorld().random.Value() * std::accumulate(weights.begin(), weights.end(), 0.0f);
  for (std::size_t slot = 0; slot < weights.size(); ++slot) {
    if (drawn < weights[slot]) return static_cast<int>(slot);
    drawn -= weights[slot];
  }
  // Reached if there are no weights because no board is active, if they add up to 0 because the
  // only colour covers all tiles, or if rounding leaves a remainder after the last slot.
  return 0;
}

int ProbabilisticSpawnController::MaxFreeFallColors() const {
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (!board) return 0;
  const int own = OwnColorsOf(*board);
  // With 4 own colours and a maximum of 6, one added colour gives 5, and three give 6 rather than
  // 7, as long as ALL_COLORS is at least 6. A configured maximum below the board's own number is
  // raised to that number, so the free fall cannot take colours away.
  return std::min(own + currentFreeFallColors, std::clamp(board->maxNumFreeFallBoardColors, own, ALL_COLORS));
}

std::vector<float> ProbabilisticSpawnController::Weights() const {
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (!board) return {};
  const int own = OwnColorsOf(*board);
  std::vector<float> weights(static_cast<std::size_t>(MaxFreeFallColors()), 1);
  if (!isBoardSetUp) return weights;

  const auto tiles = NormalTiles();
  // With 4 tiles, 2 of them in the first colour, that colour gets 1 - 2/4 = 0.5. Colours added by
  // the free fall lie beyond `own` and keep the full weight of 1. The test for an empty list
  // prevents a division by zero.
  for (std::size_t slot = 0; slot < static_cast<std::size_t>(own) && !tiles.empty(); ++slot) {
    const auto count = std::ranges::count(tiles, RuleEntry::genericColors.at(slot), &AbstractTile::tileColor);
    weights[slot] -= static_cast<float>(count) / static_cast<float>(tiles.size());
  }
  return weights;
}

int ProbabilisticSpawnController::NumTilesOfColor(int color) const {
  return static_cast<int>(std::ranges::count(NormalTiles(), color, &AbstractTile::tileColor));
}

std::vector<AbstractTile*> ProbabilisticSpawnController::NormalTiles() const {
  Match3BoardRenderer* board = Match3BoardRenderer::Active();
  return board ? board->GetBoardData().GetAllTilesOfTypeInBoard(TileKind::NORMAL)
               : std::vector<AbstractTile*>();
}

// ---- The free fall ----

void ProbabilisticSpawnController::HandleOnFreeFall() { freeFall = Start(AddColorsOnFreeFall()); }

void ProbabilisticSpawnController::HandleOnFreeFallFinished() {
  // The routine loops without end, so it has to be stopped here. The reset lets the next free fall
  // start from the board's own colours.
  freeFall.Stop();
  currentFreeFallColors = 0;
}

Routine ProbabilisticSpawnController::AddColorsOnFreeFall() {
  for (;;) {
    co_await Seconds(timeToAddNewColorOnFreeFall);
    ++currentFreeFallColors;
  }
}

}  // namespace qv
