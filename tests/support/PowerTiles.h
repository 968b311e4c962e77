/*
 * Supplies what a TextLevel needs to test power tiles: a setup and a board picture. The setup's
 * callbacks fetch the game's templates and tables when they are called, and a caller can still
 * change the setup before building a level. Pictures are plain text, so the result of
 * StablePicture can go through With several times.
 */
#pragma once

#include <string>

#include "data/catalogues/ActionTables.h"
#include "effects/creation/QVTriggerTilesSpawner.h"
#include "effects/pairs/TriggersCombinedController.h"
#include "levelflow/targets/AISearchController.h"
#include "platform/content/Template.h"
#include "support/TextLevel.h"
#include "tiles/TileKind.h"

namespace qv {

// Returns a setup with the game's own tiles, their effects and their combinations.
inline TextLevel::Setup WithPowerTiles(bool isClassic = false) {
  TextLevel::Setup setup;
  setup.tileTemplate = [isClassic](int type) -> SceneObject& {
    // The tile type is the index, so the order has to match the type numbers. Type 1 without the
    // classic look gives templates/board/QVTile_Bomb.
    static const char* const NAMES[]{"Normal",          "Bomb",        "ColorBomb", "Directional_hor",
                                     "Directional_ver", "CrystalBomb", "TimeBomb",  "Metal"};
    const bool isPowerTile = type > TileKind::NORMAL && type <= TileKind::TIME_BOMB;
    return *FindTemplate(
        Format("templates/board/QVTile_{}{}", NAMES[type], isClassic && isPowerTile ? "_Classic" : ""));
  };
  setup.eachEngine = [](SceneObject& engine) {
    engine.Find<Match3Manager>()->fxPool = engine.GetWorld().NewObject("Effects", &engine);
    engine.Add<QVTriggerTilesSpawner>().assetPossibleCombinations =
        Resources::All().Find<AssetPossibleCombinations>("data/PossibleCombinations");
    // HitTest::Aim removes this controller again when a hit prescribes the target of the crystals.
    engine.Add<AISearchController>();
    engine.Add<TriggersCombinedController>().assetTriggersCombined =
        Resources::All().Find<AssetTriggersCombined>("data/TriggersCombined");
  };
  return setup;
}

// Returns a full board without matches or power tiles.
inline std::string StablePicture(int rows, int columns) {
  std::string picture;
  for (int row = 0; row < rows; ++row) {
    if (row) picture += "/ ";
    // Modulo 5, neighbours differ by 1 along a row and by 2 along a column. The first rows start
    // with 1 2 3 4 5 and 3 4 5 1 2, so equal colours never touch, and colour 6 stays free for
    // tests.
    for (int column = 0; column < columns; ++column)
      picture += std::to_string((row * 2 + column) % 5 + 1) + " ";
  }
  return picture;
}

// Returns a copy of a TextBoard's picture, with the given cells replaced.
inline std::string With(const std::string& picture,
                        std::initializer_list<std::pair<BoardCoord, std::string>> words) {
  auto rows = TextBoard::Split(picture);
  // If a cell is given twice, the last word stays.
  for (const auto& [place, word] : words)
    rows.at(static_cast<std::size_t>(place.row)).at(static_cast<std::size_t>(place.col)) = word;
  std::string changed;
  for (const auto& row : rows) {
    if (!changed.empty()) changed += "/ ";
    for (const std::string& word : row) changed += word + " ";
  }
  return changed;
}

}  // namespace qv
