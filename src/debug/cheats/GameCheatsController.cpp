/*
 * Lets a tester end a level or replace tapped tiles. The panel's buttons store a tile type and a
 * color in members, and a later tap reads them to spawn the replacement. Taps arrive from both the
 * input manager and the tile event, and both lead to OnTileTapped. The subscriptions are made once
 * in WhenStarted and outlast disabling, so the handlers test IsEnabled themselves.
 */
#include "debug/cheats/GameCheatsController.h"

#include <set>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "board/spawning/TileSpawnRule.h"
#include "data/catalogues/ColorsAsset.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/HintsController.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"
#include "platform/panels/Panels.h"
#include "platform/screen/Screen.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

namespace {

constexpr int TIME_BOMB_KIND = 6;  // not offered, because only a bomb can create it
constexpr int SCORE_OF_WIN = 999999;
constexpr int SCORE_OF_LOSS = 1000;

// Draws one button in a row of options. Pressing it sets `chosen` to its value.
void Choice(Panels& panels, const std::string& label, int value, int& chosen) {
  if (panels.Button(GameCheatsController::GetStringSelected(chosen == value) + label)) chosen = value;
  panels.Beside();
}

}  // namespace

void GameCheatsController::Describe(ClassDescription& is) {
  is.Named("GameCheatsController");
  is.Field("stopHintsOnCreation", &GameCheatsController::stopHintsOnCreation);
}

void GameCheatsController::WhenStarted() {
  TobrinInputManager::Instance()->Tap.Subscribe(this, [this](const FingerRecord& finger) {
    try {
      // A tap may start on no object, or on one without a tile; both give null and are ignored.
      if (auto* tile = finger->startObject ? finger->startObject->Find<AbstractTile>() : nullptr)
        OnTileTapped(*tile);
    } catch (const std::exception& error) {
      LogError("Fallo GameCheat:{}", error.what());
    }
  });
  AbstractTile::OnTileTap.Subscribe(this, &GameCheatsController::OnTileTapped);
  Panels::Current().onDraw.Subscribe(this, &GameCheatsController::Draw);
  // Comes after the subscriptions, so that they already exist when the cheat panel enables the
  // component.
  SetEnabled(false);
}

void GameCheatsController::OnTileTapped(AbstractTile& tile) {
  if (!IsEnabled() || selectedTile < 0) return;
  Match3Manager& engine = *Match3Manager::Instance();
  if (stopHintsOnCreation) engine.hintsController->StopHintTiles();
  // The same tap may be reported twice, by the finger and by the tile. Ignore tiles that have already been
  // replaced.
  if (!tile.BoardPiece() || tile.BoardPiece()->Tile() != &tile) return;
  Match3BoardRenderer& builder = *engine.BoardRenderer();
  // A color of 0 means a random one. With 5 board colors the call is Range(1, 6), so that color 5
  // can be drawn and 0 cannot. The old tile is removed only if the spawn succeeds.
  const int color = colorType ? colorType : GetWorld().random.Range(1, builder.maximumNumBoardColors + 1);
  // Spawn the new tile first, so that the piece is never empty.
  if (builder.SpawnSpecificTileAt(tile.Position(), selectedTile, color)) tile.RemoveAtOnce();
}

void GameCheatsController::Draw() {
  if (!IsEnabled() || !Match3Manager::Instance()->ActiveBoard()) return;
  Panels& panels = Panels::Current();
  // The width is computed before the button inside is handled, so a press changes the window's
  // width in the next pass.
  panels.Window("Board cheats", {.at = {0, 0.04f}, .width = visible ? 0.77f : 0, .maxHeight = 0.3f}, [&] {
    visible ^= panels.Button(visible ? "Hide" : "Show");
    if (!visible) return;
    DrawEndings(panels);
    panels.Separator();
    DrawTileKinds(panels);
    panels.Separator();
    DrawColors(panels);
    panels.Separator();
    DrawDirections(panels);
  });
}

void GameCheatsController::DrawEndings(Panels& panels) {
  Match3Manager& engine = *Match3Manager::Instance();
  // The cast is to a reference, so a score system of another type throws std::bad_cast instead of
  // giving null.
  auto& score = dynamic_cast<ScoreSystem&>(*engine.scoreSystem);
  const auto pressed = [&](const char* label) {
    panels.Beside();
    // The button is tested first, so it stays visible when the level is not being played; presses
    // are then ignored.
    return panels.Button(label) && engine.logic->IsPlaying();
  };
  if (pressed("Win")) {
    // The score is set before the win is raised, so that whatever reacts to the win finds the new
    // score.
    score.SetScore(SCORE_OF_WIN);
    engine.WinConditions()->RaiseOnWinChecked();
  }
  if (pressed("Lose")) {
    score.SetScore(SCORE_OF_LOSS);
    engine.LoseCondition()->OnLoseChecked();
  }
  if (pressed("Check")) engine.logic->TryCheckStableBoard();
}

void GameCheatsController::DrawTileKinds(Panels& panels) {
  // Starts with the excluded type, so a single test skips both that type and repeats. Several
  // templates may share a type: the first one inserts it and gets the button, and for later ones
  // the insertion fails.
  std::set<int> shown{TIME_BOMB_KIND};
  for (const Ref<SceneObject>& model : Match3Manager::Instance()->BoardRenderer()->tileTemplates) {
    const AbstractTile* tile = model ? model->Find<AbstractTile>() : nullptr;
    if (tile && shown.insert(tile->tileType).second) TileSelectionButton(panels, tile->tileType);
  }
}

void GameCheatsController::TileSelectionButton(Panels& panels, int tileType) {
  const bool isPicked = tileType == selectedTile;
  if (panels.Button(GetStringSelected(isPicked) + TileTypeAsset::Get().GetNameByIndex(tileType))) {
    // Pressing the selected type again clears the selection and returns the color to random.
    // Switching directly to another type keeps the chosen color.
    selectedTile = isPicked ? -1 : tileType;
    if (isPicked) colorType = 0;
  }
  panels.Beside();
}

void GameCheatsController::DrawColors(Panels& panels) {
  Choice(panels, "Random", 0, colorType);
  for (const int color : RuleEntry::genericColors)
    Choice(panels, ColorsAsset::Get().GetName(color), color, colorType);
}

void GameCheatsController::DrawDirections(Panels& panels) {
  Choice(panels, "Random", 0, directionType);
  Choice(panels, "VER ↑", 1, directionType);
  Choice(panels, "HOR →", 2, directionType);
}

void GameCheatsController::CreateDirectionPopUp(float x, float y) {
  Panels& panels = Panels::Current();
  // Positions are fractions of the screen, so the pixels are divided by its size: an x of 480 on a
  // width of 1920 gives 0.25.
  panels.Window("Direction", {.at = vec2(x, y) / vec2(Screen::Main().Size())},
                [&] { DrawDirections(panels); });
}

}  // namespace qv
