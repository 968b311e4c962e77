#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class CagePanel;

// Ysmerai has two models, one on the stage and one over the board, only one of which is visible at a time.
// Their animation clips call each other through a component that derives from this struct.
struct YsmeraiRelay {
  Ref<Animator> backgroundYsmeraiAnimator;
  Ref<Animator> boardYsmeraiAnimator;
  std::string backgroundExitTrigger = "Exit";
  std::string backgroundEnterTrigger = "Enter";
  std::string boardEnterTrigger = "Enter";
  vec3 offset{0, 0, 0};  // added to her position over the board

  void BackgroundYsmeraiDoOut();
  void OnBackgroundYsmeraiExit();
  void OnBoardYsmeraiExit();

  // Adds the fields of this struct and the methods for its clips to the description of a derived component.
  template <class Carrier, class Description>
  static void DescribeFor(Description& is) {
    const auto field = [&]<class T>(const char* name, T YsmeraiRelay::*member) {
      is.Field(name, static_cast<T Carrier::*>(member));
    };
    field("backgroundYsmeraiAnimator", &YsmeraiRelay::backgroundYsmeraiAnimator);
    field("boardYsmeraiAnimator", &YsmeraiRelay::boardYsmeraiAnimator);
    field("backgroundExitTrigger", &YsmeraiRelay::backgroundExitTrigger);
    field("backgroundEnterTrigger", &YsmeraiRelay::backgroundEnterTrigger);
    field("boardEnterTrigger", &YsmeraiRelay::boardEnterTrigger);
    field("offset", &YsmeraiRelay::offset);
    using Call = void (Carrier::*)();
    is.Method("OnBackgroundYsmeraiExit", static_cast<Call>(&YsmeraiRelay::OnBackgroundYsmeraiExit));
    is.Method("OnBoardYsmeraiExit", static_cast<Call>(&YsmeraiRelay::OnBoardYsmeraiExit));
  }
};

// Moves Ysmerai to a cage, which breaks when she strikes.
class YsmeraiWreckageAnimController : public Component, public YsmeraiRelay {
 public:
  static void Describe(ClassDescription& is);

  // Whether she is on the stage, rather than over the board or on her way.
  bool IsAtHome() const;
  void DoDestroy(CagePanel& cage);
  void SetPositionYsmeraiInBoard(vec3 screenPosition) const;
  // Called by the animation clip.
  void OnYsmeraiDestroy();

 private:
  Ref<CagePanel> currentCageToDestroy;
};

// Plays the animations in which Ysmerai collects capsules and cheers.
class YsmeraiDropperAnimController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> boardYsmeraiAnimator;

  void YsmeraiDoAction() const;
  void DoActionDestroy() const { YsmeraiDoAction(); }
  void YsmeraiDoWin() const;
};

}  // namespace qv
