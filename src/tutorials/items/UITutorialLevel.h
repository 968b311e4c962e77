#pragma once

#include <vector>

#include "data/BlackBoard.h"
#include "tutorials/items/UITutorialItem.h"

namespace qv {

// Loads the level that is set in the BlackBoard, after a delay.
class UITutorialLevelLoader : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<int> OnLoadedNextLevel;  // raised with the number of the level

  // Loads the level after the delay. Detaches the object from its parent first, because the parent may be
  // destroyed during the delay.
  void LoadSceneDelayed();
  // Like LoadSceneDelayed, but first selects the level after the furthest one that the player has finished on
  // the current map.
  void LoadNextLevelDelayed(BlackBoard::DifficultEnum difficulty);

  float seconds = 0;

 private:
  Routine LoadLater();
};

// Shows the guide's last message before a level, and starts the level when the popup has closed.
class UITutorialLevel : public UITutorialItem {
 public:
  static void Describe(ClassDescription& is);
  UITutorialLevel() { manageInputLocking = false; }

  void WhenDestroyed() override;

  std::string chapter;
  int levelNumber = 0;  // starts at 1
  int difficulty = 0;
  std::string lastMapLoaded;  // the map to return to after the level
  Ref<UITutorialLevelLoader> levelLoader;
  std::vector<std::string> stopAudioEvent;

 protected:
  void CleanUp() override;

 private:
  void ChooseLevel() const;

  bool isTornDown = false;
};

}  // namespace qv
