#pragma once

#include <vector>

#include "data/BlackBoard.h"
#include "tutorials/items/UITutorialItem.h"

namespace qv {

// Asks for the level that the black board names, a little later.
class UITutorialLevelLoader : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<int> OnLoadedNextLevel;  // with its number

  // Leaves its parent, which may be destroyed meanwhile.
  void LoadSceneDelayed();
  // The same for the level after the farthest one of the player's map.
  void LoadNextLevelDelayed(BlackBoard::DifficultEnum difficulty);

  float seconds = 0;

 private:
  Routine LoadLater();
};

// The guide's last word before a level, which begins when the popup has closed.
class UITutorialLevel : public UITutorialItem {
 public:
  static void Describe(ClassDescription& is);
  UITutorialLevel() { manageInputLocking = false; }

  void WhenDestroyed() override;

  std::string chapter;
  int levelNumber = 0;  // from 1
  int difficulty = 0;
  std::string lastMapLoaded;  // the map to which the level leads back
  Ref<UITutorialLevelLoader> levelLoader;
  std::vector<std::string> stopAudioEvent;

 protected:
  void CleanUp() override;

 private:
  void ChooseLevel() const;

  bool isTornDown = false;
};

}  // namespace qv
