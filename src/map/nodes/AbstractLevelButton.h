#pragma once

#include <string>

#include "map/planet/MapInput.h"
#include "platform/base/Event.h"
#include "ui/windows/WindowId.h"

namespace qv {

class AbstractLevelButtonRenderer;
class PathDrawer;

// The node of a level on a map. The name of its object is the number of the level in the chapter. Its pin
// shows the state of the level, and tapping it opens the level's popup.
class AbstractLevelButton : public MapTapReceiver {
 public:
  inline static Event<int> OnButtonClicked;     // raised with the level's number
  inline static Event<int> OnNewAnimatedStars;  // raised with the new number of stars

  // Creates the pin that shows the state of the level. It stays hidden until MapController raises
  // OnInitNodes.
  virtual void InitComponent(WindowId popup);

  void EachFrame() override;

  // Returns the number of the level, from 1, or -1 if the object's name is not a number.
  int LevelNumber() const;

  // ---- State of the level ----

  bool IsUnlocked() const { return isUnlocked; }
  void SetIsUnlocked(bool unlocked);
  void setUnlockedWithoutAnimation() { isUnlocked = true; }

  // Returns whether this is the next level to play.
  bool IsActive() const { return isActive; }
  void SetIsActive(bool active);

  // Shows the saved stars, except for a star that has just been won. The map's flow adds that star later. The
  // parameter has no effect.
  virtual void CheckTiers(bool isForced) = 0;
  // Shows the saved stars. Includes a star that has just been won only if isForced is set.
  void CheckLevelData(bool isForced);
  void SetNumberOfStars(int number, bool animated);

  // ---- Opening the level ----

  virtual void GotoGame() = 0;
  virtual void OpenButtonLevelInfo() { GotoGame(); }

  // ---- Appearance of the pin ----

  virtual void Activate() = 0;
  virtual void Desactivate();
  virtual void Unlock();
  virtual void Lock();
  virtual void Enable();
  virtual void Disable();
  virtual void SetAsPurchasable();

  Ref<SceneObject> levelbuttonRenderer;  // template of the pin
  Ref<AbstractLevelButtonRenderer> abtractLevelButtonRenderer;
  WindowId windowIdPopup = WindowId::LevelInfoPopup;
  float fallof = 48;    // distance from the camera up to which the node has its full size
  float threshold = 3;  // further distance over which it shrinks to nothing
  vec3 minScale{0.001f};
  bool isVisible = true;
  bool wasAlreadyCompleted = false;  // whether the player has won both stars
  int levelDifficulty = 0;           // the difficulty that the level's popup offers

 protected:
  void WhenTapped() override;

  PathDrawer& Drawer() const;
  const std::string& Chapter() const;
  int FarthestLevelFinished() const;

  // Store in the BlackBoard which level to play, and how to play it.
  void StoreLevel() const;
  void StoreHowToPlay() const;

 private:
  vec3 originalScale{1};
  float step = 1;  // 0 at full size, 1 when invisible
  bool isUnlocked = false;
  bool isActive = false;
  bool isInitialized = false;
};

}  // namespace qv
