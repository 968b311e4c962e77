#include <cstdio>

#include "core/GameNames.h"
#include "core/log/Debug.h"
#include "core/log/Debugger.h"
#include "data/BlackBoard.h"
#include "debug/DeveloperTools.h"
#include "debug/automatic/AutomaticRun.h"
#include "debug/player/GameSteps.h"
#include "platform/base/ParseNumber.h"
#include "platform/object/World.h"
#include "platform/program/Program.h"
#include "platform/storage/Files.h"
#include "startup/PlayersFolder.h"
#include "startup/RegisterGame.h"
#include "startup/ShortCut.h"
#include "startup/StartUp.h"

namespace {

struct ChosenLevel {
  // Takes "Drennos/3".
  bool Read(const std::string& text) {
    const std::size_t line = text.find('/');
    if (line == text.npos || line == 0) return false;
    chapter = text.substr(0, line);
    return qv::ParseNumber(text.substr(line + 1), number) && number > 0;
  }

  std::string chapter;
  int number = 0;
};

}  // namespace

int main(int count, char** arguments) {
  using namespace qv;
  ChosenLevel level;
  bool wantsLessons = false, playsItself = false, isDeveloper = false, isExpert = false;
  AutomaticGames games;
  int swapsToSoak = 0;
  const std::vector<Options::Argument> ofGame{
      {"--level", "PLANET/N", "plays this level, such as Drennos/3",
       [&](Options&, const std::string& text) { return level.Read(text); }},
      {"--developer", nullptr, "brings the console, the cheats and the playtest tracker",
       [&](Options&, const std::string&) { return isDeveloper = true; }},
      {"--expert", nullptr, "the level is played as an expert's",
       [&](Options&, const std::string&) { return isExpert = true; }},
      {"--autoplay", nullptr, "the level plays itself to its end, and tells how that went",
       [&](Options&, const std::string&) { return playsItself = true; }},
      {"--games", "N", "it does that so many times, each with the next seed",
       [&](Options&, const std::string& text) { return ParseNumber(text, games.count) && games.count > 0; }},
      {"--lend", "MOVES", "it may go on for so many moves beyond its last",
       [&](Options&, const std::string& text) {
         return ParseNumber(text, games.movesToLend) && games.movesToLend >= 0;
       }},
      {"--soak", "SWAPS", "fires so many swaps at the level, which can be neither won nor lost",
       [&](Options&, const std::string& text) { return ParseNumber(text, swapsToSoak) && swapsToSoak > 0; }},
      {"--lessons", nullptr, "a recorded player gets the lessons too, and the first start",
       [&](Options&, const std::string&) { return wantsLessons = true; }}};
  auto options = Options::Read({arguments + 1, arguments + count}, ofGame);
  if (!options) return 2;
  if (options->help) {
    std::fputs(Options::Help(ofGame).c_str(), stdout);
    return 0;
  }
  const bool isAutomatic = playsItself || swapsToSoak > 0;
  if (isAutomatic && level.number == 0) return LogError("Which level? --level tells it"), 2;
  if (options->home.empty() && Files::Data().Folder().empty()) {
    LogError("There is no place for the player's files: --home can name one");
    return 2;
  }
  if (!options->home.empty() && !MayBecomePlayersFolder(options->home)) return 2;
  // What the machine wins and loses is not the player's.
  if (isAutomatic && options->home.empty()) options->home = Files::Data().Folder() / "automatic";
  games.firstSeed = options->seed.value_or(1);
  const bool isUnattended = isAutomatic || !options->touches.empty();
  const std::string scene = std::exchange(options->scene, "");
  Program program("Quorvane", *options);
  RegisterGame();
  RegisterGameSteps();
  StartUp::teachesNewPlayers = wantsLessons || !isUnattended;
  // A recorded player must hear of every error.
  Debug::enableDebug = isUnattended || isDeveloper;
  Debugger::LogInMasterBuild = true;
  Debugger::MinimumLevel = Debug::enableDebug ? LogLevel::Warning : LogLevel::Error;
  if (!TakePlayersFolder(options->window)) return 1;
  static bool hasSeenErrors = false;
  if (isAutomatic)
    Log::Listen([](LogKind kind, const std::string&) { hasSeenErrors |= kind == LogKind::FAILURE; });
  const int ending = program.Run([&](World& world) {
    if (isDeveloper) DeveloperTools::SwitchOn();
    if (swapsToSoak > 0)
      AutomaticRun::Soak(swapsToSoak);
    else if (playsItself)
      AutomaticRun::PlayToEnd(games);
    if (!scene.empty())
      ShortCut::ToScene(scene);
    else if (level.number > 0)
      ShortCut::ToLevel(level.chapter, level.number);
    else
      world.LoadScene(GameNames::PERMISSIONS_SCENE);
    if (isExpert) BlackBoard::Instance()->difficulty = BlackBoard::Expert;
  });
  return hasSeenErrors ? 3 : ending;
}
