#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "core/AudioEventsBroadcaster.h"
#include "data/config/DataConf.h"
#include "levelflow/loading/PlayLevel.h"
#include "platform/program/Program.h"
#include "startup/RegisterGame.h"

int main(int count, char** arguments) {
  using namespace qv;
  auto options = Options::Read({arguments + 1, arguments + count});
  if (!options) return 2;
  if (options->help) {
    std::fputs(Options::Help().c_str(), stdout);
    std::puts("  --level PLANET/N        plays this level, such as Drennos/3");
    return 0;
  }
  RegisterGame();
  if (auto configuration = DataConf::LoadOwn()) configuration->UpdateConfiguration();
  const auto wish = options->game.find("level");
  const std::string level = wish == options->game.end() ? "Drennos/1" : wish->second;
  const std::size_t line = std::min(level.find('/'), level.size());
  const int number = std::atoi(level.substr(std::min(line + 1, level.size())).c_str());
  return Program("Quorvane", *options).Run([&](World&) {
    AudioEventsBroadcaster::Init();
    PlayLevel(level.substr(0, line), std::max(1, number));
  });
}
