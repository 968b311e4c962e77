#pragma once

#include <vector>

#include "core/Singleton.h"

namespace qv {

// Enables and disables the booster buttons for tutorials. It remembers which buttons it has disabled, and
// only enables those again unless forced. Indices start at 0; invalid ones are ignored.
class TutorialGameUIController : public Singleton<TutorialGameUIController> {
 public:
  static void Describe(ClassDescription& is);
  // Returns the instance of the current level, or null.
  static TutorialGameUIController* Current() { return IsInstanceValid() ? Instance() : nullptr; }

  void ActivatePowerUp(int powerUpIndex, bool playAnimation, bool force);
  void DeactivatePowerUp(int powerUpIndex);
  void ActivateAllPowerUps();
  void DeactivateAllPowerUps();

  bool IsActivePowerUpButton(int powerUpIndex) const;
  void SetActivePowerUpButton(int powerUpIndex, bool activation);
  // Darkens the toolbox together with the board. The strength goes from 0 to 1.
  static void DarkenToolbox(float strength);
  // Marks all buttons as enabled.
  void GenerateCachedButtonsActivation();

 private:
  int CountButtons();

  std::vector<bool> powerUpsActivation;
};

}  // namespace qv
