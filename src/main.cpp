#include <cstdio>
#include <cstdlib>

#include "RegisterGame.h"
#include "data/BlackBoard.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/program/Program.h"

namespace {

using namespace qv;

// "Drennos/3" is the third level of Drennos.
void ChooseLevel(const std::string& level) {
  const std::size_t line = level.find('/');
  BlackBoard& board = *BlackBoard::Instance();
  board.chapterName = level.substr(0, line);
  board.levelNumber = line == level.npos ? 1 : std::atoi(level.c_str() + line + 1);
  UnpackLevelLayouts(board.chapterName);
}

}  // namespace

int main(int count, char** arguments) {
  auto options = Options::Read({arguments + 1, arguments + count});
  if (!options) return 2;
  if (options->help) {
    std::fputs(Options::Help().c_str(), stdout);
    std::puts("  --level PLANET/N        plays this level");
    return 0;
  }
  RegisterGame();
  const auto level = options->game.find("level");
  if (level == options->game.end()) return Program("Quorvane", *options).Run("pieces");
  return Program("Quorvane", *options).Run("3_Game", [&](World&) { ChooseLevel(level->second); });
}
