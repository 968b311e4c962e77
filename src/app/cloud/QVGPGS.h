#pragma once

#include <functional>

#include "platform/object/Component.h"

namespace qv {

// Signs the player in and out of the games service, and displays the achievements. CloudManager adds this
// component to the root object.
class QVGPGS : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The key of a preference. It is set to 1 when the player signs in and deleted when they sign out. While it
  // is 1, the game signs the player in automatically at start-up.
  static constexpr const char* AUTO_LOGIN_KEY = "GPGSAutoLogin";
  static constexpr float SIGN_IN_TIMEOUT = 20;  // in seconds of real time
  static constexpr float UNLOCK_ACHIEVEMENTS_TIMEOUT = 10;
  static constexpr Color authenticatedColor{178 / 255.0f, 203 / 255.0f, 57 / 255.0f, 1};

  // Null until CloudManager has been initialised.
  inline static Ref<QVGPGS> Instance;

  // Signs the player in, synchronises the save with the cloud and reports pending achievements. The callback
  // is called once, with true if the player is signed in.
  static void LoginAndLoadSavedGameAndAchievements(std::function<void(bool)> onLogin);
  static void SendPendingAchievement();
  // Does nothing while data is being transferred to or from the cloud.
  static void SignOut();
  static bool IsAuthenticated();
  // The callback is called once, after the screen has been closed.
  static void ShowAchievementsUI(std::function<void()> callback);

  void WhenCreated() override { Instance = this; }

 private:
  Routine Login(std::function<void(bool)> onLogin);
  Routine LoadSavedGame();
  Routine ShowAchievements(std::function<void()> callback);
};

}  // namespace qv
