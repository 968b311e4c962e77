#pragma once

#include "app/QVManager.h"

namespace qv {

// Starts the game while the splash screen is visible. Initialises the controllers of the root object in the
// right order and stores them in QVManager. Also saves the game when the window is closed.
class StartUp : public Component, public IStartUp {
 public:
  static void Describe(ClassDescription& is);

  // Whether new players get the tutorials. Off by default, for tests and scripted players. main turns it on
  // for normal games.
  inline static bool teachesNewPlayers = false;

  Routine InitAsyncQVManager() override;

  void EachFrame() override;
  void WhenQuitting() override;

 private:
  Routine ChooseSave();
  // Tells the player that their data can't be read, and closes the game.
  void QuitWithReadError();
  Routine StartControllers();
  void Finish();
  void StartAchievements();

  // Finds the component of the type Controller and stores it in `place`, a field of QVManager.
  template <class Controller>
  Controller& FindController(Ref<Controller>& place) {
    place = Object().FindInTree<Controller>();
    return *place;
  }

  Ref<QVManager> root;
  bool hasFinished = false;
};

}  // namespace qv
