#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// Beside a map: lets the guide say one of four things when it opens, each once for an installation.
// That there are too few discs for the gate, or enough, it says only when it is so. An empty text is not
// said; "{0}" in a text is a level that brings discs when it is played again.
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
  // Waits for its turn, and is over when the player has read it.
  Routine Say(std::string key, bool isNote, const char* preference, int currentTutorial);
};

}  // namespace qv
