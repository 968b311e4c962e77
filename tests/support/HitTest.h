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

// The ways in which a player reaches one cell of a board.
enum class Blow {
  MATCH_ON,           // a match of three runs through it
  MATCH_BESIDE,       // one tile of a match lies beside it
  MATCH_AROUND,       // two tiles of one match lie beside it
  MATCH_AT_CORNER,    // a match only touches its corner
  LINE,               // a line tile shoots through it
  BOMB,               // a bomb goes off at its corner, once
  COLOR_BOMB_ON,      // a colour bomb takes the colour of its tile
  COLOR_BOMB_BESIDE,  // a colour bomb takes one tile beside it
  PAIR,               // two line tiles are put together in its row
  CRYSTAL,            // a crystal bomb is drawn to it
  CRYSTAL_BESIDE,     // or to the tile beside it
  CRYSTAL_WITH_BOMB,  // a crystal bomb carries a bomb to its corner
  CRYSTAL_WITH_LINE,  // or a line tile into its row
  TWO_CRYSTALS,       // two crystal bombs are put together, and it is all that they can aim at
  TWO_BOMBS,          // two bombs are put together two cells away
  LINE_WITH_BOMB,     // a line tile and a bomb, in the row beside its own
  TWO_COLOR_BOMBS,
  COLORS_TO_BOMBS,    // a colour bomb makes a bomb of the tile at its corner
  COLORS_TO_LINES,    // a line tile of one in its row
  COLORS_TO_CRYSTALS  // or crystal bombs, and it is all that they can aim at
};

// The fixture of tests that try something against each way of being hit. The game's own power tiles play on a
// calm board of 7 by 7 where nothing falls, so that one blow is all that happens.
//
//   for (const auto& [blow, layersLeft] : CASES) {
//     SCOPED_TRACE(NameOf(blow));
//     Ref<BlockerTile> crate;
//     Aim(blow, [&](SceneObject& board) { crate = Put<BlockerTile>(board, TARGET, "QVTile_Metal"); });
//     Strike();
//     EXPECT_EQ(crate->NumLayers(), layersLeft);
//   }
class HitTest : public PlayTest {
 protected:
  static constexpr BoardCoord TARGET{3, 3};
  // The colour that is matched or taken; the tile on the target has it if the blow is to go through it.
  static constexpr int STRIKING_COLOR = 6;

  HitTest() {
    RegisterGame();
    setup = WithPowerTiles();
    setup.colors = STRIKING_COLOR;
  }

  static const char* NameOf(Blow blow) { return PlanOf(blow).name; }

  // Begins a new level that is laid out for this blow. What is to be hit is added before the board is ready.
  void Aim(Blow blow, std::function<void(SceneObject& board)> prepare) {
    aimed = blow;
    std::string picture = CalmPicture(7, 7);
    for (const auto& word : PlanOf(blow).words) picture = With(picture, {word});
    PlayStill(picture, std::move(prepare));
    if (const auto& drawnTo = PlanOf(blow).drawsCrystalsTo) {
      world.Find<AISearchController>()->DestroyNow();
      Board().Piece(drawnTo->row, drawnTo->col)->Object().Add<ManualTargetForMagnet>();
    }
  }

