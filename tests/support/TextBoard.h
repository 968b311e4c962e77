#pragma once

#include <functional>
#include <memory>
#include <sstream>
#include <string>
#include <vector>

#include "board/Board.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "platform/object/World.h"
#include "tiles/NormalTile.h"
#include "tiles/SpecialTile.h"

namespace qv {

// A board for tests that is built from a text, and can be read back as one. Each word is a cell:
//
//   1 to 9   an ordinary tile of that colour
//   B2       a bomb of colour 2; H and V destroy lines, X is a crystal bomb, T a time bomb
//   C        a colour bomb, which has no colour
//   M        a blocker that neither moves nor falls
//   _        a piece without a tile
//   ?        a piece that begins with a tile of a random colour
//   .        a hole that tiles fall through
//   #        a hole that tiles cannot fall through
//   s        added to a cell: new tiles spawn here ("3s", "_s")
//
//   TextBoard board(world, R"(1s 2s
//                             1  . )");
//   board.Tile(0, 1)->Destroy();
//   EXPECT_EQ(board.Text(), BoardText("1s _s / 1 ."));
class TextBoard {
 public:
  // Changes that a test makes to the plain board.
  struct Setup {
    int colors = 5;
    std::function<void(SceneObject& tileTemplate)> eachTileTemplate;
    // Returns the template of a tile type. If it is not set, all templates are plain.
    std::function<SceneObject&(int type)> tileTemplate;
    std::function<void(SceneObject& piece)> eachSpawner;
    std::function<void(SceneObject& board)> beforeStart;
    bool isStarted = true;  // if false, the caller has to initialise the board
  };

  // Rows are separated by line breaks or slashes.
  TextBoard(World& world, const std::string& picture) : TextBoard(world, picture, Setup()) {}
  TextBoard(World& world, const std::string& picture, const Setup& setup) : world(world) {
    MakeTemplates(setup);
    const auto rows = Split(picture);
    SceneObject& object = world.NewObject("Board_1");
    board = object.Add<Board>();
    auto& data = object.Add<BoardData>();
    data.numRows = static_cast<int>(rows.size());
    data.numColumns = static_cast<int>(rows.front().size());
    auto& builder = object.Add<Match3BoardRenderer>();
    builder.maximumNumBoardColors = setup.colors;
    for (SceneObject* model : templates) builder.tileTemplates.push_back(model);
    for (BoardCoord place; place.row < data.numRows; ++place.row)
      for (place.col = 0; place.col < data.numColumns; ++place.col)
        MakeCell(place, rows.at(static_cast<std::size_t>(place.row)).at(static_cast<std::size_t>(place.col)),
                 setup);
    if (setup.beforeStart) setup.beforeStart(object);
    if (!setup.isStarted) return;
    board->Initialize();
    builder.InitializeBoardRenderer();
  }

  Board& Root() { return *board; }
  BoardData& Data() { return board->Data(); }
  Match3BoardRenderer& Builder() { return board->BoardRenderer(); }
  Match3BoardPiece* Piece(int row, int column) {
    return dynamic_cast<Match3BoardPiece*>(Data().At(row, column));
  }
  AbstractTile* Tile(int row, int column) { return Piece(row, column)->Tile(); }

  // Returns the current board in the same notation.
  std::string Text() {
    std::string text;
    for (int row = 0; row < Data().numRows; ++row)
      for (int column = 0; column < Data().numColumns; ++column)
        text.append(column ? " " : row ? "\n" : "").append(WordFor(Piece(row, column)));
    return text;
  }

  // Splits a picture into rows and words.
  static std::vector<std::vector<std::string>> Split(const std::string& picture) {
    std::vector<std::vector<std::string>> rows(1);
    std::istringstream lines(picture);
    for (std::string line; std::getline(lines, line);) {
      std::istringstream words(line);
      for (std::string word; words >> word;) {
        if (word == "/")
          rows.emplace_back();
        else
          rows.back().push_back(word);
      }
      if (!rows.back().empty()) rows.emplace_back();
    }
    if (rows.back().empty()) rows.pop_back();
    return rows;
  }

