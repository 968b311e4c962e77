#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// For playtests: gives a level more moves than anybody needs, and tells a web script how many the tester took
// to win it. It does nothing unless the services "trackerServer" and "trackerDeployment" are set.
class GameplayTracker : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  // Sends the fields below, while the game goes on.
  void track() { Start(Send()); }
  // Hears no level any more.
  void onDestroy() { attached.EndAllOwned(); }

  std::string player;
  std::string version;
  int level = 0;
  int turns = 0;
  float time = 0;  // when the level began; after the win, the seconds that it took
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
