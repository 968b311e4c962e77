#include "debug/player/MonkeySteps.h"

#include <memory>

#include "app/scenes/LoadingScreen.h"
#include "board/goals/AbstractLoseCondition.h"
#include "debug/player/Monkey.h"
#include "engine/flow/PlayersTurn.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/program/Sight.h"
#include "platform/program/TouchScript.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

PlayerSteps::Attempt ReadRomp(std::istream& words) {
  double seconds = 0;
  if (!(words >> seconds)) return nullptr;
  return [seconds, end = 0.0, monkey = std::shared_ptr<Monkey>()](TouchScript& player) mutable {
    World& world = player.GetWorld();
    if (!monkey) {
      monkey = std::make_shared<Monkey>(world);
      end = world.clock.realTime + seconds;
    }
    player.RestartTimeout();
    if (!monkey->Play(player) || world.clock.realTime < end) return false;
    monkey->LiftOtherFinger();
    return true;
  };
}

// The buttons that lead towards the hub, or that have to be pressed on the way there. The first one that can
// be reached is used.
constexpr const char* HOMEWARD[] = {
    "PausePopup/Leave", "QuitLevelPopup/Leave", "QuitLevelPopup/Retry", "LoseMissionExpertPopup/Give up",
    "Give up",          "LosePopup/Map",        "WinPopup/Continue",    "CharacterDialoguePopup/Continue",
    "RewardsPopup/Tap", "HomeMain/Play",        "EventMain/Back",       "BrivoBayMain/Back"};

// Closes or completes everything that is open, until the planets on the hub's table can be reached.
class HubNavigator {
 public:
  bool Walk(TouchScript& player) {
    World& world = player.GetWorld();
    const double now = world.clock.realTime;
    if (attempt && (attempt(player) || now > nextLook + STEP_SECONDS)) attempt = nullptr;
    if (attempt || now < nextLook) return false;
    nextLook = now + BETWEEN_LOOKS;
    if (IsAtTable(world)) return true;
    const std::string step = Choose(world);
    if (step != std::exchange(lastStep, step)) Monkey::Note(step + "  # homeward");
    attempt = PlayerSteps::All().Read(step);
    return false;
  }

 private:
  static constexpr double BETWEEN_LOOKS = 0.5;  // seconds
  static constexpr double STEP_SECONDS = 2;

  static bool IsAtTable(World& world) {
    const WindowManager* windows = WindowManager::Current();
    return BrivoBayFSM::Current() && BrivoBayFSM::Current()->IsFsmInBrivoBayState() && windows &&
           windows->IsReady() && !windows->CurrentPopup() && !LoadingScreen::isInstanced() &&
           WhereToPress(world, "BrivoBayMain/Options");
  }

  std::string Choose(World& world) {
    if (PlayerSteps::All().existenceChecks.at("tutorial")("something to follow") && ++looks % 4)
      return "follow 1";
    for (const char* button : HOMEWARD)
      if (WhereToPress(world, button)) return Format("press {}", button);
    const WindowManager* windows = WindowManager::Current();
    // The buttons of this popup don't work immediately. Keep trying to press "Leave", because Escape would
    // only cancel the popup.
    if (windows && windows->IsOpen(WindowId::QuitLevelPopup)) return "press QuitLevelPopup/Leave";
    const Match3Manager* engine = EngineAwaitingMove(world);
    if (!engine || !windows || windows->CurrentPopup() || WhereToPress(world, "Pause")) return "key Escape";
    // The first level cannot be left before it has been won.
    return engine->LoseCondition()->RemainingMoves() < 3 ? "moves 20" : "move";
  }

  PlayerSteps::Attempt attempt;
  std::string lastStep;
  double nextLook = 0;
  // Counts how often a tutorial could be followed. Every fourth time, something else is tried, because some
  // tutorials show things that cannot be followed.
  int looks = 0;
};

PlayerSteps::Attempt ReadHomeward(std::istream&) {
  return [navigator = HubNavigator()](TouchScript& player) mutable { return navigator.Walk(player); };
}

}  // namespace

void RegisterMonkeySteps() {
  PlayerSteps::All().Add("romp", ReadRomp);
  PlayerSteps::All().Add("homeward", ReadHomeward);
  PlayerSteps::All().reports["The monkey's last steps"] = Monkey::Trail;
}

}  // namespace qv