 private:
  // The letter of each tile type. The first type is the ordinary tile, which is written as its colour alone.
  static constexpr std::string_view LETTERS = " BCHVXTM";

  void MakeTemplates(const Setup& setup) {
    for (std::size_t type = 0; type < LETTERS.size(); ++type) {
      if (setup.tileTemplate) {
        templates.push_back(&setup.tileTemplate(static_cast<int>(type)));
        continue;
      }
      auto model = std::make_unique<SceneObject>(type ? std::string("Tile_") + LETTERS[type] : "Tile");
      const bool isBlocker = LETTERS[type] == 'M';
      AbstractTile& tile =
          isBlocker ? static_cast<AbstractTile&>(model->Add<SpecialTile>()) : model->Add<NormalTile>();
      tile.tileType = static_cast<int>(type);
      tile.numPoints = 10;
      tile.canHaveColor = !isBlocker && LETTERS[type] != 'C';
      tile.canBeShuffled = tile.isTileUserMoveable = tile.affectsGravity = !isBlocker;
      tile.canInteractWithTriggerTiles = !isBlocker;
      if (setup.eachTileTemplate) setup.eachTileTemplate(*model);
      templates.push_back(model.get());
      plainTemplates.push_back(std::move(model));
    }
  }

  void MakeCell(BoardCoord place, std::string word, const Setup& setup) {
    SceneObject& object = world.NewObject(Match3BoardRenderer::NameAt(place, "Piece"), &board->Object());
    const bool isHole = word == "." || word == "#";
    Match3BoardPiece& piece = isHole ? static_cast<Match3BoardPiece&>(object.Add<EmptyBoardPiece>())
                                     : object.Add<NormalBoardPiece>();
    piece.SetIsEmpty(isHole);
    piece.SetAllowTileFalling(word != "#");
    if (word.back() == 's') {
      word.pop_back();
      piece.SetIsTileSpawner(true);
      if (setup.eachSpawner) setup.eachSpawner(object);
    }
    if (word == "?") piece.initialTileSpawnRule.ruleEntries.emplace_back(0);
    if (isHole || word == "?" || word == "_" || word.empty()) return;
    const bool isOrdinary = word.front() >= '0' && word.front() <= '9';
    const std::size_t type = isOrdinary ? 0 : LETTERS.find(word.front());
    if (type == LETTERS.npos) throw std::invalid_argument("unknown tile: " + word);
    SceneObject& tileObject = world.Instantiate(*templates[type], &board->Object());
    tileObject.name = Match3BoardRenderer::NameAt(place, templates[type]->name);
    auto* tile = tileObject.Find<AbstractTile>();
    if (tile->canHaveColor) tile->tileColor = word.back() - '0';
    piece.SetTile(tile);
  }

  std::string WordFor(const Match3BoardPiece* piece) const {
    if (!piece) return "-";
    if (piece->IsEmpty()) return piece->AllowTileFalling() ? "." : "#";
    std::string word;
    if (const AbstractTile* tile = piece->Tile()) {
      if (tile->tileType) word += LETTERS.at(static_cast<std::size_t>(tile->tileType));
      if (tile->tileColor || !tile->tileType) word += std::to_string(tile->tileColor);
    } else {
      word = "_";
    }
    return piece->IsTileSpawner() ? word + "s" : word;
  }

  World& world;
  std::vector<std::unique_ptr<SceneObject>> plainTemplates;
  std::vector<SceneObject*> templates;
  Ref<Board> board;
};

// Converts a picture to the line breaks and spaces of TextBoard::Text.
inline std::string BoardText(const std::string& picture) {
  std::string text;
  for (const auto& row : TextBoard::Split(picture)) {
    if (!text.empty()) text += '\n';
    for (const std::string& word : row) text.append(&word == &row.front() ? "" : " ").append(word);
  }
  return text;
}

}  // namespace qv
