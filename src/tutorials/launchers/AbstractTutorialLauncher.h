#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class TutorialsManager;

// Decides when a tutorial starts: listens for a certain event in the game, and then asks the TutorialsManager
// to play the tutorial's item. The launcher can be on the item's object or below it, or on any other object
// if itemId is set.
class AbstractTutorialLauncher : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Returns whether the tutorial starts together with the board at this index.
  virtual bool BeginsBoard(int) const { return false; }

  // Requests the item as soon as any item has been registered with the TutorialsManager.
  void PlayTutorialItems() { Start(PlayWhenRegistered()); }
  static TutorialsManager* GetTutorialManager();

  std::string itemId;
  float timeToLaunch = 0;  // seconds by which the start of the item is delayed

 protected:
  template <class... Args>
  void LaunchOn(Event<Args...>& event) {
    LaunchOn(event, [](Args...) { return true; });
  }
  // Launches once, when the event is first raised with arguments that pass the test.
  template <class... Args, class Test>
  void LaunchOn(Event<Args...>& event, Test test) {
    event.Subscribe(&untilLaunch, [this, test](Args... args) {
      if (!test(args...)) return;
      untilLaunch.EndAllOwned();
      PlayTutorialItems();
    });
  }

  // Owns the launcher's subscriptions until it has fired.
  Owner untilLaunch;

 private:
  Routine PlayWhenRegistered();
};

}  // namespace qv
