/*
 * Plays by repeatedly choosing one script line and carrying it out. Travel looks at the game at
 * intervals, Choose turns what it sees into a line, Begin parses the line into an attempt, and
 * Travel runs that attempt once per frame until it succeeds. Tutorials come first, then the map
 * and window buttons, and then the board. The checks "tutorial", "map" and "holds" must be
 * registered in PlayerSteps before they are needed, because Sees looks them up with at(), which
 * throws for an unknown kind.
 */
#include "debug/player/Traveller.h"

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "board/goals/AbstractLoseCondition.h"
#include "data/BlackBoard.h"
#include "economy/belongings/HealthController.h"
#include "engine/flow/PlayersTurn.h"
#include "engine/swap/BoardAnimations.h"
#include "platform/program/Sight.h"
#include "platform/program/TouchScript.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

constexpr double BETWEEN_LOOKS = 0.25;  // seconds
constexpr int FEW_MOVES = 3;
constexpr int MOVES_BETWEEN_RESTS = 10;
constexpr int MAX_STEPS_TO_WIN = 500;

using Buttons = std::vector<std::string>;

// Returns the buttons that lead onwards from this window. The first one that can be reached is pressed.
const Buttons& OnwardIn(const std::string& window) {
  static const Buttons USUAL{"Continue", "Button", "Tap", "Collect", "Close", "OK"};
  // An empty list means that nothing is pressed, whereas a window missing here gets the usual
  // buttons. The empty name is what OpenWindow returns during changes.
  static const std::map<std::string, Buttons> OWN{{"", {}},
                                                  {"GameMain", {}},
                                                  {"HomeMain", {"Play"}},
                                                  {"BrivoBayMain", {"Explore"}},
                                                  {"LevelInfoPopup", {"Play"}},
                                                  {"LevelInfoPopup_simple", {"Play"}},
                                                  {"HeroicMemoryInfoPopup", {"Pay", "Next Level"}},
                                                  {"RatePopup", {"Close"}},
                                                  {"BundlePromotionPopup", {"Close"}},
                                                  {"SoftLosePopup", {"Retry", "Give up"}},
                                                  {"SoftLosePopupConsumable", {"Give up"}},
                                                  {"LoseMissionExpertPopup", {"Give up"}},
                                                  {"LosePopup", {"Retry"}}};
  const auto own = OWN.find(window);
  return own == OWN.end() ? USUAL : own->second;
}

void KeepLivesInStock() {
  HealthController& health = *QVManager::Instance()->healthController;
  // Runs before a button is pressed, so that starting or retrying a level does not fail for lack
  // of lives.
  if (health.GetLivesLeft() < 2) health.FullRefill();
}

bool Sees(const std::string& kind, const std::string& name) {
  return PlayerSteps::All().existenceChecks.at(kind)(name);
}

}  // namespace

Traveller::Traveller() {
  // The callbacks capture `this`, so a Traveller must not be copied or moved while it is
  // subscribed.
  BoardAnimations::OnUserPerformedNewMove.Subscribe(&listener, [this](AbstractTile&, AbstractTile*) {
    ++movesSinceWin;
    ++movesSinceRest;
  });
  Match3Logic::OnWinGame.Subscribe(&listener, [this] {
    stepsSinceWin = 0;
    LogNote("{}/{} won in {} moves", BlackBoard::Instance()->chapterName, BlackBoard::Instance()->levelNumber,
            std::exchange(movesSinceWin, 0));
  });
}

bool Traveller::CanPlay(const std::string& chapter, int levelNumber) {
  return OpenWindow() == "GameMain" && BlackBoard::Instance()->chapterName == chapter &&
         BlackBoard::Instance()->levelNumber == levelNumber && EngineAwaitingMove(World::Current()) &&
         !Sees("tutorial", "any tutorial");
}

