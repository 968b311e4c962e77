#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class TutorialsManager;

// Says when a lesson plays: it listens for one thing to happen in the game, and then asks the manager for its
// item. It stands on the item's object or below it, or anywhere else with an id of its own.
class AbstractTutorialLauncher : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Its lesson is the first thing to happen on this board of the level.
  virtual bool BeginsBoard(int) const { return false; }

  // As soon as the manager knows any item.
  void PlayTutorialItems() { Start(PlayWhenRegistered()); }
  static TutorialsManager* GetTutorialManager();

  std::string itemId;
  float timeToLaunch = 0;  // seconds between the item's turn and its beginning

 protected:
  template <class... Args>
  void LaunchOn(Event<Args...>& event) {
    LaunchOn(event, [](Args...) { return true; });
  }
  // Once, at the first raise whose arguments pass the test.
  template <class... Args, class Test>
  void LaunchOn(Event<Args...>& event, Test test) {
    event.Subscribe(&untilLaunch, [this, test](Args... args) {
      if (!test(args...)) return;
      untilLaunch.EndAllOwned();
      PlayTutorialItems();
    });
  }

  // Listens for the launcher until it has fired.
  Owner untilLaunch;

 private:
  Routine PlayWhenRegistered();
};

}  // namespace qv
