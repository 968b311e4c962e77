#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// For playtests: gives the player far more moves than a level needs, and reports to a web script how many
// they used to win it. Does nothing unless the settings "trackerServer" and "trackerDeployment" are set.
class GameplayTracker : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  // Sends the fields below in the background.
  void track() { Start(Send()); }
  // Stops listening to level events.
  void onDestroy() { attached.EndAllOwned(); }

  std::string player;
  std::string version;
  int level = 0;
  int turns = 0;
  float time = 0;  // start time of the level; after the win, its duration in seconds
  int score = 0;

 private:
  void HandleOnStartGame();
  void HandleOnWinGame();
  std::string Endpoint() const;
  Routine Send();

  bool hasBegun = false;
  Owner attached;
};

}  // namespace qv
