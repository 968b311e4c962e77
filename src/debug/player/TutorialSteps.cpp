/*
 * Finds out what a tutorial wants the player to touch and performs it with a simulated finger.
 * ShownOnBoard and ShownInPopup translate the hint into screen pixels, and TutorialFollower waits
 * until the hint has been steady for a moment before it feeds the pixels to Touch, one per frame.
 * The check "tutorial" uses the same functions, so other code can ask whether a tutorial is
 * running and whether it shows anything to follow. A tutorial can be running without showing
 * anything yet.
 */
#include "debug/player/TutorialSteps.h"

#include <limits>

#include "engine/flow/Match3Manager.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/program/PlayerSteps.h"
#include "platform/program/TouchScript.h"
#include "platform/touch/Touch.h"
#include "tutorials/board/TutorialHandController.h"
#include "tutorials/manager/TutorialsManager.h"
#include "tutorials/popups/TutorialPopups.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// The pixels that a finger touches one after another. A single pixel is a tap.
using Gesture = std::vector<vec2>;

Gesture TapOn(const SceneObject& part) {
  // The position is converted by the camera that views the part's own canvas, so the part must lie
  // inside a Canvas.
  return {vec2(part.FindInParents<Canvas>()->ViewedBy().WorldToScreen(part.Place().Position()))};
}

Gesture ShownOnBoard(const World& world) {
  Gesture gesture;
  // A way with several places becomes a drag, and one with a single place a tap.
  if (const auto* hand = world.Find<TutorialHandController>())
    for (vec3 place : hand->way)
      gesture.emplace_back(Match3Manager::Instance()->gameCamera->WorldToScreen(place));
  return gesture;
}

// Returns the position that the tutorial's hand points to, or else the position of its button.
Gesture ShownInPopup(const World& world) {
  const auto* explaining = world.Find<UITutorialViewConfigurator>();
  // The hand is followed only while the continue button is inactive. If that button is active, it
  // is pressed instead.
  if (explaining && explaining->handGameObject && explaining->handGameObject->IsActive() &&
      !(explaining->continueButton && explaining->continueButton->IsActive()))
    return TapOn(*explaining->handPlaceholder);

  const Component* view = explaining;
  if (!view) view = world.Find<GuideViewConfigurator>();
  const auto* button = view ? view->Object().FindInTree<Button>() : nullptr;
  // An empty gesture means that there is nothing to follow at present.
  return button ? TapOn(button->Object()) : Gesture();
}

bool IsTutorialRunning(const World& world) {
  return (TutorialsManager::Current() && TutorialsManager::Current()->IsPlayingTutorial()) ||
         world.Find<TutorialHandController>() || world.Find<UITutorialViewConfigurator>() ||
         world.Find<GuideViewConfigurator>();
}

// Waits for a tutorial and follows it until it is over, or until enough gestures have been made.
class TutorialFollower {
 public:
  explicit TutorialFollower(int gestures) : gesturesLeft(gestures) {}

  bool Follow(TouchScript& player) {
    World& world = player.GetWorld();
    // A gesture that has begun is completed before anything else is considered, even if the
    // tutorial has ended or no gestures are left. Otherwise the finger would stay down.
    if (!gesture.empty()) return MoveFinger(world.Get<Touch>()), false;
    if (gesturesLeft == 0) return true;
    // Before the first tutorial appears this returns false, which means waiting. Afterwards it
    // returns true, because the tutorial is over.
    if (!IsTutorialRunning(world)) return hasSeenTutorial;
    if (!std::exchange(hasSeenTutorial, true)) lookingSince = world.clock.realTime;

    const bool isSettled = !WindowManager::Current() || WindowManager::Current()->IsReady();
    Gesture shown = ShownOnBoard(world);
    if (shown.empty()) shown = ShownInPopup(world);
    // Restarts the waiting time while nothing is shown or windows are changing, so the 0.4 seconds
    // count from the last such moment.
    if (shown.empty() || !isSettled) lookingSince = world.clock.realTime;
    if (world.clock.realTime - lookingSince < TIME_TO_UNDERSTAND) return false;

    gesture = std::move(shown);
    lookingSince = world.clock.realTime;
    // Counted when the gesture is planned. Even for the last one, Follow returns true only in a
    // later call, after the finger has been lifted.
    --gesturesLeft;
    return false;
  }

 private:
  static constexpr double TIME_TO_UNDERSTAND = 0.4;  // seconds

  // Moves the finger to one position of the gesture per frame, and finally lifts it.
  void MoveFinger(Touch& touch) {
    // A tap takes two frames, DOWN and then UP. Three pixels take four: DOWN, MOVE, MOVE and UP at
    // the last pixel.
    if (next < gesture.size()) {
      touch.Feed(next == 0 ? Touch::Action::DOWN : Touch::Action::MOVE, gesture[next]);
      ++next;
      return;
    }
    touch.Feed(Touch::Action::UP, gesture.back());
    gesture.clear();
    next = 0;
  }

  int gesturesLeft;
  Gesture gesture;
  std::size_t next = 0;
  double lookingSince = 0;
  bool hasSeenTutorial = false;
};

PlayerSteps::Attempt ReadFollow(std::istream& words) {
  int gestures = 0;
  // Without a number, the step goes on until the tutorial is over.
  if (!(words >> gestures)) gestures = std::numeric_limits<int>::max();
  // The follower lives inside the attempt and changes with each call, hence `mutable`. Reading the
  // line again starts with a fresh follower.
  return [follower = TutorialFollower(gestures)](TouchScript& player) mutable {
    return follower.Follow(player);
  };
}

}  // namespace

void RegisterTutorialSteps() {
  PlayerSteps& steps = PlayerSteps::All();
  steps.Add("follow", ReadFollow);
  steps.existenceChecks["tutorial"] = [](const std::string& name) {
    const World& world = World::Current();
    return (name == "any tutorial" && IsTutorialRunning(world)) ||
           (name == "something to follow" && !(ShownOnBoard(world).empty() && ShownInPopup(world).empty()));
  };
}

}  // namespace qv