  // The same for any picture.
  void PlayStill(const std::string& picture, std::function<void(SceneObject& board)> prepare) {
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

  // Deals the blow, and waits until the board is calm again.
  void Strike() {
    const Plan& plan = PlanOf(aimed);
    if (plan.swap)
      EXPECT_TRUE(Swap(plan.from.row, plan.from.col, *plan.swap));
    else
      Board().Tile(plan.from.row, plan.from.col)->Destroy();
    Settle();
  }

  // Puts a tile of templates/board on a board that is not ready yet, in place of the picture's.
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

  // The same for a piece; the picture's tile stays on it unless it is a hole.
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

  // The same for a controller.
  template <class T>
  static T& PutController(SceneObject& board, const std::string& name) {
    return *board.GetWorld().Instantiate(*layout::GetPrefabByName(name), &board).Find<T>();
  }

 private:
  struct Plan {
    const char* name;
    std::vector<std::pair<BoardCoord, std::string>> words;
    BoardCoord from;                        // the tile that begins it
    std::optional<TileMoveDirection> swap;  // it is set off where it stands if there is none
    std::optional<BoardCoord> drawsCrystalsTo = {};
  };

  static const Plan& PlanOf(Blow blow) {
    using enum TileMoveDirection;
    static const std::map<Blow, Plan> PLANS{
        {Blow::MATCH_ON, {"a match on it", {{TARGET, "6"}, {{3, 2}, "6"}, {{3, 0}, "6"}}, {3, 0}, Right}},
        {Blow::MATCH_BESIDE,
         {"a match beside it", {{{2, 3}, "6"}, {{2, 2}, "6"}, {{2, 0}, "6"}}, {2, 0}, Right}},
        {Blow::MATCH_AROUND,
         {"a match around it",
          {{{2, 3}, "6"}, {{2, 4}, "6"}, {{3, 2}, "6"}, {{4, 2}, "6"}, {{2, 1}, "6"}},
          {2, 1},
          Right}},
        {Blow::MATCH_AT_CORNER,
         {"a match at its corner", {{{2, 2}, "6"}, {{2, 1}, "6"}, {{1, 0}, "6"}}, {1, 0}, Bottom}},
        {Blow::LINE, {"a line", {{{3, 0}, "H6"}}, {3, 0}, {}}},
        {Blow::BOMB, {"a bomb", {{{2, 2}, "B6"}}, {2, 2}, {}}},
        {Blow::COLOR_BOMB_ON,
         {"a colour bomb on it", {{TARGET, "6"}, {{0, 0}, "C"}, {{0, 1}, "6"}}, {0, 0}, Right}},
        {Blow::COLOR_BOMB_BESIDE,
         {"a colour bomb beside it", {{{2, 3}, "6"}, {{0, 0}, "C"}, {{0, 1}, "6"}}, {0, 0}, Right}},
        {Blow::PAIR, {"a pair", {{{3, 0}, "H6"}, {{3, 1}, "V6"}}, {3, 0}, Right}},
        {Blow::CRYSTAL, {"a crystal", {{{6, 0}, "X6"}}, {6, 0}, {}, TARGET}},
        {Blow::CRYSTAL_BESIDE, {"a crystal beside it", {{{6, 0}, "X6"}}, {6, 0}, {}, {{2, 3}}}},
        {Blow::CRYSTAL_WITH_BOMB,
         {"a crystal with a bomb", {{{6, 0}, "X6"}, {{6, 1}, "B6"}}, {6, 0}, Right, {{2, 2}}}},
        {Blow::CRYSTAL_WITH_LINE,
         {"a crystal with a line", {{{6, 0}, "H6"}, {{6, 1}, "X6"}}, {6, 0}, Right, {{3, 0}}}},
        {Blow::TWO_CRYSTALS, {"two crystals", {{{6, 0}, "X6"}, {{6, 1}, "X6"}}, {6, 0}, Right, TARGET}},
        {Blow::TWO_BOMBS, {"two bombs", {{{1, 0}, "B6"}, {{1, 1}, "B6"}}, {1, 0}, Right}},
        {Blow::LINE_WITH_BOMB, {"a line with a bomb", {{{2, 1}, "H6"}, {{2, 0}, "B6"}}, {2, 1}, Left}},
        {Blow::TWO_COLOR_BOMBS, {"two colour bombs", {{{0, 0}, "C"}, {{0, 1}, "C"}}, {0, 0}, Right}},
        {Blow::COLORS_TO_BOMBS,
         {"a colour bomb with a bomb", {{{2, 2}, "6"}, {{6, 0}, "C"}, {{6, 1}, "B6"}}, {6, 0}, Right}},
        {Blow::COLORS_TO_LINES,
         {"a colour bomb with a line", {{{3, 6}, "6"}, {{6, 0}, "C"}, {{6, 1}, "V6"}}, {6, 0}, Right}},
        {Blow::COLORS_TO_CRYSTALS,
         {"a colour bomb with a crystal",
          {{{0, 6}, "6"}, {{6, 0}, "C"}, {{6, 1}, "X6"}},
          {6, 0},
          Right,
          TARGET}}};
    return PLANS.at(blow);
  }

  Blow aimed = Blow::MATCH_ON;
};

}  // namespace qv
