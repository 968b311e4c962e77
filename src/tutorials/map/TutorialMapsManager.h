#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// When a map opens, shows one of four messages from the guide, each only once per installation. Two of them
// are about the discs that the next gate costs: one for players who have too few, the other for players who
// have enough. Messages without a text are skipped. "{0}" in a text is the number of a level that awards
// discs when it is replayed.
class TutorialMapsManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* PLAYER_PREF_CURRENT_TUTORIAL = "CurrentTutorial";
  static constexpr const char* PLAYER_PREF_WELCOME_TUTORIAL = "WELCOME_TUTORIAL";

  void WhenStarted() override;

  void LaunchFirstKeyTutorial();
  void LaunchReplayForKeyTutorial() { Start(AskToReplay()); }
  void LaunchHeroicUnlockedTutorial();
  void LaunchWelcomeTutorial();

  float welcomeTutorialDelayTime = 1;
  std::string firstKeyText = "guide_map_first_key";
  std::string replayForKeyText1 = "guide_map_replay_1";
  std::string replayForKeyText2 = "guide_map_replay_2";
  std::string heroicUnlockedText = "guide_map_heroic_unlocked";
  std::string welcomeText = "guide_map_welcome";

 private:
  Routine ChooseMessage();
  Routine AskToReplay();
  Routine WelcomeLater();
  // Shows the message once the windows are ready, and ends when the player has closed it.
  Routine ShowMessage(std::string key, bool isNote, const char* preference, int currentTutorial);
};

}  // namespace qv
