#pragma once

#include <string>

#include "map/planet/MapInput.h"
#include "platform/base/Event.h"
#include "ui/windows/WindowId.h"

namespace qv {

class AbstractLevelButtonRenderer;
class PathDrawer;

// One level on a map. Its object is named after the level's number in the chapter; its pin shows how the
// level stands, and a tap on it opens the level's popup.
class AbstractLevelButton : public MapTapReceiver {
 public:
  inline static Event<int> OnButtonClicked;     // with the level's number
  inline static Event<int> OnNewAnimatedStars;  // with the tier that has just been won

  // Makes the pin. The node stays too small to be seen until the map lets its nodes show.
  virtual void InitComponent(WindowId popup);

  void EachFrame() override;

  // From 1; -1 if its name is no number.
  int LevelNumber() const;

  // ---- How the level stands ----

  bool IsUnlocked() const { return isUnlocked; }
  void SetIsUnlocked(bool unlocked);
  void setUnlockedWithoutAnimation() { isUnlocked = true; }

  // It is the one to play next.
  bool IsActive() const { return isActive; }
  void SetIsActive(bool active);

  // Shows the saved stars, but for one that has just been won: that is the flow's to show, unless forced.
  virtual void CheckTiers(bool isForced) = 0;
  void CheckLevelData(bool isForced);
  void SetNumberOfStars(int number, bool animated);

  // ---- Choosing it ----

  virtual void GotoGame() = 0;
  virtual void OpenButtonLevelInfo() { GotoGame(); }

  // ---- What its pin shows ----

  virtual void Activate() = 0;
  virtual void Desactivate();
  virtual void Unlock();
  virtual void Lock();
  virtual void Enable();
  virtual void Disable();
  virtual void SetAsPurchasable();

  Ref<SceneObject> levelbuttonRenderer;  // the template of its pin
  Ref<AbstractLevelButtonRenderer> abtractLevelButtonRenderer;
  WindowId windowIdPopup = WindowId::LevelInfoPopup;
  float fallof = 48;    // it has its full size up to this distance from the camera,
  float threshold = 3;  // and shrinks to nothing within this much more
  vec3 minScale{0.001f};
  bool isVisible = true;
  bool wasAlreadyCompleted = false;  // on both tiers
  int levelDifficulty = 0;           // the one to offer

 protected:
  void WhenTapped() override;

  PathDrawer& Drawer() const;
  const std::string& Chapter() const;
  int FarthestLevelFinished() const;

  // Notes on the black board which level is meant, and then how it is to be played.
  void NoteLevel() const;
  void NoteHowToPlay() const;

 private:
  vec3 originalScale{1};
  float step = 1;  // 0 at its full size, 1 when it is gone
  bool isUnlocked = false;
  bool isActive = false;
  bool isInitialized = false;
};

}  // namespace qv
