#include <cstdio>
#include <cstdlib>

#include "RegisterGame.h"
#include "levelflow/loading/PlayLevel.h"
#include "platform/program/Program.h"

// Begins with the first level, or with the one that --planet and --level name.
int main(int count, char** arguments) {
  using namespace qv;
  auto options = Options::Read({arguments + 1, arguments + count});
  if (!options) return 2;
  if (options->help) {
    std::fputs((Options::Help() + "  --planet NAME --level N   plays this level\n").c_str(), stdout);
    return 0;
  }
  RegisterGame();
  return Program("Quorvane", *options).Run([&](World&) {
    const auto wish = [&](const char* name, const char* otherwise) {
      auto found = options->game.find(name);
      return found == options->game.end() ? std::string(otherwise) : found->second;
    };
    PlayLevel(wish("planet", "Drennos"), std::max(1, std::atoi(wish("level", "1").c_str())));
  });
}
