/*
 * Reads the command line, then prints the help or registers the game's classes before the program
 * runs with them.
 */
#include <cstdio>

#include "RegisterGame.h"
#include "platform/program/Program.h"

int main(int count, char** arguments) {
  using namespace qv;
  auto options = Options::Read({arguments + 1, arguments + count});
  if (!options) return 2;
  if (options->help) {
    std::fputs(Options::Help().c_str(), stdout);
    return 0;
  }
  RegisterGame();
  return Program("Quorvane", *options).Run("pieces");
}
