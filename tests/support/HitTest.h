#pragma once

#include <map>
#include <string>

#include "board/layout/LayoutTemplates.h"
#include "engine/targets/ManualTargetForMagnet.h"
#include "startup/RegisterGame.h"
#include "support/PlayTest.h"
#include "support/PowerTiles.h"
#include "tiles/BombTile.h"

namespace qv {

// The ways in which a player can hit a cell.
enum class Hit {
  MATCH_ON,           // a match of three includes the cell
  MATCH_BESIDE,       // one tile of a match lies beside it
  MATCH_AROUND,       // two tiles of a match lie beside it
  MATCH_AT_CORNER,    // a match only touches its corner
  LINE,               // a line tile fires through it
  BOMB,               // a bomb explodes at its corner, once
  COLOR_BOMB_ON,      // a colour bomb removes the colour of its tile
  COLOR_BOMB_BESIDE,  // a colour bomb removes one tile beside it
  PAIR,               // two line tiles are combined in its row
  CRYSTAL,            // a crystal bomb targets it
  CRYSTAL_BESIDE,     // a crystal bomb targets the tile beside it
  CRYSTAL_WITH_BOMB,  // a crystal bomb carries a bomb to its corner
  CRYSTAL_WITH_LINE,  // a crystal bomb carries a line tile into its row
  TWO_CRYSTALS,       // two crystal bombs are combined, and the cell is their only target
  TWO_BOMBS,          // two bombs are combined two cells away
  LINE_WITH_BOMB,     // a line tile and a bomb are combined in the row above it
  TWO_COLOR_BOMBS,
  COLORS_TO_BOMBS,    // a colour bomb turns the tile at its corner into a bomb
  COLORS_TO_LINES,    // a colour bomb turns a tile in its row into a line tile
  COLORS_TO_CRYSTALS  // a colour bomb creates crystal bombs, and the cell is their only target
};

// Test fixture for hitting a cell in each of the ways above. The board has 7 by 7 cells and the game's own
// power tiles. It is stable and nothing falls, so the hit is the only thing that happens.
//
//   for (const auto& [hit, layersLeft] : CASES) {
//     SCOPED_TRACE(NameOf(hit));
//     Ref<BlockerTile> crate;
//     Aim(hit, [&](SceneObject& board) { crate = Put<BlockerTile>(board, TARGET, "QVTile_Metal"); });
//     Strike();
//     EXPECT_EQ(crate->NumLayers(), layersLeft);
//   }
class HitTest : public PlayTest {
 protected:
  static constexpr BoardCoord TARGET{3, 3};
  // The colour that is matched or removed. The target's tile has it if the hit should include that tile.
  static constexpr int STRIKING_COLOR = 6;

  HitTest() {
    RegisterGame();
    setup = WithPowerTiles();
    setup.colors = STRIKING_COLOR;
  }

  static const char* NameOf(Hit hit) { return PlanOf(hit).name; }

  // Starts a new level that is laid out for this hit. The callback adds the target before the board is
  // initialised.
  void Aim(Hit hit, std::function<void(SceneObject& board)> prepare) {
    aimed = hit;
    std::string picture = StablePicture(7, 7);
    for (const auto& word : PlanOf(hit).words) picture = With(picture, {word});
    PlayWithoutGravity(picture, std::move(prepare));
    if (const auto& drawnTo = PlanOf(hit).drawsCrystalsTo) {
      world.Find<AISearchController>()->DestroyNow();
      Board().Piece(drawnTo->row, drawnTo->col)->Object().Add<ManualTargetForMagnet>();
    }
  }

  // Starts a new level with this board. Its tiles do not fall.
  void PlayWithoutGravity(const std::string& picture, std::function<void(SceneObject& board)> prepare) {
    if (level) EndLevel();
    setup.eachBoard = [prepare](SceneObject& board) {
      for (AbstractTile* tile : board.FindAllInTree<AbstractTile>()) {
        tile->affectsGravity = false;
        if (auto* bomb = dynamic_cast<BombTile*>(tile)) bomb->spawnTimeBomb = false;
      }
      if (prepare) prepare(board);
    };
    Play(picture);
    Step(3);
  }

  // Performs the hit, and waits until the board is stable again.
  void Strike() {
    const Plan& plan = PlanOf(aimed);
    if (plan.swap)
      EXPECT_TRUE(Swap(plan.from.row, plan.from.col, *plan.swap));
    else
      Board().Tile(plan.from.row, plan.from.col)->Destroy();
    Settle();
  }

  // Replaces the picture's tile with one from templates/board. Call it before the board is initialised.
  template <class T = AbstractTile>
  static T& Put(SceneObject& board, BoardCoord place, const std::string& name) {
    auto* piece = board.Child(Match3BoardRenderer::NameAt(place, "Piece"))->Find<Match3BoardPiece>();
    if (piece->Tile()) piece->Tile()->Object().DestroyNow();
    SceneObject& model = *layout::GetPrefabByName(name);
    board.Find<Match3BoardRenderer>()->tileTemplates.push_back(model);
    T& tile = *board.GetWorld().Instantiate(model, &board).Find<T>();
    piece->SetTile(&tile);
    return tile;
  }