std::string Traveller::OpenWindow() {
  const WindowManager* windows = WindowManager::Current();
  if (!windows || !windows->IsReady() || !windows->TopWindow() || LoadingScreen::isInstanced()) return "";
  return std::string(*NamesOf(WindowId()).Name(static_cast<long long>(windows->TopWindow()->Id())));
}

bool Traveller::Travel(TouchScript& player, const std::function<bool()>& hasArrived) {
  // Looks are limited to one per 0.25 seconds, but the attempt below runs in each frame, as
  // gestures need. An arrival is therefore noticed at the next look, not at once.
  if (const double now = player.GetWorld().clock.realTime; now >= nextLook) {
    nextLook = now + BETWEEN_LOOKS;
    if (hasArrived()) return true;
    // An unchanged line keeps its attempt. Parsing it again would discard the attempt's progress,
    // such as a gesture that is half done.
    if (std::string next = Choose(player.GetWorld()); next != line) Begin(std::move(next));
  }
  if (!attempt || !attempt(player)) return false;
  // Each finished step renews the script's timeout. Steps that succeed without leading anywhere
  // would thus go on forever, which is why they are counted until the next win.
  player.RestartTimeout();
  if (++stepsSinceWin > MAX_STEPS_TO_WIN)
    player.Fail("no progress after many steps, the last one was: " + line);
  // Clears the line, so that the same step can be chosen again at the next look. This has to
  // follow the failure message, which quotes the line.
  Begin("");
  return false;
}

std::string Traveller::Choose(World& world) {
  if (LoadingScreen::isInstanced()) return "";
  // A tutorial's hint can disappear while the scripted player is still following it, so don't interrupt
  // the gesture.
  const bool hasFollowed = std::exchange(isShownSomething, Sees("tutorial", "something to follow"));
  // hasFollowed holds the result of the previous look. When a hint disappears, an unfinished
  // attempt is thus kept for one more look, and after that something else may be chosen.
  if (isShownSomething || (hasFollowed && attempt)) return "follow 1";

  const std::string window = OpenWindow();
  // Must precede the buttons, because this window's own button, "Explore", might be reachable as
  // well.
  if (window == "BrivoBayMain" && Sees("map", "free map")) return ChooseOnMap();
  for (const std::string& button : OnwardIn(window))
    if (const std::string name = window + "/" + button; WhereToPress(world, name)) {
      KeepLivesInStock();
      return "press " + name;
    }
  if (const Match3Manager* engine = EngineAwaitingMove(world)) return ChooseOnBoard(*engine);
  // Don't restart the step "move", because it remembers which swaps were undone.
  return line == "move" ? line : "";
}

std::string Traveller::ChooseOnBoard(const Match3Manager& engine) {
  // With 2 moves left, more are added before the next swap, so the level is not lost by running
  // out of them.
  if (engine.LoseCondition()->RemainingMoves() < FEW_MOVES) return "moves 10";
  // Now and then, wait until nothing is held, to detect Holds that are never released.
  if (movesSinceRest >= MOVES_BETWEEN_RESTS && !Sees("tutorial", "any tutorial")) {
    // An empty line stops the current step. The counter is not reset yet, so later looks keep
    // waiting until the holds are gone, while no finished step renews the timeout.
    if (Sees("holds", "any hold")) return "";
    movesSinceRest = 0;
  }
  return "move";
}

std::string Traveller::ChooseOnMap() {
  if (Sees("holds", "any hold")) return "";
  const auto& card = PlayerSave::Card();
  const int farthest =
      card.progression.FarthestLevelFinished(card.user.GetCurrentMap(), SaveGame::MAIN_TRACK);
  // The farthest level is counted from 0 and the buttons from 1. If level 5 is the last one won,
  // `farthest` is 4 and the next button is progression/6.
  return Format("press progression/{}", farthest + 2);
}

void Traveller::Begin(std::string next) {
  line = std::move(next);
  // Without an attempt, Travel does nothing until a look yields a new line.
  attempt = line.empty() ? nullptr : PlayerSteps::All().Read(line);
}

}  // namespace qv
