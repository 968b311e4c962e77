/*
 * Builds a list of goals that suit a board and then draws from it. The constructor searches the
 * text of the cells and controllers for the pieces that a goal needs, so the layout has to be
 * complete by then. Draw moves goals out of the list, which keeps the two from being the same
 * entry.
 */
#pragma once

#include <nlohmann/json.hpp>

#include "data/catalogues/TileTypeAsset.h"
#include "data/levels/WinConditionSerializers.h"
#include "platform/base/Random.h"
#include "platform/describe/Json.h"

namespace qv {

// Picks one or two random goals that can be met on a board's layout.
class RandomGoals {
 public:
  RandomGoals(const Json& board, Random& random) : random(random) {
    const std::string cells = board["Cells"].dump(), controllers = board.value("Controllers", Json()).dump();
    const auto holds = [](const std::string& text, const char* word) { return text.find(word) != text.npos; };

    // These three goals need nothing special on the board, so the list has at least three entries
    // before the first draw.
    Offer<WinCollectSerializer>().destroyTiles = {OfColor(1), OfColor(2)};
    Offer<WinCollectSequentialSerializer>().destroyTiles = {OfColor(2), OfColor(1)};
    Offer<WinScoreSerializer>().scoreTier = random.Range(1000, 8000);
    if (holds(cells, "QVIlluminableBoardPiece")) Offer<WinIlluminableSerializer>().hasToFillAll = true;
    if (holds(controllers, "Symbols")) Offer<QVFindSymbolsSerializer>().quantity = 1;
    if (holds(cells, "QVTile_Drop")) Offer<QVDropWinSerializer>().destroyTiles = {OfKind("Drop")};
    if (holds(cells, "QVTile_Coin")) Offer<WinCollectSerializer>().destroyTiles = {OfKind("Coins")};
    // The quotes are part of the search, so a longer id that merely begins with this name does not
    // count.
    if (holds(cells, "\"QVTile_Metal\"")) {
      auto& destroy = Offer<WinDestroyTilesSerializer>();
      destroy.destroyTiles = {OfKind("MetalBlocker")};
      destroy.tilesWillFlyToUI = {random.Range(0, 2) == 0};
    }
  }

  Objectives Draw() {
    Objectives goals;
    for (int left = random.Range(1, 3); left > 0; --left) {
      const auto drawn = offered.begin() + random.Range(0, static_cast<int>(offered.size()));
      // The goal has to be copied before erase, which invalidates the iterator.
      goals.push_back(*drawn);
      offered.erase(drawn);
    }
    return goals;
  }

 private:
  template <class Goal>
  Goal& Offer() {
    // The list shares ownership of the goal, so the returned reference stays valid while the
    // constructor fills it in. The name uses the size before the insertion, so the first is "goal
    // 0".
    const auto goal = std::make_shared<Goal>();
    offered.emplace_back(Format("goal {}", offered.size()), goal);
    return *goal;
  }

  DestroyTilesPair OfColor(int color) {
    DestroyTilesPair entry;
    entry.isByColor = true;
    entry.tileColor = color;
    entry.number = random.Range(3, 21);
    return entry;
  }

  DestroyTilesPair OfKind(const char* name) {
    DestroyTilesPair entry;
    entry.isByColor = false;
    entry.tileType = TileTypeAsset::Get().GetTileByName(name);
    entry.number = random.Range(1, 3);
    return entry;
  }

  Random& random;
  Objectives offered;
};

}  // namespace qv
