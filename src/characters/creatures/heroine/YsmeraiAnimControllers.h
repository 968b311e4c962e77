#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class CagePanel;

// Ysmerai exists twice, on the stage and over the board, and one leaves before the other comes. Their clips
// hand over through a component that has this relay.
struct YsmeraiRelay {
  Ref<Animator> backgroundYsmeraiAnimator;
  Ref<Animator> boardYsmeraiAnimator;
  std::string backgroundExitTrigger = "Exit";
  std::string backgroundEnterTrigger = "Enter";
  std::string boardEnterTrigger = "Enter";
  vec3 offset{0, 0, 0};  // of her place over the board

  void BackgroundYsmeraiDoOut();
  void OnBackgroundYsmeraiExit();
  void OnBoardYsmeraiExit();

  // Adds its fields and the calls of the clips to the description of a component that is one.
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

// Takes her to a cage, which falls apart at her blow.
class YsmeraiWreckageAnimController : public Component, public YsmeraiRelay {
 public:
  static void Describe(ClassDescription& is);

  // She stands on the stage, and not over the board or in between.
  bool IsAtHome() const;
  void DoDestroy(CagePanel& cage);
  void SetPositionYsmeraiInBoard(vec3 screenPosition) const;
  // For her clip.
  void OnYsmeraiDestroy();

 private:
  Ref<CagePanel> currentCageToDestroy;
};

// Lets her take in capsules, and cheer.
class YsmeraiDropperAnimController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> boardYsmeraiAnimator;

  void YsmeraiDoAction() const;
  void DoActionDestroy() const { YsmeraiDoAction(); }
  void YsmeraiDoWin() const;
};

}  // namespace qv
