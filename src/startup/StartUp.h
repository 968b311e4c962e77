#pragma once

#include "app/QVManager.h"

namespace qv {

// Brings the game up, once, while the splash shows: the controllers stand beside it on the root's object, and
// here they are pinned on the board and begun in their order. It also saves when the window is closed.
class StartUp : public Component, public IStartUp {
 public:
  static void Describe(ClassDescription& is);

  // The program sets it. Tests and recorded players begin as somebody who has had the lessons, unless they
  // ask.
  inline static bool teachesNewPlayers = false;

  Routine InitAsyncQVManager() override;

  void EachFrame() override;
  void WhenQuitting() override;

 private:
  Routine ChooseSave();
  // Says that what the player has cannot be read, and closes the game.
  void EndUnread();
  Routine StartControllers();
  void Finish();
  void StartAchievements();

  // Puts the controller of this class on the board.
  template <class Controller>
  Controller& Pin(Ref<Controller>& place) {
    place = Object().FindInTree<Controller>();
    return *place;
  }

  Ref<QVManager> root;
  bool hasFinished = false;
};

}  // namespace qv
