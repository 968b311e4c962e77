#pragma once

#include <deque>
#include <optional>
#include <string>

#include "platform/base/Random.h"
#include "platform/program/PlayerSteps.h"

namespace qv {

// A player without a plan: presses, drags, resizes, minimises and hits Escape wherever the game stands,
// whether or not that is ready for it. Now and then it makes a good move or follows a lesson, so that it gets
// about. The one thing that it never does is to quit.
class Monkey {
 public:
  // Takes its whims from the world's chance: one seed, one romp.
  explicit Monkey(World& world);

  // Call it before each frame. True between two deeds, when it has left the window open.
  bool Play(TouchScript& player);
  void LiftOtherFinger();

  // The last that any monkey has done, a line each.
  static void Note(const std::string& deed);
  static std::string Trail();

 private:
  // Each deed answers with the steps of a recorded player that do it; with none if it has no place here.
  using Steps = std::deque<std::string>;
  struct Whim {
    int weight;
    Steps (Monkey::*deed)();
  };

  Steps ChooseDeed();
  Steps PressButton();
  Steps PressInScene();
  Steps PressAgain();
  Steps TapAnywhere();
  Steps DragAnywhere();
  Steps SwapAnyTiles();
  Steps UseOtherFinger();
  Steps TurnWheel();
  Steps HitEscape();
  Steps Resize();
  Steps Minimise();
  Steps Idle();
  Steps PressOnward();
  Steps MakeGoodMove();
  Steps PlayToEnd();
  Steps FollowLesson();

  template <class Thing>
  std::optional<vec2> AnyInReach();
  vec2 AnyPixel();
  Steps TapAt(std::optional<vec2> pixel);

  inline static std::deque<std::string> trail;

  World& world;
  Random chance;
  Steps steps;
  PlayerSteps::Attempt attempt;
  double boredAt = 0;
  std::optional<vec2> lastTap;
  std::optional<vec2> otherFinger;  // where it rests
};

}  // namespace qv
