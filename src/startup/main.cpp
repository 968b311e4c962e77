#include <cstdio>

#include "core/GameNames.h"
#include "core/log/Debug.h"
#include "core/log/Debugger.h"
#include "data/BlackBoard.h"
#include "debug/DeveloperTools.h"
#include "debug/automatic/AutomaticRun.h"
#include "debug/player/GameSteps.h"
#include "platform/base/ParseNumber.h"
#include "platform/content/ContentFolder.h"
#include "platform/object/World.h"
#include "platform/program/Program.h"
#include "platform/services/Permissions.h"
#include "platform/storage/Files.h"
#include "startup/PlayersFolder.h"
#include "startup/RegisterGame.h"
#include "startup/ShortCut.h"
#include "startup/StartUp.h"

namespace qv {

namespace {

// The command line options of the game itself. The platform handles the general ones.
struct GameOptions {
  std::string chapter;
  int level = 0;
  bool isExpert = false;
  bool isDeveloper = false;
  bool wantsTutorials = false;
  bool playsItself = false;
  AutomaticGames games;
  int swapsToSoak = 0;

  bool AreAutomatic() const { return playsItself || swapsToSoak > 0; }

  // Parses a level such as "Drennos/3".
  bool TakeLevel(const std::string& text) {
    const std::size_t line = text.find('/');
    if (line == text.npos || line == 0) return false;
    chapter = text.substr(0, line);
    return ParseNumber(text.substr(line + 1), level) && level > 0;
  }

  std::vector<Options::Argument> Arguments() {
    using Text = const std::string&;
    return {
        {"--level", "PLANET/N", "play this level, e.g. Drennos/3",
         [this](Options&, Text text) { return TakeLevel(text); }},
        {"--developer", nullptr, "enable the console, cheats and playtest tracker",
         [this](Options&, Text) { return isDeveloper = true; }},
        {"--expert", nullptr, "play the level on expert difficulty",
         [this](Options&, Text) { return isExpert = true; }},
        {"--autoplay", nullptr, "play the level automatically and print the result",
         [this](Options&, Text) { return playsItself = true; }},
        {"--games", "N", "number of automatic games, with consecutive seeds",
         [this](Options&, Text text) { return ParseNumber(text, games.count) && games.count > 0; }},
        {"--lend", "N", "let automatic games use N moves beyond the limit",
         [this](Options&, Text text) {
           return ParseNumber(text, games.movesToLend) && games.movesToLend >= 0;
         }},
        {"--soak", "N", "stress test: make N swaps in an endless level",
         [this](Options&, Text text) { return ParseNumber(text, swapsToSoak) && swapsToSoak > 0; }},
        {"--tutorials", nullptr, "include tutorials and the first start (with --touches)",
         [this](Options&, Text) { return wantsTutorials = true; }},
    };
  }
};

// Checks whether the content files exist, and shows an error if not. The files are missing if only the
// executable was copied. If the whole project folder was moved, the links to the files are broken. Without
// this check, the game would just show an empty window.
bool HasContent(bool hasDesktop) {
  constexpr const char* ANY_FILE = "BundleVersion.txt";
  if (ReadContent(ANY_FILE)) return true;
  const std::string text =
      Format("\"{}\" not found. Start the game with ./play in the project folder", ContentFile(ANY_FILE));
  LogError("{}", text);
  if (hasDesktop) Permissions::ShowNow({"Quorvane", text, "OK", ""});
  return false;
}

void Begin(World& world, const GameOptions& gameOptions, const std::string& scene) {
  if (gameOptions.isDeveloper) DeveloperTools::SwitchOn();
  if (gameOptions.swapsToSoak > 0)
    AutomaticRun::Soak(gameOptions.swapsToSoak);
  else if (gameOptions.playsItself)
    AutomaticRun::PlayToEnd(gameOptions.games);
  if (!scene.empty())
    ShortCut::ToScene(scene);
  else if (gameOptions.level > 0)
    ShortCut::ToLevel(gameOptions.chapter, gameOptions.level);
  else
    world.LoadScene(GameNames::PERMISSIONS_SCENE);
  if (gameOptions.isExpert) BlackBoard::Instance()->difficulty = BlackBoard::Expert;
}

}  // namespace

}  // namespace qv

int main(int count, char** arguments) {
  using namespace qv;
  GameOptions gameOptions;
  const std::vector<Options::Argument> ofGame = gameOptions.Arguments();
  auto options = Options::Read({arguments + 1, arguments + count}, ofGame);
  if (!options) return 2;
  if (options->help) {
    std::fputs(Options::Help(ofGame).c_str(), stdout);
    return 0;
  }
  const bool isAutomatic = gameOptions.AreAutomatic();
  if (isAutomatic && gameOptions.level == 0) {
    LogError("--autoplay and --soak require --level");
    return 2;
  }
  if (options->home.empty() && Files::Data().Folder().empty()) {
    LogError("No folder found for the player's files, set one with --home");
    return 2;
  }
  if (!options->home.empty() && !CanBePlayersFolder(options->home)) return 2;
  const bool isUnattended = isAutomatic || !options->touches.empty();
  // Automatic and scripted players must not change the save of the real player.
  if (isUnattended && options->home.empty()) options->home = Files::Data().Folder() / "automatic";
  gameOptions.games.firstSeed = options->seed.value_or(1);
  const std::string scene = std::exchange(options->scene, "");

  Program program("Quorvane", *options);
  RegisterGame();
  RegisterGameSteps();
  StartUp::teachesNewPlayers = gameOptions.wantsTutorials || !isUnattended;
  // Games without a real player must report every error.
  Debug::enableDebug = isUnattended || gameOptions.isDeveloper;
  // Hide less important messages, so that the results of automatic games are easy to read.
  if (isAutomatic && !gameOptions.isDeveloper) Log::printFrom = LogKind::WARNING;
  Debugger::LogInMasterBuild = true;
  Debugger::MinimumLevel = Debug::enableDebug ? LogLevel::Warning : LogLevel::Error;
  if (!HasContent(options->window) || !LockPlayersFolder(options->window)) return 1;
  static bool hasSeenErrors = false;
  if (isAutomatic)
    Log::Listen([](LogKind kind, const std::string&) { hasSeenErrors |= kind == LogKind::ERROR; });
  const int ending = program.Run([&](World& world) { Begin(world, gameOptions, scene); });
  return hasSeenErrors ? 3 : ending;
}
