#pragma once

#include <functional>
#include <string>
#include <vector>

#include "debug/cheats/SceneSwitch.h"
#include "platform/object/Component.h"
#include "screens/level/boosters/PowerUpPanel.h"

namespace qv {

class Panels;

// The cheat panel. A button at the edge of the screen opens the controls for the current part of the game:
// the home screen, the hub, a map or a level. The controls act immediately, through the game's own
// controllers. The panel disables itself unless the developer tools are on.
class CheatController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a balance has been changed by a cheat. The game's counters don't need these events, because
  // the currency controller notifies them.
  inline static Event<> OnSoftCoinsValueChanged;
  inline static Event<> OnHardCoinsValueChanged;

  void WhenEnabled() override;
  void WhenDisabled() override { whileEnabled.EndAllOwned(); }

  // Grants the boosters that are available at this level and that the player does not have yet.
  void UnlockPowerUpsForLevel(int levelNumber);

  // Draws toggles that hide parts of a level, to measure their rendering cost. The cheat panel does not
  // include them. Call this method while the panels are being drawn.
  void Performance();

  std::vector<PowerUpsUnlockInfo> powerUpsUnlockData;
  std::vector<SceneSwitch> sceneSwitches;

 private:
  void Draw();
  void DrawArea(const char* title, void (CheatController::*controls)());
  void DrawHomeMainArea();
  void DrawBrivoBayArea();
  void DrawMapArea();
  void DrawGameArea();

  // ---- Controls ----
  bool IsConfirmed(const std::string& label, const char* question);
  void ForceDevelopmentOrProduction();
  void ShowChangeLanguage();
  void SetSoftCoins();
  void SetHardCoins();
  void TutorialsActivation();
  void UnlockPlanetButton();
  void DrawLifes();
  void UnlockAll();
  void UnlockUntil();
  void ForceDifficulty();
  void DrawMoves();
  void UnlockPowerUps();
  void InfinitePowerUps();

  void UnlockMapUntil(int levelNumber);
  Routine ClearPath();

  Panels* panels = nullptr;
  bool isOn = false;
  // Indices of the selected buttons. Neither selection has an effect on the game.
  int forceDifficulty = 0;
  int infinitePowerUps = 0;
  bool activeTutorials = true;
  std::string softCoins;  // content of the text field
  std::string hardCoins;
  std::string levelToUnlock;
  std::string labelToConfirm;  // label of the button that waits for confirmation
  Owner whileEnabled;
};

}  // namespace qv