  // Replaces the picture's piece with one from templates/board. The tile stays on it unless the new piece is
  // a hole.
  template <class T = Match3BoardPiece>
  static T& PutPiece(SceneObject& board, BoardCoord place, const std::string& name) {
    SceneObject& old = *board.Child(Match3BoardRenderer::NameAt(place, "Piece"));
    T& piece = *board.GetWorld().Instantiate(*layout::GetPrefabByName(name), &board).Find<T>();
    piece.Object().name = old.name;
    AbstractTile* tile = old.Find<Match3BoardPiece>()->Tile();
    old.DestroyNow();
    if (tile && piece.IsEmpty())
      tile->Object().DestroyNow();
    else
      piece.SetTile(tile);
    return piece;
  }

  // Adds a controller from templates/board.
  template <class T>
  static T& PutController(SceneObject& board, const std::string& name) {
    return *board.GetWorld().Instantiate(*layout::GetPrefabByName(name), &board).Find<T>();
  }

 private:
  struct Plan {
    const char* name;
    std::vector<std::pair<BoardCoord, std::string>> words;
    BoardCoord from;                        // the tile that starts the hit
    std::optional<TileMoveDirection> swap;  // if not set, the tile is triggered in place
    std::optional<BoardCoord> drawsCrystalsTo = {};
  };

  static const Plan& PlanOf(Hit hit) {
    using enum TileMoveDirection;
    static const std::map<Hit, Plan> PLANS{
        {Hit::MATCH_ON, {"a match on it", {{TARGET, "6"}, {{3, 2}, "6"}, {{3, 0}, "6"}}, {3, 0}, Right}},
        {Hit::MATCH_BESIDE,
         {"a match beside it", {{{2, 3}, "6"}, {{2, 2}, "6"}, {{2, 0}, "6"}}, {2, 0}, Right}},
        {Hit::MATCH_AROUND,
         {"a match around it",
          {{{2, 3}, "6"}, {{2, 4}, "6"}, {{3, 2}, "6"}, {{4, 2}, "6"}, {{2, 1}, "6"}},
          {2, 1},
          Right}},
        {Hit::MATCH_AT_CORNER,
         {"a match at its corner", {{{2, 2}, "6"}, {{2, 1}, "6"}, {{1, 0}, "6"}}, {1, 0}, Bottom}},
        {Hit::LINE, {"a line", {{{3, 0}, "H6"}}, {3, 0}, {}}},
        {Hit::BOMB, {"a bomb", {{{2, 2}, "B6"}}, {2, 2}, {}}},
        {Hit::COLOR_BOMB_ON,
         {"a colour bomb on it", {{TARGET, "6"}, {{0, 0}, "C"}, {{0, 1}, "6"}}, {0, 0}, Right}},
        {Hit::COLOR_BOMB_BESIDE,
         {"a colour bomb beside it", {{{2, 3}, "6"}, {{0, 0}, "C"}, {{0, 1}, "6"}}, {0, 0}, Right}},
        {Hit::PAIR, {"a pair", {{{3, 0}, "H6"}, {{3, 1}, "V6"}}, {3, 0}, Right}},
        {Hit::CRYSTAL, {"a crystal", {{{6, 0}, "X6"}}, {6, 0}, {}, TARGET}},
        {Hit::CRYSTAL_BESIDE, {"a crystal beside it", {{{6, 0}, "X6"}}, {6, 0}, {}, {{2, 3}}}},
        {Hit::CRYSTAL_WITH_BOMB,
         {"a crystal with a bomb", {{{6, 0}, "X6"}, {{6, 1}, "B6"}}, {6, 0}, Right, {{2, 2}}}},
        {Hit::CRYSTAL_WITH_LINE,
         {"a crystal with a line", {{{6, 0}, "H6"}, {{6, 1}, "X6"}}, {6, 0}, Right, {{3, 0}}}},
        {Hit::TWO_CRYSTALS, {"two crystals", {{{6, 0}, "X6"}, {{6, 1}, "X6"}}, {6, 0}, Right, TARGET}},
        {Hit::TWO_BOMBS, {"two bombs", {{{1, 0}, "B6"}, {{1, 1}, "B6"}}, {1, 0}, Right}},
        {Hit::LINE_WITH_BOMB, {"a line with a bomb", {{{2, 1}, "H6"}, {{2, 0}, "B6"}}, {2, 1}, Left}},
        {Hit::TWO_COLOR_BOMBS, {"two colour bombs", {{{0, 0}, "C"}, {{0, 1}, "C"}}, {0, 0}, Right}},
        {Hit::COLORS_TO_BOMBS,
         {"a colour bomb with a bomb", {{{2, 2}, "6"}, {{6, 0}, "C"}, {{6, 1}, "B6"}}, {6, 0}, Right}},
        {Hit::COLORS_TO_LINES,
         {"a colour bomb with a line", {{{3, 6}, "6"}, {{6, 0}, "C"}, {{6, 1}, "V6"}}, {6, 0}, Right}},
        {Hit::COLORS_TO_CRYSTALS,
         {"a colour bomb with a crystal",
          {{{0, 6}, "6"}, {{6, 0}, "C"}, {{6, 1}, "X6"}},
          {6, 0},
          Right,
          TARGET}}};
    return PLANS.at(hit);
  }

  Hit aimed = Hit::MATCH_ON;
};

}  // namespace qv
